/*
 * Remembers which members formulas have read, and refuses definitions with a member that was never
 * read. The formulas must have run before RefuseUnread is called, or members in use would look
 * unread.
 */
#include "build_content/source/member_reads.h"

#include "engine/core/format.h"

namespace content {

using engine::Value;

namespace {

// Goes into lists but not into maps, so records nested in a record are not collected.
void CollectRecords(const Value& value, std::vector<const Value*>& records) {
    if (value.IsMap())
        records.push_back(&value);
    else if (value.IsList())
        for (const Value& item : value.Items())
            CollectRecords(item, records);
}

} // namespace

// The file is compared as a pointer, not as text. Records on one line count as one.
MemberReads::Read MemberReads::ReadOf(const Value& record, std::string_view member) {
    return {record.place.file, record.place.line, std::string(member)};
}

void MemberReads::Note(const Value& holder, std::string_view member) {
    std::vector<const Value*> records;
    CollectRecords(holder, records);
    for (const Value* record : records)
        reads_.insert(ReadOf(*record, member));
}

void MemberReads::RefuseUnread(const std::string& name, const Value& definition) const {
    std::vector<const Value*> records;
    // A map at the top only names its records and is not one itself.
    if (definition.IsMap())
        for (const Value::Member& member : definition.Members())
            CollectRecords(member.value, records);
    else
        CollectRecords(definition, records);
    for (const Value* record : records) {
        for (const Value::Member& member : record->Members()) {
            // It is enough that one record of the definition was asked for this member.
            const auto wasAsked = [&](const Value* other) { return reads_.contains(ReadOf(*other, member.key)); };
            if (std::ranges::none_of(records, wasAsked))
                member.value.Fail(engine::Format("no table reads the member '{0}' of {1}", member.key, name));
        }
    }
}

} // namespace content
