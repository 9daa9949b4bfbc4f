// The pop-up that shows a pool's chances by rarity, one pool level at a time. Its argument is a PoolAndLevel.
#pragma once

#include "services/gacha/gacha_services.h"
#include "ui/screen_bases/screen.h"

namespace DiroDA {

// Holds two sets of nodes, one for each kind of pool, of which a redraw fills at most one. The
// optional argument outlives the opening step because every redraw needs its pool to pick the set,
// while the level only chooses the first entry.
class UIViewContext_GachaPoolIntroduction : public UiScreen<UIViewContext_GachaPoolIntroduction> {
public:
    using PoolAndLevel = std::pair<GaChaPoolTag, int>;

private:
    UI_NODE(OCX_Btn_LastLevel, Button);
    UI_NODE(OCX_Btn_NextLevel, Button);
    UI_NODE(OCX_Gacha_BGClose, Button);
    UI_NODE(OCX_Txt_Gacha_LevelNumber_Shadow, UiTextKey);
    // Each row set goes with the text set below it by index, so their ranges must stay equal:
    // three for pets, five for equipment. The row count also sets how many chances are read from
    // an entry.
    UI_NODE_ROW(PetPoolEntrySet, "OCX_Rank{0}_Gacha_Probability_Pet", 1, 3);
    UI_NODE_ROW(petChances_, "OCX_Txt_Rank{0}_Probability_Pet", 1, 3, UiTextKey);
    UI_NODE_ROW(EquipPoolEntrySet, "OCX_Rank{0}_Gacha_Probability_Equip", 1, 5);
    UI_NODE_ROW(equipChances_, "OCX_Txt_Rank{0}_Probability_Equip", 1, 5, UiTextKey);

    void TryExtractArgOnOpen(const UiArgs& args) override;
    void AddUiCtlEventListenerOnOpen() override;
    void ReadGameDataAndBuildViewDataOnOpen() override;
    void UpdateUiCtlView() override;
    void CleanRunDataOnClose() override { TryDisposeUiViewSvr(GachaProbabilityViewSvr); }

    void UpdateLvTitle(const GachaProbabilityEntry& entry);
    void UpdateEntrySet(const GachaProbabilityEntry& entry);
    void StepLevel(void (GachaProbabilityViewService::*move)());

    std::optional<PoolAndLevel> OnOpenUiGaChaPoolArg;
    std::shared_ptr<GachaProbabilityViewService> GachaProbabilityViewSvr;
};

} // namespace DiroDA
