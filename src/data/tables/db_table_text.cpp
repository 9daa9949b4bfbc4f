// The two text forms of a table's pieces: {"Datas":[{"Key":1,...}]} and <Root><Row Id="1" .../></Root>.
#include "data/constants/const_value_define.h"
#include "data/constants/string_serialize.h"
#include "data/tables/db_table.h"
#include "engine/core/guard.h"
#include "engine/core/records/fields.h"
#include "engine/core/text.h"

#include <pugixml.hpp>

namespace DiroDA {

using namespace engine;

namespace {

// Attributes carry no types, so each is read as the kind that the field has in `blankRow`.
Value ReadXmlRow(const pugi::xml_node& element, const char* keyAttribute, Value blankRow) {
    // The blank row's fields lead the loop, so an attribute that matches no field is ignored and a
    // field without an attribute keeps its default.
    for (auto& [name, field] : blankRow.Members()) {
        // With "Id" as `keyAttribute`, a row element with Id="1" sets Key to 1.
        const pugi::xml_attribute attribute = element.attribute(name == "Key" ? keyAttribute : name.c_str());
        if (attribute && field.IsInteger()) {
            int number = 0;
            ViStringSerialize::Read(attribute.value(), number);
            field = number;
        } else if (attribute) {
            field = attribute.value();
        }
    }
    return blankRow;
}

// Throws DataError on malformed text or a missing Root, which the Guard in ParseXmlPiece turns
// into a log line. Children of Root with another element name are passed over.
Value ReadXmlRows(const std::string& text, DbXmlForm form, const Value& blankRow) {
    pugi::xml_document document;
    if (const pugi::xml_parse_result result = document.load_buffer(text.data(), text.size()); !result)
        throw DataError(result.description());
    const pugi::xml_node root = document.child("Root");
    if (!root)
        throw DataError("the document has no Root element");
    Value::List rows;
    for (const pugi::xml_node& element : root.children(form.rowElement))
        rows.push_back(ReadXmlRow(element, form.keyAttribute, blankRow));
    return rows;
}

} // namespace

void DbTable::BasalTryParseDataPieceFromContent(std::string_view content, std::string_view noteMsg) {
    // A table whose form names no row element is read as JSON.
    if (xmlForm_.rowElement)
        ParseXmlPiece(content, noteMsg);
    else
        ParseJsonPiece(content, noteMsg);
}

DbTable::Block DbTable::ReadRows(const Value& rows) const {
    Block block;
    block.reserve(rows.Items().size());
    for (const Value& source : rows.Items()) {
        // A null entry keeps its place as a null row, so that BasalAppendDataBlock can report it:
        // an entry with Key 1 followed by null gives a block of two.
        block.push_back(source.IsNull() ? nullptr : NewRow());
        if (block.back())
            ReadField(*block.back(), source);
    }
    return block;
}

void DbTable::ParseJsonPiece(std::string_view content, std::string_view noteMsg) {
    if (IsBlank(content)) {
        Log::Error("[Json解析出现异常][NO JSON DATA][XML Info: {0} # {0}Collect ][Msg: {1} ]", RowName(), noteMsg);
        return;
    }
    // Filled only once ReadRows has returned, so a piece in which one row throws adds none of its
    // rows.
    Block block;
    const auto read = [&] {
        const Value collection = ParseJson(content);
        if (!collection.IsNull() && !collection.IsMap())
            throw DataError("a table piece is a JSON object");
        // A null "Datas" is no parse error; it leaves the block empty, which is logged further
        // down.
        if (const Value* rows = collection.Find("Datas"); rows && !rows->IsNull())
            block = ReadRows(*rows);
    };
    const auto report = [&](const std::exception&) {
        Log::Error("[Json解析出现异常][Json Info: {0} # {0}Collect ][Msg: {1} ]", RowName(), noteMsg);
    };
    if (!Guard(read, report))
        return;
    if (block.empty())
        Log::Error("[VIB数据严重错误][数据集空][DataType: {0} ][Msg: {1} ]", RowName(), noteMsg);
    else
        BasalAppendDataBlock(block, noteMsg);
}

void DbTable::ParseXmlPiece(std::string_view content, std::string_view noteMsg) {
    const std::string details =
        Format("[XML Info: {0} # {0}Collect ][KeyT: {1} ][Msg: {2} ]", RowName(), KeyFullName(), noteMsg);
    if (IsBlank(content)) {
        Log::Error("[XML解析出现异常][NO XML DATA]" + details);
        return;
    }
    // A default row turned into a Value shows ReadXmlRow which fields exist and which are
    // integers. The XML rows become Values too, so ReadRows serves both forms.
    Block block;
    if (Guard([&] { block = ReadRows(ReadXmlRows(BuildXmlContent(content), xmlForm_, ToValue(*NewRow()))); },
              [&](const std::exception&) { Log::Error("[XML解析出现异常]" + details); }))
        BasalAppendDataBlock(block, noteMsg);
}

std::string DbTable::BuildXmlContent(std::string_view text) {
    using Define = ViConstValueDefine;
    // Only as much text as the declaration is long gets searched, so a key further down does not
    // count as a header. A shorter text is taken whole, and an empty one comes back unchanged.
    const std::string_view head = text.substr(0, Define::XmlHeader.size());
    const auto holds = [&](std::string_view key) { return head.find(key) != head.npos; };
    if (head.empty() || holds(Define::XmlHeaderKey1) || holds(Define::XmlHeaderKey2) || holds(Define::XmlHeaderKey3))
        return std::string(text);
    return std::string(Define::XmlHeader).append(text);
}

} // namespace DiroDA
