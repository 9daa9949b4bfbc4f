/*
 * Pins down how the framework's containers, pools and set helpers behave at their edges: changes
 * during a walk, duplicates, empty input, overflow and wrong types. Many callbacks write what they
 * visit to Trace(), and the test then compares the whole text, which checks order and count at
 * once. The format dictionary, the random pool, the list pool and the data buffer are shared
 * between tests, so a test should not count on finding them untouched.
 */
#include "framework/core/data_set_assistant.h"
#include "framework/dormant/containers/data_buffer.h"
#include "framework/dormant/containers/mask.h"
#include "framework/dormant/containers/ref_list.h"
#include "framework/dormant/containers/string_pool.h"
#include "framework/dormant/containers/tuple.h"
#include "framework/dormant/containers/value_link.h"
#include "framework/dormant/logic/time_out_notify.h"
#include "framework/dormant/text/format_string.h"
#include "framework/dormant/text/string_utility.h"
#include "framework/foundation/value_comparers.h"

#include "trace.h"

#include <list>

namespace DiroDA {
namespace {

using testing::ElementsAre;
using testing::Pair;

std::string Members(const auto& list) {
    std::string text;
    list.ForEach([&](const auto& node) { text += node.Data; });
    return text;
}

TEST(DoubleLink, MovesSplicesAndOutlivesItsNodesOrIsOutlived) {
    ViDoubleLinkNode2<char> a('a'), b('b'), c('c');
    {
        ViDoubleLink2<char> first, second;
        // Pushing a again moves it, which gives b a. A node that dies leaves its list by itself,
        // and b goes over from one list to the other, so the splice puts b c in front of the
        // remaining a.
        first.PushBack(a);
        first.PushBack(b);
        first.PushBack(a);
        {
            ViDoubleLinkNode2<char> brief('x');
            second.PushBack(brief);
        }
        second.PushBack(c);
        second.PushFront(b);
        first.PushFront(second);
        EXPECT_EQ(Members(first), "bca");
        EXPECT_TRUE(second.IsEmpty());
    }
    EXPECT_FALSE(a.IsAttach());
}

TEST(ValueLink, CountsItsOwnPushesAndEnumeratesLive) {
    ViDoubleLink3<char> list;
    list.PopFront();
    list.PushBack('b');
    list.PushFront('a');
    list.PushAfter(*list.GetTail(), 'c');
    // The list holds three members, but the one put in by PushAfter is not counted.
    EXPECT_EQ(list.Count(), 2u);
    for (auto walk = list.GetEnumerator(); walk.MoveNext();) {
        Trace() += walk.Current();
        if (walk.Current() == 'a') {
            // The walk stands on a while a is removed. It must still go on to b and c and reach
            // the d added at the end.
            list.PopFront();
            list.PushBack('d');
        }
    }
    EXPECT_EQ(Trace(), "abcd");
    EXPECT_FALSE(list.Has('a'));

    ViSealedPoolDoubleLink3<char> pooled;
    pooled.PushBack('a');
    pooled.PushBack('b');
    const auto* node = pooled.GetHead();
    pooled.PopFront();
    pooled.PushBack('c');
    // The node freed by the pop serves the next push.
    EXPECT_EQ(pooled.GetTail(), node);
    EXPECT_EQ(Members(pooled), "bc");
}

TEST(RefList, APassSurvivesRemovalsAndDoesNotReachPushedNodes) {
    ViRefList2<char> list, other;
    ViRefNode2<char> a('a'), b('b'), c('c'), d('d');
    for (auto* node : {&a, &b, &c})
        list.Push(*node);
    for (list.BeginIterator(); !list.IsEnd();) {
        const char taken = list.CurrentNode()->Data;
        // The walk steps on before anything changes, so it already stands on b when b moves to the
        // other list. It must go on to c and not meet d.
        list.Next();
        Trace() += taken;
        if (taken == 'a') {
            other.PushBack(b);
            list.Push(d);
        }
    }
    EXPECT_EQ(Trace(), "ac");
    // A list joined to itself must keep its members. Then b comes back from the other list, right
    // behind d.
    list.PushBack(list);
    list.PushAfter(d, other);
    EXPECT_EQ(Members(list), "dbac");
    EXPECT_EQ(std::pair(list.Size(), other.Size()), std::pair(4u, 0u));
    EXPECT_TRUE(b.IsAttach(list));
}

TEST(Tuple, AnswersAsTheClassThatItIsSeenThrough) {
    ViTuple<int, std::string> pair;
    pair.Value0 = 7;
    // Both references name one object. The interface reports both values, while the smaller class
    // knows just its own one and gives an empty value for index 1.
    const ViTuple<int>& smaller = pair;
    const ViTupleInterface& whole = pair;
    EXPECT_EQ(std::any_cast<int>(whole.Value(0)), 7);
    EXPECT_EQ(std::pair(whole.Size(), smaller.Size()), std::pair(2u, 1u));
    EXPECT_TRUE(whole.Value(1).has_value());
    EXPECT_FALSE(smaller.Value(1).has_value());
}

TEST(Bits, MasksWrapTheirIndexAndHashesFoldZerosAndHalves) {
    // Index 33 wraps to bit 1. Enter holds for a bit that is newly set, as bit 2 is from 1 to 3
    // but not from 2 to 3; Exit holds for one that was set and is gone.
    EXPECT_EQ(ViMask32::Mask(33), 2);
    EXPECT_EQ(ViMask64::Mask(63u), 1ull << 63);
    EXPECT_TRUE(ViMask32::Enter(1, 3, 2) && ViMask32::Exit(2, 0, 6) && !ViMask32::Enter(2, 3, 2));
    ViTypedMask32<void> mask(6);
    mask.Add(8);
    mask.Del(3);
    EXPECT_EQ(mask.Value(), 12);

    EXPECT_EQ(Int32Compare::GetHashCode(-1), -1);
    // The two halves of the number are joined by exclusive or, so those of -1 cancel out.
    EXPECT_EQ(LongCompare::GetHashCode(-1), 0);
    EXPECT_EQ(FloatCompare::GetHashCode(-0.0f), 0);
    EXPECT_EQ(DoubleCompare::GetHashCode(std::nan("")), 0x7FF00000);
    // The second number is shifted left by 2, and 0x40000001 loses its high bit that way, which
    // leaves 4.
    EXPECT_EQ(Vector2IntCompare::GetHashCode({0, 0x40000001}), 4);
}

TEST(FormatString, FollowsTheSharedTableOnBroadcast) {
    ViFomatString text("P&Q&R");
    EXPECT_EQ(text.Print("1"), "P1QR");
    // Arguments beyond the two places go to the end, and a place without an argument vanishes.
    EXPECT_EQ(text.Print("1", "2", "3", "4"), "P1Q2R34");
    {
        // A text that is gone must not be reached by the broadcasts below.
        ViFomatString gone("P&Q&R");
    }
    ViFomatString::Dictionary().Set("P&Q&R", "&!");
    ViFomatString::Dictionary().Broadcast();
    EXPECT_EQ(text.Print("1"), "1!");
    // The table is shared, so it is emptied again, and the text falls back to its own pattern.
    ViFomatString::Dictionary().Clear();
    ViFomatString::Dictionary().Broadcast();
    EXPECT_EQ(text.Print("1"), "P1QR");
}

TEST(ViRandom, KeepsTenGeneratorsAndNeverPicksAZeroWeight) {
    for (int i = 0; i < 12; ++i)
        ViRandom::Kick();
    EXPECT_EQ(ViRandom::RandomPool().size(), 10u);
    EXPECT_THROW(ViRandom::Value(2, 1), std::invalid_argument);
    std::array<int, 3> picks{};
    // The weights promise about 100 and 300 of 400 picks, so the limits of 50 and 250 leave ample
    // room for chance.
    for (int i = 0; i < 400; ++i)
        ++picks.at(ViRandom::Probability(std::array{10, 0, 30}));
    EXPECT_THAT(picks, ElementsAre(testing::Gt(50), 0, testing::Gt(250)));
    int index = 0;
    // With nothing to pick, the index ends at the number of weights.
    EXPECT_FALSE(ViRandom::Probability(std::array{0u, 0u}, index));
    EXPECT_EQ(index, 2);
    EXPECT_EQ(ViRandom::ProbabilityIdxVal(std::vector<int>()), 0);

    TimeOutNotify countDown(3, 1);
    countDown.Tick(0.99f);
    EXPECT_FALSE(countDown.TimeOut());
    countDown.Tick(2.02f);
    EXPECT_TRUE(countDown.TimeOut());
}

TEST(ObjectPool, NeverGivesOneElementToTwoHolders) {
    using Pool = Hollowmere::Nivo::ListPool<int>;
    const auto a = Pool::Get();
    const auto b = Pool::Get();
    a->push_back(1);
    // Both lists are handed back twice, yet each may be lent out just once after that. The last
    // one released comes out first, and a has lost its 1.
    for (const auto& list : {a, b, b, a})
        Pool::Release(list);
    EXPECT_EQ(support::TookFailure("already released"), 1);
    EXPECT_EQ(Pool::Get(), b);
    EXPECT_EQ(Pool::Get(), a);
    EXPECT_NE(Pool::Get(), a);
    EXPECT_TRUE(a->empty());
}

using Sets = DataSetAssistant;

TEST(DataSets, EraseFillsOnlyArraysAndChangesNothingWhenTheCallbackMeddles) {
    std::array slots{3, 5};
    std::vector list{1, 2};
    std::map<int, char> dictionary{{1, 'p'}};
    std::list<int> linked{9};
    const auto note = [](int member) { Trace() += ToText(member); };
    // A fixed array cannot shrink, so its slots are filled, here with 7 and by default with 0. The
    // other sets are emptied, whatever the fill value.
    Sets::EraseSet(slots, 7, note);
    EXPECT_THAT(slots, ElementsAre(7, 7));
    Sets::EraseSet(slots);
    EXPECT_THAT(slots, ElementsAre(0, 0));
    Sets::EraseSet(linked, note);
    Sets::EraseSet(dictionary, [](const auto& entry) { Trace() += entry.second; });
    EXPECT_EQ(Trace(), "359p");

    // The first call adds a 1, which is noticed before the second member is visited, and the list
    // is not emptied.
    EXPECT_THROW(Sets::EraseSet(list, [&](int member) { list.push_back(member); }), CollectionModifiedError);
    EXPECT_THAT(list, ElementsAre(1, 2, 1));
    Sets::EraseSet(list, 7, std::function<void(int)>());
    EXPECT_TRUE(list.empty() && linked.empty() && dictionary.empty());
}

TEST(DataSets, AWalkEndsWhenTheCallbackSwapsOneMemberForAnother) {
    std::list linked{1, 2};
    const auto rotate = [&](int member) {
        linked.pop_front();
        linked.push_back(member);
    };
    // The size is still 2, so comparing sizes alone would miss this.
    EXPECT_THROW(Sets::EraseSet(linked, rotate), CollectionModifiedError);
    EXPECT_THAT(linked, ElementsAre(2, 1));

    // NaN differs even from itself, but an untouched member must not count as changed.
    std::map<int, float> dictionary{{1, NAN}, {2, 0}};
    EXPECT_NO_THROW(Sets::TryInvokeFuncOnMember(dictionary, [](float, int) {}));
    const auto rekey = [&](float value, int key) {
        dictionary.erase(key);
        dictionary[key + 10] = value;
    };
    EXPECT_THROW(Sets::TryInvokeFuncOnMember(dictionary, rekey), CollectionModifiedError);
    EXPECT_THROW(Sets::TryInvokeFuncOnMember(dictionary, [&](float, int key) { dictionary[key] = 5; }),
                 CollectionModifiedError);

    std::vector unknown{NAN};
    EXPECT_THROW(Sets::EraseSet(unknown, [&](float) { unknown[0] = 5; }), CollectionModifiedError);

    // Members that cannot be compared are walked all the same.
    std::vector<std::vector<std::function<void()>>> actions{{Note("a")}, {Note("b")}};
    Sets::EraseSet(actions, [](const auto& row) { row.front()(); });
    EXPECT_EQ(Trace(), "ab");
}

TEST(DataSets, AnArrayGrowsIntoACopy) {
    std::array fixed{7, 8};
    const int plain[] = {7, 8};
    const auto position = [](int index) { return index; };
    // A fixed array cannot grow, so the result is a new one with the added places made from their
    // index. Asking for fewer than there are cuts nothing off.
    EXPECT_THAT(Sets::TryAllocateMember(fixed, position, 4), ElementsAre(7, 8, 2, 3));
    EXPECT_THAT(Sets::TryAllocateMember(plain, position, 1), ElementsAre(7, 8));
}

TEST(DataSets, LookUpGrowAndWalk) {
    std::vector list{4, 8};
    EXPECT_EQ(Sets::TryGetValue(list, -3).index, -3);
    EXPECT_EQ(Sets::TryGetValue(list, [](int member, int) { return member == 8; }).index, 1);
    EXPECT_FALSE(Sets::TryGetValue(std::map<int, int>(), 9).found);
    Sets::TryAllocateMember(list, [](int position) { return position; }, 3);
    // Growth during this walk is allowed: the first call adds place 3, and the walk reaches it.
    Sets::TryInvokeFuncOnMember(list, [&](int member, int position) {
        list.resize(4, 6);
        Trace() += Format("{0}@{1} ", member, position);
    });
    EXPECT_EQ(Trace(), "4@0 8@1 2@2 6@3 ");
    std::vector<bool> locks{true, true};
    Sets::TryHandleSetMember(locks, [](bool, int position) { return position == 1; });
    EXPECT_THAT(locks, ElementsAre(false, true));
    // The shorter side sets the length: four numbers and two locks give two pairs.
    EXPECT_THAT(Sets::ConvertToTuple(list, locks), ElementsAre(Pair(4, false), Pair(8, true)));
}

TEST(DataSets, OverlayAmountsInOrderOfFirstAppearance) {
    using Amounts = std::vector<std::pair<int, int>>;
    // For key 7, INT32_MAX + 1 wraps to INT32_MIN; for key 3, 2 + 5 is 7. Key 7 stays ahead
    // because it came first.
    EXPECT_THAT(Sets::OverlayAmountSet<Amounts>({{{7, INT32_MAX}, {3, 2}}, {}, {{3, 5}, {7, 1}}}),
                ElementsAre(Pair(7, INT32_MIN), Pair(3, 7)));
    using Dictionary = std::map<int, std::int64_t>;
    EXPECT_FALSE(Sets::OverlayAmountHash(std::vector<Dictionary>(2)));
    EXPECT_EQ(Sets::OverlayAmountHash<Dictionary>({{{5, 1}}, {{5, 2}}})->at(5), 3);
}

TEST(DataSets, ParseLenientlyAndFetchOnlyExactValues) {
    // Spaces around the number and one sign are accepted. The other texts, such as one more than
    // INT32_MAX, give 0, which a caller cannot tell from a real 0.
    const std::pair<const char*, int> cases[] = {{" 42 ", 42}, {"+7", 7},   {"-17", -17}, {"+-1", 0},
                                                 {"4.2", 0},   {"0x10", 0}, {"", 0},      {"2147483648", 0}};
    for (const auto& [text, value] : cases)
        EXPECT_EQ(Sets::TryParseToInt32(text), value) << text;
    const Arg args[]{5};
    EXPECT_EQ(Sets::FetchArg<int>(0, args).value, 5);
    // An int is not widened to fit, and an index past the end counts as missing instead of
    // failing.
    EXPECT_TRUE(Sets::FetchArg<std::int64_t>(0, args).missing);
    EXPECT_TRUE(Sets::FetchArg<int>(1, args).missing);
    DataBuffer::Instance().SetData("key", 5);
    EXPECT_EQ(DataBuffer::Instance().GetData<std::string>("key"), "");
}

TEST(DataSets, FetchAnObjectAsAnyClassThatItIs) {
    struct Named {
        int name = 1;
    };
    struct Sized {
        virtual ~Sized() = default;
    };
    struct Shape : engine::Object {};
    struct Square : Sized, Shape, virtual Named {};
    const auto square = std::make_shared<Square>();
    // The argument is stored as a Shape, yet the sibling base Sized and the virtual base Named
    // must be found in the whole object behind it.
    const Arg shape = std::shared_ptr<Shape>(square);
    EXPECT_EQ(Sets::FetchArg<std::shared_ptr<Square>>(shape).value, square);
    EXPECT_EQ(Sets::FetchArg<std::shared_ptr<Sized>>(shape).value, square);
    EXPECT_EQ(Sets::FetchArg<std::shared_ptr<Named>>(shape).value.get(), static_cast<Named*>(square.get()));
    EXPECT_TRUE(Sets::FetchArg<std::shared_ptr<Square>>(std::make_shared<Shape>()).missing);
    // Handing this one out would drop its const.
    EXPECT_TRUE(Sets::FetchArg<std::shared_ptr<Named>>(std::make_shared<const Named>()).missing);

    const Ref<RectTransform> rect = SceneObject::CreateRect("rect")->GetRectTransform();
    EXPECT_EQ(Sets::FetchArg<Ref<Transform>>(rect).value, Ref<Transform>(rect));
    EXPECT_TRUE(Sets::FetchArg<Ref<SceneObject>>(rect).missing);
}

TEST(StringPool, KeepsATextUntilItsStringIsLentAgain) {
    const auto builder = StringPool::Get();
    EXPECT_NE(StringPool::Get(), builder);
    *builder = StringPool::Concat("a", "b", StringPool::Format("{0}", 3));
    StringPool::Release(builder);
    // Release leaves the text readable; it is gone once the string is lent again.
    EXPECT_EQ(*builder, "ab3");
    EXPECT_EQ(StringPool::Get(), builder);
    EXPECT_EQ(*builder, "");
}

} // namespace
} // namespace DiroDA
