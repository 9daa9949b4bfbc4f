// Tips that show a change of the battle points for a second: an arrow, the amount and the new total. Changes that
// follow each other closely stack up in the area, which is hidden while it has no tip.
#pragma once

#include "framework/kit/deposit_go_pool.h"
#include "ui/nodes/route.h"

#include <deque>

namespace DiroDA {

class BattlePointFlutteringTipsEntry_Handle
    : public UiControlHandle<BattlePointFlutteringTipsEntry_Handle, UiWidgetProxy> {
public:
    static constexpr const char* UiOcxCtlFetchToken = "BattlePointFlutteringTipsEntry";

    UI_NODE(WidgetCtl_PowerUp);
    UI_NODE(WidgetCtl_PowerDown);
    UI_NODE(WidgetCtl_Txt_BattlePointUp, RichText);
    UI_NODE(WidgetCtl_Txt_BattlePointDown, RichText);
    UI_NODE(WidgetCtl_Txt_BattlePointTotalUp, RichText);
    UI_NODE(WidgetCtl_Txt_BattlePointTotalDown, RichText);

    // No change shows as a gain of 1.
    void ShowBattlePointTips(int32_t oldPoint, int32_t newPoint, float length);
    void MarkTime(float length) { AliveTimeRemain = length; }
    void Tick(float delta) { AliveTimeRemain -= delta; }
    bool IsTimeOut() const { return AliveTimeRemain <= 0; }
    void SetActive(bool isActive) { SetRootActive(isActive); }

private:
    float AliveTimeRemain = 0;
};

class BattlePointFlutteringTipsArea_Handle
    : public UiControlHandle<BattlePointFlutteringTipsArea_Handle, UiWidgetProxy> {
public:
    static constexpr const char* UiOcxCtlFetchToken = "BattlePointFlutteringTipsArea";
    static constexpr float BattlePointEntryShowTimeDftVal = 1;

    UI_NODE(WidgetCtl_BattlePointFlutteringTips);

    void ReqShowBattlePointEft(int32_t oldPoint, int32_t newPoint);
    void SetActive(bool isActive) { SetRootActive(isActive); }

private:
    using Entry = BattlePointFlutteringTipsEntry_Handle;

    void Init() override;
    void OnDispose() override;
    void OnUpdate();
    // Null when there is no prototype.
    Entry::Ptr TakeFreeEntry();

    engine::ListenerId updateListener_ = 0;
    std::optional<DepositGoPool> EntryGoInstPool;
    // Both have their newest at the front.
    std::deque<Entry::Ptr> OnShowEntrySet;
    std::deque<Entry::Ptr> FreeShowEntrySet;
};

} // namespace DiroDA
