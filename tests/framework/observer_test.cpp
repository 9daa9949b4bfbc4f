/*
 * Drives token depots, observer lists, keyed emitters and timed effects through cases where a
 * callback changes the container that is calling it. Callbacks append short marks to the shared
 * Trace() string, so one comparison shows which ran and in what order. Caught errors are read back
 * through TakeFailures(), while CollectionModifiedError reaches the caller. Tokens come in
 * sequence, so adding or moving a generating call changes the expected strings.
 */
#include "framework/core/duration_effect_depot.h"
#include "framework/dormant/containers/token_singleton_depot.h"
#include "framework/dormant/logic/signal_emitter.h"

#include "trace.h"

namespace DiroDA {
namespace {

using support::TakeFailures;
using testing::ElementsAre;
using testing::HasSubstr;

TEST(Tokens, WrapShortlyBeforeTheRangeEnds) {
    TokenGeneratorWidget generator;
    // The first token is one above this value and the next falls back to 1000. The wrap comes 5000
    // short of the largest 32-bit int, before the counter can overflow.
    generator.NextTokenVal = 2147478646;
    EXPECT_THAT((std::array{generator.GenToken(), generator.GenToken(), generator.GenToken()}),
                ElementsAre(2147478647, 1000, 1001));
}

struct Entry : DepotTokenInstBase {
    void OnRemoveFromDepot() override { Trace() += Format("-{0}", Token()); }
};

TEST(TokenDepot, WalksASnapshotAndRefusesDuplicates) {
    TokenInstDepotWidget<Entry> depot;
    // GenTokenInst has already put the new entry in the depot, so adding it again meets its own
    // token, 1001, and is refused.
    depot.AddTokenInst(depot.GenTokenInst());
    EXPECT_THAT(TakeFailures(), ElementsAre(HasSubstr("[InstT: Entry ][Token Is Existed][Token: 1001 ]")));
    // The static depot draws from the same sequence as depot, whose next entry therefore gets
    // 1003.
    EXPECT_EQ((TokenInstSingletonDepotWidget<void, Entry>::GenTokenInst()->Token()), 1002);
    depot.GenTokenInst();

    // The snapshot holds 1001 and 1003. Removing 1003 in the first pass leaves it in the walk and
    // readable, while 1004 and 1005, made during the loop, are not visited.
    const auto snapshot = depot.AcquireIterationQueue();
    for (const auto entry : *snapshot) {
        depot.RemoveTokenInst(1003);
        depot.GenTokenInst();
        Trace() += Format("={0}", entry->Token());
    }
    depot.EraseDepot();
    EXPECT_EQ(Trace(), "-1003=1001=1003-1001-1004-1005");
    EXPECT_FALSE(depot.AcquireIterationQueue());
}

TEST(TokenDepot, AHookThatChangesTheDepotStopsTheErase) {
    struct Meddler : DepotTokenInstBase {
        // Runs in the middle of EraseDepot and adds an entry. The erase then throws, and both the
        // old entry and the new one are still counted.
        void OnRemoveFromDepot() override { depot->GenTokenInst(); }
        TokenInstDepotWidget<Meddler>* depot = nullptr;
    };
    TokenInstDepotWidget<Meddler> depot;
    depot.GenTokenInst()->depot = &depot;
    EXPECT_THROW(depot.EraseDepot(), CollectionModifiedError);
    EXPECT_EQ(depot.Count(), 2);
}

TEST(ObserverList, SkipsRemovedMonitorsAndDefersAddedOnes) {
    EntMonitorBaseWidgetT0 list;
    EXPECT_EQ(list.AddEventMonitor(nullptr), 0);
    int first = 0;
    int second = 0;
    // The token is captured by reference because it is assigned only after AddEventMonitor
    // returns. Since word is read after the callback removed itself, the list must keep a running
    // callback alive. The first round gives aC, with B removed before its turn and D put off; the
    // second gives CD.
    first = list.AddEventMonitor([&, word = std::string(40, 'a')] {
        list.RemoveEventMonitor(first);
        list.RemoveEventMonitor(second);
        list.AddEventMonitor(Note("D"));
        Trace() += word.front();
    });
    second = list.AddEventMonitor(Note("B"));
    list.AddEventMonitor(Note("C"));
    list.Notify();
    list.Notify();
    EXPECT_EQ(Trace(), "aCCD");
}

TEST(ObserverList, NamesTheValuesOfAFailedCall) {
    EntMonitorBaseWidgetT0 none;
    EntMonitorBaseWidgetT1<bool> one;
    EntMonitorBaseWidgetT2<int, std::shared_ptr<Entry>> two;
    none.AddEventMonitor(Fail);
    none.AddEventMonitor(Note("next"));
    one.AddEventMonitor([](bool) { Fail(); });
    two.AddEventMonitor([](int, auto) { Fail(); });
    none.Notify();
    one.Notify(true);
    two.Notify(7, nullptr);
    const std::string head = "[Notify Data Ent To Std Func Has Exception]";
    const auto record = HasSubstr("boom");
    // Each caught error leaves two records: the exception's text, then the types and values of the
    // arguments. A null pointer appears as an empty value.
    EXPECT_THAT(TakeFailures(), ElementsAre(record, head + "]", record, head + "[ArgT: bool ][ArgVal: True ]", record,
                                            head + "[ArgT1: int ][ArgVal1: 7 ][ArgT2: Entry ][ArgVal2:  ]"));
    EXPECT_EQ(Trace(), "next");
}

TEST(ObserverList, DisposeFromACallbackIsAnErrorOnlyWithValuesAndNestingAlwaysIs) {
    EntMonitorBaseWidgetT0 plain;
    plain.AddEventMonitor([&] { plain.Dispose(); });
    plain.AddEventMonitor(Note("never"));
    plain.Notify();

    EntMonitorBaseWidgetT1<int> typed;
    typed.AddEventMonitor([&](int) { typed.Dispose(); });
    EXPECT_THROW(typed.Notify(1), CollectionModifiedError);

    // The Dispose above did empty the list, so only these two monitors run. The nested Notify(1)
    // writes 1, then the outer round throws before the second monitor sees 0.
    typed.AddEventMonitor([&](int depth) { depth == 0 ? typed.Notify(1) : void(); });
    typed.AddEventMonitor([](int depth) { Trace() += ToText(depth); });
    EXPECT_THROW(typed.Notify(0), CollectionModifiedError);
    EXPECT_EQ(Trace(), "1");
}

TEST(SignalEmitter, RoutesByKeyAndLetsACallbackDropItsOwnKey) {
    MultiEventSignalEmitWidgetT1<std::string, int> emitter;
    int token = 0;
    token = emitter.AddEventMonitor("a", [&](const std::string& key, int value) {
        // This drops the only monitor of the key, yet key and the captures are used afterwards and
        // must stay valid. The nested call completes first, hence b2 before a.
        emitter.RemoveEventMonitor(token);
        emitter.Notify("b", value + 1);
        Trace() += key;
    });
    emitter.AddEventMonitor("b", [](const std::string& key, int value) { Trace() += key + ToText(value); });
    emitter.Notify("a", 1);
    emitter.Notify("a", 1);
    EXPECT_EQ(Trace(), "b2a");
    EXPECT_FALSE(emitter.HasEntSignalMonitor("a"));
    EXPECT_EQ(emitter.Count(), 1);

    emitter.AddEventMonitor("c", [&](auto, int) { emitter.Dispose(); });
    EXPECT_THROW(emitter.Notify("c", 0), CollectionModifiedError);
    MultiEventSignalEmitWidget<int> plain;
    plain.AddEventMonitor(1, [&] { plain.Dispose(); });
    plain.Notify(1);
    EXPECT_EQ(plain.Count() + emitter.Count(), 0);
}

TEST(SignalEmitter, ADestroyedCallbackMayUnregisterTheLastOtherOfItsKey) {
    MultiEventSignalEmitWidget<int> emitter;
    const int other = emitter.AddEventMonitor(1, [] {});
    // A shared_ptr runs its deleter even for a null pointer. The callback below becomes the last
    // owner, so destroying it re-enters RemoveEventMonitor for the same key during the first
    // removal.
    std::shared_ptr<void> unregister(nullptr, [&](void*) { emitter.RemoveEventMonitor(other); });
    const int token = emitter.AddEventMonitor(1, [held = std::move(unregister)] {});
    emitter.RemoveEventMonitor(token);
    EXPECT_FALSE(emitter.HasEntSignalMonitor(1));
    EXPECT_EQ(emitter.Count(), 0);
}

struct Effect : FloatDurationEftInstBasal {
    void OnDurationEftBegin() override { Trace() += "<"; }
    void OnStepEft(float) override { Trace() += ToText(DurationStepRemain()); }
    void OnDurationEftEnd() override { Trace() += ">"; }
};

TEST(TimedEffects, RunEndAndLeaveOnlyWhenTakenOut) {
    FloatStepDurationEftInstDepotWidget<Effect> depot;
    const auto deposit = [&](float length, bool begin) {
        const auto effect = std::make_shared<Effect>();
        effect->ConferToken(depot.GenToken());
        effect->ConferDurationTime(length);
        depot.ReqDepositDurationEftInst(effect, begin);
        return effect;
    };
    const auto brief = deposit(1, true);
    const auto longer = deposit(3, true);
    const auto spent = deposit(-1, true);
    const auto waiting = deposit(5, false);
    // The step hook sees the time left before this tick is deducted, so brief shows 1 and then
    // ends, and longer shows 3. The effect of length -1 never begins, and the waiting one is not
    // stepped.
    depot.TickDurationEftStep(1);
    EXPECT_EQ(std::exchange(Trace(), {}), "<<1>3");

    std::vector<std::shared_ptr<Effect>> ended;
    depot.RemoveDurationEftSetAtImpEndStageFromDepot(&ended);
    EXPECT_THAT(ended, ElementsAre(brief, spent));
    EXPECT_FALSE(brief->DepositInActuatorTag());

    depot.NotifyAllDurationEftInvokeTerminateFunc();
    depot.NotifyAllDurationEftInvokeRecoveryFunc();
    depot.NotifyAllDurationEftInvokeBeginFunc();
    // The recovery gave longer its full length back, so it shows 3 again and not 2. The erase that
    // follows adds no end mark, although both effects still have time left.
    depot.TickDurationEftStep(1);
    depot.EraseDepot();
    EXPECT_EQ(Trace(), "><<35");
    EXPECT_FALSE(waiting->DepositInActuatorTag());
}

TEST(TimedEffects, AnEffectThatEndsItselfInItsLastStepEndsOnce) {
    struct Quitter : Effect {
        // The request comes in the step that also uses up the whole duration, so two reasons to
        // end coincide and must yield a single end mark.
        void OnStepEft(float) override { ReqTerminateEft(); }
    } effect;
    effect.ConferDurationTime(1);
    effect.ReqBeginEft();
    effect.TickEftStep(1);
    EXPECT_EQ(Trace(), "<>");
}

} // namespace
} // namespace DiroDA
