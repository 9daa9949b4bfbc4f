/*
 * Tests the basic helpers that need no running scene: text formatting, number conversion, Unicode,
 * random numbers, boxed arguments, events, error guards, JSON and geometry. Most tests compare a
 * result with a literal or expect a certain exception. The enums Side and Inner serve several of
 * them, and Sample is the record that the JSON tests read and write through its Describe method.
 */
#include "engine/core/arg.h"
#include "engine/core/geometry.h"
#include "engine/core/guard.h"
#include "engine/core/numbers.h"
#include "engine/core/random.h"
#include "engine/core/text.h"
#include "support/engine_test.h"

#include <gmock/gmock.h>

namespace engine {
namespace {

using testing::ElementsAre;

// Left is 16 and Right 17, and Last is a second name for 17. The tests rely on the value printing
// as Right, on NULL_ losing its underscore, and on a value without a name, such as 9, printing as
// a number.
ENGINE_ENUM(Side, uint8_t, NULL_, Left = 0x10, Right, Last = Right);

struct Holder {
    ENGINE_MEMBER_ENUM(Inner, int, Minus = -1, Zero);
};

TEST(Format, PrintsEachKindOfValue) {
    // Doubled braces stand for one. A positive width aligns to the right and a negative one to the
    // left, and a uint8_t prints as a number, not as a character.
    EXPECT_EQ(Format("{1} {0} {{{2}}} {3,3}|{3,-3}|", true, "a", uint8_t{7}, 1), "a True {7}   1|1  |");
    EXPECT_EQ(Format("{0} {1} {2} {3}", Side::NULL_, Side::Last, Side{9}, Holder::Inner{0}), "NULL Right 9 Zero");
    EXPECT_EQ(Format("{0} {1} {2:D2} {3:X2} {4:N0}", 1250.0f, 0.1f, 5, 10, -1234567), "1250 0.1 05 0A -1,234,567");
    for (const char* pattern : {"{1}", "{", "}", "{x}", "{0:Q}"})
        EXPECT_THROW(Format(pattern, 1), FormatError) << pattern;
}

TEST(Format, ShortDecimalsRoundHalvesAwayFromZero) {
    const std::tuple<float, const char*, const char*> cases[] = {
        {10.25f, "0.#", "10.3"}, {-10.25f, "0.#", "-10.3"}, {1.005f, "0.##", "1.01"}, {999.96f, "0.#", "1000"},
        {2.0f, "0.##", "2"},     {-0.04f, "0.#", "0"},      {0.5f, "F2", "0.50"},     {7.0f, "00", "07"}};
    for (const auto& [value, style, expected] : cases)
        EXPECT_EQ(ToText(value, style), expected);
}

TEST(Numbers, ConversionsAreDefinedForEveryInput) {
    // Halves go to the even neighbour: 0.5 to 0, 1.5 to 2 and -2.5 to -2.
    EXPECT_THAT((std::array{RoundToInt(0.5f), RoundToInt(1.5f), RoundToInt(-2.5)}), ElementsAre(0, 2, -2));
    // One more than the largest int32_t. A plain cast of such a value, or of NAN, is undefined in
    // C++.
    EXPECT_EQ(SaturatingCast<int32_t>(2147483648.0f), INT32_MAX);
    EXPECT_EQ(SaturatingCast<int64_t>(-HUGE_VAL), INT64_MIN);
    EXPECT_EQ(SaturatingCast<int32_t>(NAN), 0);
    EXPECT_EQ(SaturatingCast<uint8_t>(-5), 0);
    EXPECT_EQ(WrappingAdd(INT32_MAX, 1), INT32_MIN);
}

TEST(Text, HandlesUnicode) {
    EXPECT_EQ(Trim("\u3000 a b\t"), "a b");
    EXPECT_EQ(ToUtf16("é冒😀"), u"é冒😀");
    EXPECT_EQ(FromUtf16(u"é冒😀"), "é冒😀");
    // The first two bytes of a three-byte character, which together become a single replacement
    // character.
    EXPECT_EQ(ToUtf16("\xE5\x86"), u"\uFFFD");
}

TEST(Random, NeighbouringSeedsGiveEvenFirstDraws) {
    std::array<int, 4> counts{};
    for (uint64_t seed = 0; seed < 4000; ++seed)
        ++counts.at(Random(seed).Range(0, 4));
    // 4000 seeds over four values should give about 1000 each. A generator that starts
    // neighbouring seeds alike would miss the band of 900 to 1100.
    EXPECT_THAT(counts, testing::Each(testing::AllOf(testing::Gt(900), testing::Lt(1100))));
    // With the bounds the wrong way round, the lower argument comes back.
    EXPECT_EQ(Random(1).Range(5, 2), 5);
}

TEST(Arg, ValuesAreExactAndObjectsPassAsTheirRelatives) {
    struct Base : Object {};
    struct Derived : Base {};
    EXPECT_EQ(Arg(5).Get<int>(), 5);
    // Numbers are not converted: an int can't be fetched as an int64_t.
    EXPECT_FALSE(Arg(5).Get<int64_t>());
    EXPECT_EQ(Arg("text").Get<std::string>(), "text");
    // What counts is the object itself, not the pointer type it was passed with. A null pointer,
    // further down, counts as no value at all.
    EXPECT_TRUE(Arg(std::shared_ptr<Base>(new Derived)).As<Derived>());
    EXPECT_FALSE(Arg(std::make_shared<Base>()).Get<std::shared_ptr<Derived>>());
    EXPECT_FALSE(Arg(std::shared_ptr<Base>()).HasValue());
    EXPECT_EQ(Format("{0} {1}", Arg(Side::Left), Arg(std::make_shared<Derived>())), "Left Derived");
}

TEST(Event, AListenerMayDestroyTheEvent) {
    auto event = std::make_unique<Event<int>>();
    int sum = 0;
    // The event is gone before the second listener runs, yet that one must still get its 3. Invoke
    // can't rely on the event's own storage once it has begun to call.
    event->Add([&](int) { event.reset(); });
    event->Add([&](int value) { sum += value; });
    event->Invoke(3);
    EXPECT_EQ(sum, 3);
}

TEST(Guard, ReportsAndGoesOn) {
    const auto missing = [] { Require(std::unique_ptr<Holder>()); };
    EXPECT_FALSE(Guard(missing, [](const std::exception&) { Log::Error("[here]"); }));
    // The handler's entry comes before the report of the exception, and the message names the type
    // that was missing.
    EXPECT_THAT(support::TakeFailures(), ElementsAre("[here]", testing::HasSubstr("Holder is missing")));
}

struct Sample {
    uint8_t small = 1;
    double real = 0;
    Side side = Side::Left;
    std::string text;
    std::vector<std::optional<int16_t>> list;
    std::shared_ptr<Holder::Inner> absent;

