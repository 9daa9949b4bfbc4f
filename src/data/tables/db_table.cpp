/*
 * Loads a design table on demand and answers lookups by key. A lookup checks the id, then runs
 * TryLoadDbData, which sends the named pieces through LoadPiece to be unpacked and parsed; the
 * parsers hand their rows to BasalAppendDataBlock, which keeps the valid ones. Injected rows join
 * by that same last step. `loaded_` decides whether a lookup reads the pieces, and BootDb has to
 * supply their names beforehand. `rows_` owns the rows, while the subclass is told of additions
 * and resets so that it can keep a list of its own.
 */
#include "data/tables/db_table.h"

#include "data/assets/asset_loader.h"
#include "engine/core/guard.h"
#include "engine/core/records/fields.h"
#include "engine/core/records/type_name.h"
#include "engine/core/text.h"
#include "framework/kit/packed/packed_data.h"

namespace DiroDA {

using namespace engine;

namespace {

std::string KeyText(const DbKey& key) {
    return std::visit([](const auto& value) { return ToText(value); }, key);
}

std::string_view TextOf(const Bytes& bytes) {
    return WithoutByteOrderMark({reinterpret_cast<const char*>(bytes.data()), bytes.size()});
}

} // namespace

DbRow::FieldNames DbRow::SplitNames(std::string_view list) {
    FieldNames names;
    for (const auto& name : Split(list, ','))
        names.emplace_back(Trim(name));
    return names;
}

// Pairs names and members by position, so `names` needs at least as many entries as `members`, in
// the same order.
void DbRow::DescribeAll(FieldList& fields, const FieldNames& names, std::initializer_list<Field> members) {
    auto name = names.begin();
    for (const Field& member : members)
        std::visit([&](auto* field) { fields(*name++, *field); }, member);
}

DbTable::DbTable(const std::type_info& rowType, bool textKeys, DbXmlForm xmlForm)
    : rowType_(rowType), textKeys_(textKeys), xmlForm_(xmlForm) {}

DbTable::~DbTable() = default;

const std::string& DbTable::RowName() const {
    return TypeName(rowType_);
}

// A number passes from 1 upwards, so 0 and -5 fail; a text passes unless it is blank.
bool DbTable::VerifyHashKey(const DbKey& key) {
    const int* number = std::get_if<int>(&key);
    return number ? *number > 0 : !IsBlank(std::get<std::string>(key));
}

void DbTable::BootDb(std::vector<std::string> pieceNames, bool loadDbNow) {
    pieceNames_ = std::move(pieceNames);
    loaded_ = false;
    if (loadDbNow)
        TryLoadDbData();
}

void DbTable::ResetDb() {
    // The subclass goes first because it may hold plain pointers to the rows that the next line
    // lets go.
    OnReset();
    rows_.clear();
    loaded_ = false;
}

void DbTable::TryLoadDbData() {
    if (loaded_)
        return;
    if (pieceNames_.empty())
        Log::Error("[VIB数据严重错误][数据文件列表空][DataType: {0} ][KeyT: {1} ]", RowName(), KeyFullName());
    for (const std::string& piece : pieceNames_)
        LoadPiece(piece);
    // Set before OnLoaded, whose callback may look up rows of this table and would otherwise start
    // the load again. It is set even when pieces failed, so they are not retried until BootDb or
    // ResetDb clears it.
    loaded_ = true;
    Guard([this] { OnLoaded(); });
}

void DbTable::LoadPiece(const std::string& piece) {
    if (IsBlank(piece)) {
        Log::Error("[VIB数据严重错误][数据文件名称非法][DataType: {0} ]][KeyT: {1} ]", RowName(), KeyFullName());
        return;
    }
    const auto parcel = AssetLoaderWidget::ReqLoadAsset<BlobStream>(AssetConst::VibPrefix, piece);
    if (!parcel) {
        ReportPiece("数据文件加载失败", piece);
        return;
    }
    const auto bytes = parcel->AssetReqResult->UnPackData();
    const std::string_view text = bytes ? TextOf(*bytes) : "";
    if (!bytes)
        ReportPiece("数据块空", piece);
    else if (bytes->empty())
        ReportPiece("数据块长度无效", piece);
    else if (IsBlank(text))
        ReportPiece("数据文本读取失败", piece);
    else
        BasalTryParseDataPieceFromContent(text, piece);
    // The failure branches above only log, so those pieces get here and release their parcel too.
    parcel->AssetReqResult->Dispose();
    AssetLoaderWidget::ReqReleaseAsset(parcel);
}

void DbTable::ReportPiece(std::string_view reason, std::string_view piece) const {
    Log::Error("[VIB数据严重错误][{0}][DataType: {1} ]][KeyT: {2} ]{{PieceName: {3} ]", reason, RowName(),
               KeyFullName(), piece);
}

void DbTable::ReportRow(std::string_view reason, std::string_view noteMsg) const {
    Log::Error("[VIB数据严重错误][{0}][DataType: {1} ][KeyT: {2} ][Msg: {3} ]", reason, RowName(), KeyFullName(),
               noteMsg);
}

// The first row with a key wins. In a table with number keys, 5, 0, 5 stores the first row, logs 0
// as invalid and logs the last as a duplicate.
void DbTable::BasalAppendDataBlock(const Block& dataBlock, std::string_view noteMsg) {
    if (dataBlock.empty())
        ReportRow("数据集空", noteMsg);
    rows_.reserve(rows_.size() + dataBlock.size());
    for (const auto& row : dataBlock) {
        if (!row) {
            ReportRow("数据NULL", noteMsg);
        } else if (const DbKey key = row->HashKey(); !VerifyHashKey(key)) {
            Log::Error("[VIB数据严重错误][{0}][DataType: {1} ][KeyT: {2} ][Msg: {3} ]",
                       textKeys_ ? "数据Key(ID)无效" : "数据Key(ID)无效(ID要求大于0)", RowName(), KeyName(), noteMsg);
            Log::Error("[VIB数据严重错误][数据Key(ID)无效][DataType: {0} ][KeyType: {1} ][Msg: {2} ]", RowName(),
                       KeyName(), noteMsg);
        } else if (rows_.try_emplace(key, row).second) {
            // Only stored rows are announced, so the subclass is not handed a row that `rows_`
            // does not own.
            OnRowAdded(*row);
        } else {
            Log::Error("[VIB数据严重错误][数据Key(ID)重复][ID: {0} ][DataType: {1} ][KeyT: {2} ][Msg: {3} ]",
                       KeyText(key), RowName(), KeyFullName(), noteMsg);
        }
    }
}

void DbTable::TryInjectDataToDB(const Block& dataBlock) {
    if (dataBlock.empty()) {
        Log::Error("[InjectData严重错误][数据集空][DataType: {0} ][Msg: InjectData ]", RowName());
        return;
    }
    // The pieces go in first, so an injected row cannot replace one of theirs: with an equal key
    // it is the duplicate.
    TryLoadDbData();
    BasalAppendDataBlock(dataBlock, InjectDataNoteMsg);
}

const DbRow* DbTable::GetData(const DbKey& id) {
    if (!VerifyHashKey(id))
        return nullptr;
    TryLoadDbData();
    if (rows_.empty())
        Log::Error("[VIB数据严重错误][数据集空][DataType: {0} ][KeyT: {1} ]", RowName(), KeyFullName());
    const auto found = rows_.find(id);
    return found != rows_.end() ? found->second.get() : nullptr;
}

bool DbTable::HasData(const DbKey& id) {
    if (!VerifyHashKey(id))
        return false;
    TryLoadDbData();
    return rows_.contains(id);
}

const DbRow& DbTable::RequireData(const DbKey& id) {
    if (const DbRow* row = GetData(id))
        return *row;
    Log::Error("[Error] [Row NOT Existed] [DataType: {0}] [Key: {1}]", RowName(), KeyText(id));
    throw NullReference(rowType_);
}

} // namespace DiroDA
