/*
 * Turns YAML text into engine values, each marked with its file and line. ParseYaml lets yaml-cpp
 * build the node tree, and Convert copies it recursively, refusing repeated and cut-off keys on
 * the way. Errors of the YAML parser are rethrown as DataError in the form file:line: message.
 */
#include "build_content/source/yaml.h"

#include "engine/core/files.h"
#include "engine/core/format.h"

#include <charconv>
#include <set>
#include <yaml-cpp/yaml.h>

namespace content {
namespace {

using engine::Value;

// Places keep this bare pointer, so the names live in a static set, whose elements never move or
// go away.
const char* KeepName(const std::string& fileName) {
    static std::set<std::string> names;
    return names.insert(fileName).first->c_str();
}

template <class Number>
std::optional<Number> ParseWhole(std::string_view text) {
    Number number{};
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    // The whole text must be used up, so "12abc" is no number.
    return error == std::errc() && end == text.data() + text.size() ? std::optional(number) : std::nullopt;
}

Value ConvertScalar(const YAML::Node& node) {
    const std::string& text = node.Scalar();
    // yaml-cpp gives a quoted scalar the tag "!", which is how "12" in quotes stays text.
    const bool quoted = node.Tag() == "!";
    if (quoted)
        return text;
    if (text == "true" || text == "false")
        return text == "true";
    if (const auto integer = ParseWhole<int64_t>(text))
        return *integer;
    // A whole number too large for int64_t ends up here as a real. The finite check keeps words
    // such as "inf" and "nan" as text.
    if (const auto real = ParseWhole<double>(text); real && std::isfinite(*real))
        return *real;
    return text;
}

// YAML reads {text: Hello, world} as the text "Hello" and a key "world" that has no value, not even a written null.
bool IsLeftOut(const YAML::Node& value, std::string_view source) {
    const std::string_view written = source.substr(std::min<size_t>(value.Mark().pos, source.size()));
    return value.IsNull() && !written.starts_with("null") && !written.starts_with('~');
}

Value Convert(const YAML::Node& node, const char* file, std::string_view source) {
    Value value;
    if (node.IsScalar()) {
        value = ConvertScalar(node);
    } else if (node.IsSequence()) {
        value = Value::List();
        for (const auto& item : node)
            value.Items().push_back(Convert(item, file, source));
    } else if (node.IsMap()) {
        value = Value::Map();
        for (const auto& member : node) {
            const std::string& key = member.first.Scalar();
            if (value.Find(key))
                Convert(member.first, file, source).Fail("the key stands twice");
            // Only the flow style is checked: in block style, a key with nothing after it is a
            // plain null.
            if (node.Style() == YAML::EmitterStyle::Flow && IsLeftOut(member.second, source))
                Convert(member.first, file, source)
                    .Fail("a key without a value; inside {...}, a text with a comma needs quotes");
            value.Members().push_back({key, Convert(member.second, file, source)});
        }
    }
    value.place = {file, node.Mark().line + 1};
    return value;
}

} // namespace

Value ReadYaml(const std::filesystem::path& file) {
    return ParseYaml(engine::ReadFile(file), file.string());
}

Value ParseYaml(const std::string& text, const std::string& fileName) {
    try {
        return Convert(YAML::Load(text), KeepName(fileName), text);
    } catch (const YAML::Exception& error) {
        throw engine::DataError(engine::Format("{0}:{1}: {2}", fileName, error.mark.line + 1, error.msg));
    }
}

} // namespace content
