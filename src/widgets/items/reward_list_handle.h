// A scrolling list that reveals rewards, one after the other or all at once, while its screen passes the frames on to
// it. The templates are the pieces `reward_row` and `reward_grid`.
#pragma once

#include "services/common/reward_list.h"
#include "widgets/items/item_cell_pool.h"

namespace DiroDA {

class Common_RewardList_Handle : public UiControlHandle<Common_RewardList_Handle> {
public:
    static constexpr const char* UiOcxCtlFetchToken = "Common_RewardList";
    static constexpr float Interval = 0.1f; // seconds between two rewards

    // Holds the very list and takes the rewards out of it as they show. An empty one leaves the cells as they are.
    void ReqShowItemSet(RewardList rewardItemSet, bool showNow, bool immediateMode);
    // Shows the list and reveals the rewards one after the other. Does nothing without a handle or without rewards.
    static void RevealIfAny(const Ptr& handle, RewardList rewards);
    void OnUpdate(float delta);

private:
    UI_NODE(WidgetCtl_Common_RewardDocker, LayoutGroup);
    UI_NODE(WidgetCtl_ItemSample);

    void Init() override { cells_.Init(WidgetCtl_Common_RewardDocker_Go(), WidgetCtl_ItemSample_Go()); }
    void OnDispose() override { cells_.Dispose(); }

    void RevealFirstReward();

    ItemCellPool cells_;
    RewardList RewardItemSet;
    bool ImmediateMode = false;
    float ticker_ = 0;
};

} // namespace DiroDA