    void Describe(FieldList& fields) {
        fields("Small", small)("Real", real)("Side", side)("Text", text)("List", list)("Absent", absent);
    }
};

TEST(Json, RecordsKeepTheirOrderAndDefaults) {
    // A leading byte order mark is skipped, the unknown Other is ignored, and Small, which is not
    // given, keeps its 1. The output follows the order in Describe, with the enum as its number
    // 16.
    const auto sample = FromJson<Sample>("\xEF\xBB\xBF"
                                         R"({"List":[1,null],"Other":{},"Real":2,"Text":"冒\n\u0001"})");
    EXPECT_EQ(ToJson(sample), R"({"Small":1,"Real":2.0,"Side":16,"Text":"冒\n\u0001","List":[1,null],"Absent":null})");
}

TEST(Json, RefusesWhatDoesNotFit) {
    // Nested so deeply that a parser calling itself without a limit would run out of stack instead
    // of throwing.
    const std::string deep(100000, '[');
    for (const char* text : {"null", "{", "{} x", R"({"Small":256})", R"({"Small":null})", R"({"Small":1.5})",
                             R"({"Text":3})", R"({"List":{}})", R"({"Real":1e999})", deep.c_str()})
        EXPECT_THROW(FromJson<Sample>(text), DataError) << text;
}

TEST(Geometry, ColoursAndAngles) {
    EXPECT_EQ(Color::Parse("#f2543D")->ToString(), "#F2543DFF");
    for (const char* text : {"", "#", "#12345", "#12345g", "123456"})
        EXPECT_FALSE(Color::Parse(text)) << text;
    // Turns of -180 and 180 degrees are the same, and the conversion back answers with the
    // positive one.
    EXPECT_LT(glm::distance(ToEuler(FromEuler({10, -180, 30})), Vec3(10, 180, 30)), 0.01f);
    EXPECT_LT(glm::distance(ToEuler(TurnUpTowards({0, -1})), Vec3(0, 0, 180)), 0.01f);
}

} // namespace
} // namespace engine
