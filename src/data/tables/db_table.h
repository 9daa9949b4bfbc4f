// The store of one design table. It knows the names of the table's packed pieces, loads them all at the first lookup
// and then answers by key. Whatever is wrong with a piece or a row is logged, and the rest is still read.
#pragma once

#include "data/tables/db_basal_func.h"

#include <functional>
#include <memory>
#include <string>
#include <typeinfo>
#include <unordered_map>
#include <variant>
#include <vector>

namespace engine {
class FieldList;
class Value;
} // namespace engine

namespace DiroDA {

using DbKey = std::variant<int, std::string>;

// What the store needs of a row.
struct DbRow : DbBasalFunc {
    virtual ~DbRow() = default;
    virtual DbKey HashKey() const = 0;
    virtual void Describe(engine::FieldList& fields) = 0;

protected:
    using Field = std::variant<int*, std::string*, std::vector<int>*>;
    using FieldNames = std::vector<std::string>;

    // "Key, Name" gives the two names.
    static FieldNames SplitNames(std::string_view list);
    static void DescribeAll(engine::FieldList& fields, const FieldNames& names, std::initializer_list<Field> members);

    template <class... T>
    static void DescribeRow(engine::FieldList& fields, const FieldNames& names, T&... members) {
        DescribeAll(fields, names, {Field(&members)...});
    }
};

// How rows stand in an XML piece: elements under <Root>, with their fields as attributes. Empty for a JSON table.
struct DbXmlForm {
    const char* rowElement = nullptr;
    const char* keyAttribute = nullptr;
};

class DbTable {
public:
    using Block = std::vector<std::shared_ptr<DbRow>>;

    static constexpr const char* InjectDataNoteMsg = "InjectData";

    DbTable(const std::type_info& rowType, bool textKeys, DbXmlForm xmlForm);
    DbTable(const DbTable&) = delete;
    virtual ~DbTable();

    // Rows already held stay, so a table that is registered again without a reset reports them as duplicates.
    void BootDb(std::vector<std::string> pieceNames, bool loadDbNow);
    void TryLoadDbData();
    // Drops the rows; the next lookup reads the same pieces again.
    void ResetDb();
    bool QueryDataLoadState() const { return loaded_; }
    const std::vector<std::string>& DataPieceAssetNameSet() const { return pieceNames_; }

    // An id below 1, or a blank one, finds nothing and loads nothing.
    const DbRow* GetData(const DbKey& id);
    bool HasData(const DbKey& id);
    // Logs the id and throws when there is no such row.
    const DbRow& RequireData(const DbKey& id);

    void TryInjectDataToDB(const Block& dataBlock);
    // Appends the rows of one piece's text.
    void BasalTryParseDataPieceFromContent(std::string_view content, std::string_view noteMsg);

    const std::string& RowName() const;
    virtual std::shared_ptr<DbRow> NewRow() const = 0;

    static bool VerifyHashKey(const DbKey& key);
    // Puts the XML declaration in front of a text that lacks one.
    static std::string BuildXmlContent(std::string_view text);

protected:
    virtual void OnRowAdded(const DbRow& row) = 0;
    virtual void OnReset() = 0;
    virtual void OnLoaded() = 0;

private:
    void LoadPiece(const std::string& piece);
    void ReportPiece(std::string_view reason, std::string_view piece) const;
    void ReportRow(std::string_view reason, std::string_view noteMsg) const;
    void ParseJsonPiece(std::string_view content, std::string_view noteMsg);
    void ParseXmlPiece(std::string_view content, std::string_view noteMsg);
    Block ReadRows(const engine::Value& rows) const;
    void BasalAppendDataBlock(const Block& dataBlock, std::string_view noteMsg);
    const char* KeyName() const { return textKeys_ ? "string" : "int32_t"; }
    const char* KeyFullName() const { return textKeys_ ? "std::string" : "std::int32_t"; }

    const std::type_info& rowType_;
    bool textKeys_;
    DbXmlForm xmlForm_;
    bool loaded_ = false;
    std::vector<std::string> pieceNames_;
    std::unordered_map<DbKey, std::shared_ptr<DbRow>> rows_;
};

} // namespace DiroDA
