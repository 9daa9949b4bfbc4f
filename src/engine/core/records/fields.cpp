/*
 * Reads, writes and clones records through a list of their fields, each held as a name, an untyped
 * address and a table of functions for its type. A record's Describe fills the list, and the list
 * then calls those functions without knowing the types. The helpers below it check numbers and
 * enumerators before they are narrowed to the field's type.
 */
#include "engine/core/records/fields.h"

#include "engine/core/format.h"
#include "engine/core/text.h"

#include <charconv>
#include <cmath>

namespace engine {

FieldList::FieldList() {
    constexpr size_t UsualFieldCount = 16;
    fields_.reserve(UsualFieldCount);
}

FieldList::~FieldList() = default;

FieldList& FieldList::Add(std::string_view name, void* address, const Operations& operations) {
    // Nothing is copied: the name's characters, the field and the operations must all outlive the
    // list.
    fields_.push_back({name, address, &operations});
    return *this;
}

void FieldList::Clear() {
    fields_.clear();
}

// Members mostly come in the order of the fields, so the search starts behind the last one found.
const FieldList::Field* FieldList::Find(std::string_view name, size_t guess) const {
    // The modulo wraps the search round, so a guess one past the last field starts at the first.
    // An empty list never reaches it.
    for (size_t i = 0; i < fields_.size(); ++i) {
        const Field& field = fields_[(guess + i) % fields_.size()];
        if (field.name == name)
            return &field;
    }
    return nullptr;
}

void FieldList::Read(const Value& map, const ReadContext& context) const {
    size_t guess = 0;
    for (const auto& [key, value] : map.Members()) {
        if (const Field* field = Find(key, guess)) {
            field->operations->read(field->address, value, context);
            // A key that comes in order is found at the first comparison. A repeated key is read
            // again into the same field.
            guess = static_cast<size_t>(field - fields_.data()) + 1;
        } else if (context.authored) {
            std::vector<std::string> known;
            for (const Field& other : fields_)
                known.emplace_back(other.name);
            value.Fail(Format("unknown field '{0}' (known: {1})", key, Join(known, ", ")));
        }
    }
}

Value FieldList::Write() const {
    Value::Map members;
    members.reserve(fields_.size());
    for (const Field& field : fields_)
        members.push_back({std::string(field.name), field.operations->write(field.address)});
    return members;
}

void FieldList::CopyFrom(const FieldList& source, const CloneMap& map) const {
    // Fields are paired by position, so both lists must come from the same Describe. A shorter
    // source throws at its missing entry.
    for (size_t i = 0; i < fields_.size(); ++i)
        fields_[i].operations->copy(fields_[i].address, source.fields_.at(i).address, map);
}

int64_t ReadInteger(const Value& value, int64_t min, uint64_t max) {
    const int64_t number = value.Integer();
    // The comparison with max must respect signs: with a plain >, -1 would become a huge unsigned
    // number.
    if (number < min || std::cmp_greater(number, max))
        value.Fail(Format("expected a number from {0} to {1}", min, max));
    return number;
}

double ReadReal(const Value& value, double largest) {
    // Converting a double beyond a float's range is undefined, so the limit is checked before the
    // caller casts.
    if (std::abs(value.Number()) > largest)
        value.Fail("the number is too large");
    return value.Number();
}

int64_t ReadEnumerator(const Value& value, const EnumTable& table) {
    if (const auto* member = table.Find(std::string_view(value.Text())))
        return member->value;
    std::vector<std::string> names;
    for (const auto& member : table.Members())
        names.push_back(member.name);
    value.Fail("expected a number or one of " + Join(names, ", "));
}

// Goes through the float's printed text, since widening 0.1f directly gives 0.10000000149011612.
// The result starts as the plain widening and keeps it if parsing fails.
double WidenAsPrinted(float number) {
    const std::string text = ToText(number);
    double widened = number;
    std::from_chars(text.data(), text.data() + text.size(), widened);
    return widened;
}

void FieldTraits<std::string>::Read(std::string& field, const Value& value, const ReadContext& context) {
    // In authored content an unquoted 12 becomes the text "12"; elsewhere Text() has to accept the
    // value.
    if (value.IsNull())
        field.clear();
    else
        field = context.authored && value.IsNumber() ? value.ToString() : value.Text();
}

} // namespace engine
