// Holds the timed effects of one owner and drives them all at once. Ticking never removes an effect: the owner takes
// the ended ones out afterwards. Hooks may deposit and relieve effects, but must not start a pass on their own depot.
#pragma once

#include "framework/core/duration_effect.h"
#include "framework/foundation/token_depot.h"

namespace DiroDA {

// Creates its depot on the first deposit unless asked for one at construction, and reaches the
// effects through two private helpers: Pass for work that may run hooks, Collect for plain
// reading.
template <class EftInstT, class StepT>
class DurationEftInstDepotWidget : public TokenSingletonGenKitWidget<EftInstT> {
    using enum DurationEftImpStageTag;

public:
    using Depot = TokenInstDepotWidget<EftInstT>;
    using Inst = std::shared_ptr<EftInstT>;
    // Results are appended to such a list, when one is given.
    using InstSet = std::vector<Inst>;
    static constexpr int InvalidToken = 0;

    explicit DurationEftInstDepotWidget(bool initDepot = false) {
        if (initDepot)
            depot_ = std::make_shared<Depot>(true, false);
    }

    // Null before the depot is made and again after EraseDepot, so callers must test it.
    const Depot* DurationEftInstDepot() const { return depot_.get(); }
    int Count() const { return depot_ ? depot_->Count() : 0; }
    bool HasTgtTokenInst(int token) const { return depot_ && depot_->HasTgtTokenInst(token); }

    // The effect must already carry a token from GenToken.
    void ReqDepositDurationEftInst(Inst eftInst, bool beginEft) {
        if (!eftInst)
            return;
        if (!depot_)
            depot_ = std::make_shared<Depot>(false, false);
        // The effect is added before it begins, so a begin hook can already relieve its own effect
        // by token.
        depot_->AddTokenInst(eftInst);
        // An effect of length 0 goes straight to the ended stage here and still stays in the depot
        // until it is removed.
        if (beginEft)
            eftInst->ReqBeginEft();
    }

    // Taking an effect out never runs its end hook.
    void ReqRelieveDurationEftInst(int instToken) {
        // The local copy keeps the depot alive until the removal returns, even if code run by it
        // erases the depot.
        if (const auto depot = depot_)
            depot->RemoveTokenInst(instToken);
    }
    void ReqRelieveDurationEftInst(const Inst& eftInst) {
        ReqRelieveDurationEftInst(eftInst ? eftInst->Token() : InvalidToken);
    }

    void NotifyAllDurationEftInvokeBeginFunc() {
        Pass([](const Inst& eft) { eft->ReqBeginEft(); });
    }
    // Ends running effects only; those still waiting keep waiting and can begin later.
    void NotifyAllDurationEftInvokeTerminateFunc() {
        Pass([](const Inst& eft) { eft->ReqTerminateEft(); });
    }
    // Ended effects go back to waiting with their full length, but run again only after another
    // begin pass.
    void NotifyAllDurationEftInvokeRecoveryFunc() {
        Pass([](const Inst& eft) { eft->ReqRecoveryEft(); });
    }
    // The step hook gets the whole delta before it is subtracted. With length 1.0 and steps of
    // 0.4, 0.6 and then 0.2 remain, and the third step ends the effect.
    void TickDurationEftStep(StepT deltaStep) {
        Pass([deltaStep](const Inst& eft) { eft->TickEftStep(deltaStep); });
    }

    void RemoveDurationEftSetAtImpEndStageFromDepot(InstSet* removed = nullptr) { Remove(EftImpEnd, removed); }
    void RemoveAllDurationEftSetFromDepot(InstSet* removed = nullptr) { Remove(std::nullopt, removed); }

    void TryGetDurationEftSetAtTgtImpStageInDepot(DurationEftImpStageTag stage, InstSet* found) const {
        Collect(stage, found);
    }
    void TryGetDurationEftSetAtWaitBeginStageInDepot(InstSet* found) const { Collect(EftWaitBegin, found); }
    void TryGetDurationEftSetAtOnImpStageInDepot(InstSet* found) const { Collect(EftOnImp, found); }
    void TryGetDurationEftSetAtImpEndStageInDepot(InstSet* found) const { Collect(EftImpEnd, found); }
    void TryGetAllDurationEftInst(InstSet* found) const { Collect(std::nullopt, found); }

    // Null when there is no depot. A caller that gets a queue hands it back through
    // RefundIterationQueue.
    typename Depot::Queue AcquireIterationQueue() { return depot_ ? depot_->AcquireIterationQueue() : nullptr; }
    void RefundIterationQueue() {
        if (depot_)
            depot_->RefundIterationQueue();
    }

    void EraseDepot() {
        if (const auto depot = depot_) {
            depot->EraseDepot();
            depot_.reset();
        }
    }

private:
    using StageFilter = std::optional<DurationEftImpStageTag>;

    // An empty filter matches effects at every stage.
    static bool Matches(const Inst& eft, StageFilter stage) { return !stage || eft->EftImpImpStage() == *stage; }

    template <class Step>
    void Pass(Step step) {
        if (Count() == 0)
            return;
        // This copy keeps the depot alive to the refund even when a step calls EraseDepot.
        const auto depot = depot_;
        const auto snapshot = depot->AcquireIterationQueue();
        // Each effect is held by value, so one that relieves itself in a hook lives until its step
        // returns.
        for (const Inst eft : *snapshot)
            step(eft);
        depot->RefundIterationQueue();
    }

    void Remove(StageFilter stage, InstSet* removed) {
        Pass([&](const Inst& eft) {
            // The stage is read when the effect's turn comes, not when the pass starts.
            if (!Matches(eft, stage))
                return;
            if (removed)
                removed->push_back(eft);
            ReqRelieveDurationEftInst(eft);
        });
    }

    void Collect(StageFilter stage, InstSet* found) const {
        if (!found || Count() == 0)
            return;
        // Nothing in this loop runs a hook, so it reads the depot's queue directly and takes no
        // iteration queue.
        const auto queue = depot_->TokenInstQueue();
        for (const Inst& eft : queue->Items())
            if (Matches(eft, stage))
                found->push_back(eft);
    }

    std::shared_ptr<Depot> depot_;
};

// Their effects derive from FloatDurationEftInstBasal and Int32DurationEftInstBasal.
template <class EftInstT>
using FloatStepDurationEftInstDepotWidget = DurationEftInstDepotWidget<EftInstT, float>;
template <class EftInstT>
using IntStepDurationEftInstDepotWidget = DurationEftInstDepotWidget<EftInstT, int>;

} // namespace DiroDA
