/*
 * Turns a marked-up string into a flat list of characters, each stamped with the size, weight and
 * colour in force where it stands. ParseMarkup walks the text and offers each bracketed piece to
 * the reader, which either obeys it or refuses it; a refused bracket becomes an ordinary
 * character.
 */
#include "engine/render/text/markup.h"

#include "engine/core/text.h"

#include <charconv>

namespace engine {
namespace {

constexpr float LargestSize = 1000;

class MarkupReader {
public:
    explicit MarkupReader(float size) : sizes_{size}, colors_(1) {}

    void Append(char32_t code) { characters.push_back({code, sizes_.back(), boldDepth_ > 0, colors_.back()}); }

    // Tells whether the text between the angle brackets was a tag.
    bool Apply(std::string_view tag) {
        if (tag.starts_with("color="))
            return PushColor(ValueOf(tag));
        if (tag.starts_with("size="))
            return PushSize(ValueOf(tag));
        if (tag == "/color")
            Pop(colors_);
        else if (tag == "/size")
            Pop(sizes_);
        else if (tag == "b" || tag == "/b")
            boldDepth_ = std::max(0, boldDepth_ + (tag == "b" ? 1 : -1));
        else if (tag == "br")
            Append(U'\n');
        else
            return false;
        return true;
    }

    std::vector<TextBlock::Character> characters;

private:
    static std::string ValueOf(std::string_view tag) { return ReplaceAll(tag.substr(tag.find('=') + 1), "\"", ""); }

    // The bottom entry, the style's own size or no colour, stays, so back() is valid however many
    // closing tags come.
    static void Pop(auto& stack) {
        if (stack.size() > 1)
            stack.pop_back();
    }

    bool PushColor(std::string_view value) {
        const std::optional<Color> color = Color::Parse(value);
        if (color)
            colors_.push_back(color);
        return color.has_value();
    }

    bool PushSize(std::string_view value) {
        const bool relative = value.ends_with('%');
        const char* end = value.data() + value.size() - relative;
        float number = 0;
        // The number must fill the whole value, so "12px" is refused; an empty value leaves 0,
        // which fails the range.
        if (std::from_chars(value.data(), end, number).ptr != end || !(number > 0 && number <= LargestSize))
            return false;
        // A percentage is of the style's size, not the enclosing tag's: at 28, 50% gives 14 at any
        // depth.
        sizes_.push_back(relative ? sizes_.front() * number / 100 : number);
        return true;
    }

    std::vector<float> sizes_;
    std::vector<std::optional<Color>> colors_;
    int boldDepth_ = 0;
};

} // namespace

std::vector<TextBlock::Character> ParseMarkup(std::string_view text, const TextStyle& style) {
    MarkupReader reader(style.size);
    for (std::size_t at = 0; at < text.size();) {
        // After a refusal only the '<' is consumed, so a real tag between it and the '>' is still
        // found.
        const std::size_t close = style.tags && text[at] == '<' ? text.find('>', at) : text.npos;
        if (close != text.npos && reader.Apply(text.substr(at + 1, close - at - 1)))
            at = close + 1;
        else
            reader.Append(NextCharacter(text, at));
    }
    return std::move(reader.characters);
}

} // namespace engine
