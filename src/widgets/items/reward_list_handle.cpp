/*
 * Queues rewards and turns them into cells in OnUpdate, one per elapsed interval or all in one
 * frame. ReqShowItemSet only prepares the queue, so no new cell appears before the next OnUpdate.
 */
#include "widgets/items/reward_list_handle.h"

#include "system/sound/sound_actuator.h"

namespace DiroDA {

void Common_RewardList_Handle::ReqShowItemSet(RewardList rewardItemSet, bool showNow, bool immediateMode) {
    // Visibility and mode take effect even when the list is empty.
    SetRootActive(showNow);
    ImmediateMode = immediateMode;
    if (!rewardItemSet || rewardItemSet->empty())
        return;
    cells_.RefundAll();
    if (RewardItemSet)
        RewardItemSet->clear();
    RewardItemSet = std::move(rewardItemSet);
}

void Common_RewardList_Handle::RevealIfAny(const Ptr& handle, RewardList rewards) {
    if (handle && rewards && !rewards->empty())
        handle->ReqShowItemSet(std::move(rewards), true, false);
}

void Common_RewardList_Handle::OnUpdate(float delta) {
    if (!RewardItemSet || RewardItemSet->empty()) {
        ticker_ = 0;
        return;
    }
    if (ImmediateMode) {
        while (!RewardItemSet->empty())
            RevealFirstReward();
    } else {
        ticker_ += delta;
        if (ticker_ <= Interval)
            return;
        // The remainder is dropped, so a frame of 0.35 seconds reveals one reward, not three.
        ticker_ = 0;
        RevealFirstReward();
    }
    // Immediate mode gets here once per batch, so the sound is requested once.
    SoundActuator::ReqPlayGeneralUiSound(GeneralUiEventTag::Reward);
}

void Common_RewardList_Handle::RevealFirstReward() {
    const RewardItemModel reward = std::move(RewardItemSet->front());
    // Erased before the cell is made, so the immediate loop ends even if no cell can be created.
    RewardItemSet->erase(RewardItemSet->begin());

    // Counted before the new cell joins the list, so the third reward gets place 2.
    const int place = static_cast<int>(cells_.Cells().size());
    const auto cell = cells_.CreateItemHandle();
    if (!cell)
        return;
    cell->SetShowedItemType(reward.ShowedType);
    cell->SetItem(reward.Rank, reward.Amount, TryObtainSprite(reward.Icon));
    cell->PlayEffect(reward.Rank);
    cell->SetSlimbingIndex(place);
}

} // namespace DiroDA
