/*
 * Checks what pieces expand to and how mistakes in them are reported. Both tests send a text
 * through Expand, which defines the library and expands the text against it; the first compares
 * the result as JSON, the second also builds an ObjectTemplate, so that mistakes noticed only
 * there are covered. The file names given to ParseYaml are the ones the messages quote.
 */
#include "build_content/source/pieces.h"
#include "build_content/source/yaml.h"
#include "engine/assets/object_template.h"

#include <gmock/gmock.h>

namespace content {
namespace {

// Only text must be given. With the defaults, width 40 gives the size [40, 20], and the null icon
// drops both the key in Look and the child Icon. The items of extra are spliced in among the
// children.
constexpr const char* Library = R"yaml(
badge:
  params: {text: required, icon: null, width: 40, extra: []}
  size: [$width, $(width / 2)]
  Look: {icon: $icon, title: "<$text>"}
  children:
    - {name: Caption}
    - {name: Icon, if: $icon}
    - $*extra
)yaml";

engine::Value Expand(const std::string& yaml) {
    Pieces pieces;
    pieces.Define(ParseYaml(Library, "library.yaml"));
    return pieces.Expand(ParseYaml(yaml, "screen.yaml"));
}

TEST(Pieces, ExpandParametersMergesAndRepeats) {
    // In the second case the caller's null beats the computed size, Look is merged key by key, B
    // goes after the piece's own children, and edit finds Caption by its name. In the third, i
    // runs from 0 and n from 1: leaving out i = 1 keeps n = 1 and n = 3, hence -20 and -80.
    const std::pair<const char*, const char*> cases[] = {
        {"{use: badge, text: Hi}", R"({"size":[40,20],"Look":{"title":"<Hi>"},"children":[{"name":"Caption"}]})"},
        {"{use: badge, text: 1, icon: x, width: 5, extra: [{name: A}], size: null, Look: {title: T},"
         " children: [{name: B}], edit: {Caption: {name: C}}}",
         R"({"size":null,"Look":{"icon":"x","title":"T"},)"
         R"("children":[{"name":"C"},{"name":"Icon"},{"name":"A"},{"name":"B"}]})"},
        {"[{each: 3, if: $(i != 1), v: $(-2 ^ n * 10)}]", R"([{"v":-20},{"v":-80}])"},
        {"[{each: [{a: x}, {a: y}], $a: $(a)_$n}]", R"([{"x":"x_1"},{"y":"y_2"}])"},
        {"[$0.99, '12', 1e2]", R"(["$0.99","12",100.0])"}};
    for (const auto& [source, expected] : cases)
        EXPECT_EQ(engine::WriteJson(Expand(source)), expected);
}

TEST(Pieces, RefusalsNameFileLineAndValue) {
    // A mistake is reported where it is written: Look stands in the library, so the last case
    // names library.yaml although screen.yaml uses the piece.
    const std::pair<const char*, const char*> cases[] = {
        {"name: a\nuse: bagde", "screen.yaml:2: no such piece: \"bagde\""},
        {"use: badge", "screen.yaml:1: the piece needs 'text'"},
        {"name: a\nname: b", "screen.yaml:2: the key stands twice"},
        {"name: a\nLabel: {size: null, text: Hello, world}",
         "screen.yaml:2: a key without a value; inside {...}, a text with a comma needs quotes: \"world\""},
        {"children:\n- name: $a\n  each:\n  - {a: x}\n  - {b: y}",
         "screen.yaml:2: nothing is named 'a' here: \"$a\" (item at screen.yaml:5)"},
        {"name: a\nsize: $(1 / 0)", "screen.yaml:2: the result is"},
        {"name: a\nsize: [1, x]", "screen.yaml:2: expected a number: \"x\""},
        {"use: badge\ntext: a", "library.yaml:5: unknown component or node key 'Look'"}};
    for (const auto& [source, expected] : cases) {
        EXPECT_THAT([source = source] { engine::ObjectTemplate{Expand(source)}; },
                    testing::ThrowsMessage<engine::DataError>(testing::HasSubstr(expected)));
    }
}

} // namespace
} // namespace content
