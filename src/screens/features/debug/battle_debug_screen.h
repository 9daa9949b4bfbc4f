// A developer's editor for the next battle: it sets the next main stage and the four pets of the first team scheme,
// granting those that the player lacks, and makes that scheme the combat team. The hub's template decides whether its
// button shows.
#pragma once

#include "player/assistants/pet_team_info_ex.h"
#include "ui/screen_bases/screen.h"
#include "widgets/entries/pet_slot_handle.h"

namespace DiroDA {

class UIViewContext_EnterBattleDebugView : public UiScreen<UIViewContext_EnterBattleDebugView> {
    using PetTuple = Pet_SlotCtl_Handle::PetTuple;
    enum Colour { Red, Green, Blue, Yellow, ColourCount };

    UI_NODE(OCX_BTNBack, Button);
    UI_NODE(OCX_Pet_Blue);
    UI_NODE(OCX_Pet_Green);
    UI_NODE(OCX_Pet_RED);
    UI_NODE(OCX_Pet_Yellow);
    UI_NODE(OCX_SaveTeamInfo, Button);
    UI_NODE(OCX_StageDifficultyTag, RichInput);
    UI_NODE(OCX_StageMainTag, RichInput);
    UI_NODE(OCX_StageSubTag, RichInput);

    void InitRunDataOnOpen() override;
    void BuildCustomCtlOpDataOnOpen() override;
    void AddUiCtlEventListenerOnOpen() override;
    void UpdateUiCtlView() override;
    void EraseCustomCtlOpDataOnClose() override { Pet_SlotCtl_Handle::DisposeEach(PetSlotSet); }

    void ReadDataFromCtl();
    void ReqRegisterPropertyOpTask_EnterBattleDebugView_SaveTeamScheme();
    void PropertyOpTask_EnterBattleDebugView_SaveTeamScheme(LocalPlayerPropertyData& player, int token);
    void SavePets();
    void SaveTeam();

    std::array<Pet_SlotCtl_Handle::Ptr, ColourCount> PetSlotSet;
    // What the inputs held at the latest press of the save button, which is what a waiting task will store.
    CombatStageData stage_;
    std::array<PetTuple, ColourCount> pets_;
    PetTeamInfo TeamDataScheme1;
    int saveTaskToken_ = NullTaskToken;
};

} // namespace DiroDA
