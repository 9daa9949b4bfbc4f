/*
 * Converts between JSON text and Value trees. For reading, the parser calls TreeBuilder once per
 * event; containers still being filled wait on a stack, and each moves into its parent when it
 * closes, until the outermost becomes the root. Writing walks the tree by recursion and appends to
 * one string. Problems in either direction surface as DataError.
 */
#include "engine/core/format.h"
#include "engine/core/records/value.h"
#include "engine/core/text.h"

#include <cmath>
#include <nlohmann/json.hpp>

namespace engine {
namespace {

// Builds the tree straight from the parser's events, with no document in between.
class TreeBuilder {
public:
    using Json = nlohmann::json;

    Value root;

    bool null() { return Add({}); }
    bool boolean(bool flag) { return Add(flag); }
    bool number_integer(int64_t number) { return Add(number); }
    // The parser reports non-negative integers here, so ordinary ones are stored as integers. From
    // 9223372036854775808 on they no longer fit int64_t and become doubles, at the cost of exact
    // digits.
    bool number_unsigned(uint64_t number) {
        return std::in_range<int64_t>(number) ? Add(number) : Add(static_cast<double>(number));
    }
    bool number_float(double number, const std::string&) { return Add(number); }
    bool string(std::string& text) { return Add(std::move(text)); }
    // JSON text has no binary values; false would stop the parser.
    bool binary(Json::binary_t&) { return false; }
    bool start_object(size_t) { return Open(Value::Map()); }
    bool start_array(size_t) { return Open(Value::List()); }
    bool end_object() { return Close(); }
    bool end_array() { return Close(); }
    bool key(std::string& name) {
        // Adds the member with an empty value, which the next Add fills in. If that value is a
        // container, the member stays last in its parent until the container closes.
        open_.back().Members().emplace_back().key = std::move(name);
        return true;
    }
    // Throws instead of returning false, which is why ParseJson can ignore the result of the
    // parse.
    bool parse_error(size_t, const std::string&, const Json::exception& error) { throw DataError(error.what()); }

private:
    // Trees are walked by recursion, so a damaged file must not nest without bound.
    static constexpr size_t DeepestNesting = 200;

    bool Add(Value value) {
        if (open_.empty())
            root = std::move(value);
        else if (open_.back().IsList())
            open_.back().Items().push_back(std::move(value));
        else
            open_.back().Members().back().value = std::move(value);
        return true;
    }

    bool Open(Value container) {
        // 200 containers may be open at once; the next one is refused.
        if (open_.size() == DeepestNesting)
            throw DataError("the document is nested too deeply");
        open_.push_back(std::move(container));
        return true;
    }

    bool Close() {
        Value finished = std::move(open_.back());
        // Must come before Add, which puts the value into whatever is on top of the stack: the
        // parent, or the root once the stack is empty.
        open_.pop_back();
        return Add(std::move(finished));
    }

    std::vector<Value> open_;
};

void WriteText(std::string& out, std::string_view text) {
    // The two strings are paired by position: a line feed is at index 4 in the first, and index 4
    // of the second is its letter n.
    constexpr std::string_view Escaped = "\"\\\b\f\n\r\t";
    constexpr std::string_view Letters = "\"\\bfnrt";
    out += '"';
    for (size_t position = 0; position < text.size();) {
        // Moves position past the character it reads, so the loop has no step of its own.
        const char32_t c = NextCharacter(text, position);
        if (c >= 0x20 && c != '"' && c != '\\')
            AppendCharacter(out, c);
        else if (const size_t escape = Escaped.find(static_cast<char>(c)); escape != Escaped.npos)
            out.append("\\").append(1, Letters[escape]);
        else
            out += Format("\\u{0:x4}", static_cast<int>(c));
    }
    out += '"';
}

void WriteReal(std::string& out, double number) {
    if (!std::isfinite(number))
        throw DataError("JSON cannot hold the number " + ToText(number));
    const std::string text = ToText(number);
    out += text;
    // A whole number such as 2 is written as 2.0, so that it reads back as a real and not as an
    // integer.
    if (text.find_first_of(".e") == text.npos)
        out += ".0";
}

void Write(std::string& out, const Value& value) {
    const char* separator = "";
    if (value.IsMap()) {
        out += '{';
        for (const auto& [key, member] : value.Members()) {
            // The exchange yields an empty text before the first member and a comma before each
            // later one.
            WriteText(out += std::exchange(separator, ","), key);
            Write(out += ':', member);
        }
        out += '}';
    } else if (value.IsList()) {
        out += '[';
        for (const Value& item : value.Items())
            Write(out += std::exchange(separator, ","), item);
        out += ']';
    } else if (value.IsText()) {
        WriteText(out, value.Text());
    } else if (value.IsInteger()) {
        // Tested before IsNumber, so that integers keep all their digits and get no decimal point.
        out += std::to_string(value.Integer());
    } else if (value.IsNumber()) {
        WriteReal(out, value.Number());
    } else {
        out += value.IsNull() ? "null" : value.Flag() ? "true" : "false";
    }
}

} // namespace

Value ParseJson(std::string_view text) {
    TreeBuilder builder;
    nlohmann::json::sax_parse(WithoutByteOrderMark(text), &builder);
    // A member of a local object is not moved implicitly; without std::move the whole tree would
    // be copied.
    return std::move(builder.root);
}

std::string WriteJson(const Value& value) {
    std::string out;
    Write(out, value);
    return out;
}

} // namespace engine
