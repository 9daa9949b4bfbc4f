/*
 * Plays the home screen's chores by running script commands that tap named nodes. Tap is the base
 * of it all, and TapForChange compares the stored save before and after a tap, which is how most
 * errands learn whether anything happened. Errands that open a tab work inside it and close it
 * again, since the next one expects to start from the home. Battles go through Fight, which adds
 * its taps on blocks to the shared taps_ count. What the player owns and fields is read directly
 * from his property data, not from the screen.
 */
#include "playtest/campaign/errands.h"

#include "data/rows/character_data.h"
#include "data/rows/economy/idle_data.h"
#include "data/rows/equip_data.h"
#include "engine/core/time.h"
#include "player/data/local_player_property_data_widget.h"
#include "playtest/nodes.h"

namespace playtest {
namespace {

using namespace DiroDA;

constexpr const char* Pause = "seconds 0.4";
constexpr int WantedLink = 3;
constexpr double SecondsBetweenLinks = 0.7;
constexpr int SignInDays = 3;

// The order must match the arrays that TeamPets and TeamGear return, because one index picks both
// the id and the slot's name in a node path.
constexpr std::array SlotNames{"Red", "Green", "Blue", "Yellow"};
using Slots = std::array<int, SlotNames.size()>;

LocalPlayerPropertyData& Player() {
    return LocalPlayerPropertyDataWidget::RequireProperty();
}

Slots TeamPets() {
    const PetTeamInfo& team = Player().PetTeamInfoSet.Value.front();
    return {team.PetInstId_Red, team.PetInstId_Green, team.PetInstId_Blue, team.PetInstId_Yellow};
}

Slots TeamGear() {
    const PetTeamInfo& team = Player().PetTeamInfoSet.Value.front();
    return {team.EquipInstId_Red, team.EquipInstId_Green, team.EquipInstId_Blue, team.EquipInstId_Yellow};
}

// An id of 0 marks an empty slot, so gear ids of {7, 0, 9, 0} give 4 - 2 = 2 pieces.
int PiecesWorn() {
    return static_cast<int>(SlotNames.size()) - static_cast<int>(std::ranges::count(TeamGear(), 0));
}

// The slot with the commonest of `RowT`, if the bench holds something rarer.
template <class RowT, class RecordT>
std::optional<size_t> SlotToImprove(const Slots& slots, const std::vector<RecordT>& owned, int RecordT::* id) {
    // An empty slot ranks 0, below any row with a positive rank, so it is filled before a worn
    // item is replaced.
    const auto rankOf = [](int rowId) { return rowId == 0 ? 0 : RowT::RequireData(rowId).Rank; };
    // Among equals the leftmost slot wins. With ranks {3, 1, 2, 1} and something of rank 2 on the
    // bench, the result is index 1. The bench item must be strictly rarer, or equal ranks would be
    // swapped for ever by the loops in FieldTheRarest. Anything whose row id is already in a slot
    // is passed over, so a second copy does not count as bench.
    const auto weakest = std::ranges::min_element(slots, {}, rankOf);
    for (const RecordT& record : owned)
        if (std::ranges::count(slots, record.*id) == 0 && rankOf(record.*id) > rankOf(*weakest))
            return weakest - slots.begin();
    return std::nullopt;
}

// Both lists show what is in use first, and then the rarest.
std::string PetCell(size_t index) {
    return Format("HomeMainUiV2/OCX_Pet_ListDocker/WidgetCtl_FriendIcon[{0}]", index);
}

std::string GearCell(int index) {
    return Format("EquipDetailsUi/OCX_EquipDocker/WidgetCtl_EquioIcon[{0}]", index);
}

} // namespace

void Errands::Tap(std::string_view node) {
    commands_.Run(driver_, {Format("tap {0}", node), Pause, "wait-idle"});
}

// Looking for the node first lets callers try buttons that may not be there. Comparing whole
// documents means that any change to the save during the tap and its pause counts, not just the
// expected one.
bool Errands::TapForChange(std::string_view node) {
    if (!FindNode(node))
        return false;
    const std::string before = StoredDocument();
    Tap(node);
    return StoredDocument() != before;
}

// The limit is tested before the tap, so there are never more than mostTaps changes. The tap that
// changes nothing ends the loop and is not counted.
bool Errands::TapWhileItChanges(std::string_view node, int mostTaps) {
    int taps = 0;
    while (taps < mostTaps && TapForChange(node))
        ++taps;
    return taps > 0;
}

void Errands::OpenTab(std::string_view name) {
    Tap(Format("HomeMainUiV2/OCX_BTN{0}Off", name));
}

void Errands::CloseTab() {
    Tap("HomeMainUiV2/OCX_BTNPanelClose");
}

void Errands::CloseRewards() {
    commands_.Run(driver_, {"wait-view CommonGainItemSetUi 5", "seconds 1"});
    Tap("CommonGainItemSetUi/OCX_BTNItemClose");
}

void Errands::SitThroughAdvert() {
    commands_.Run(driver_, {"wait-gone PlaceholderAdvert", Pause, "wait-idle"});
}

void Errands::CollectExpedition() {
    Tap("HomeMainUiV2/OCX_Btn_Expedition_Completed");
    CloseRewards();
}

// The card must be on the page at the call, since the first round runs before any check. Free
// goods go through the same round as those for an advert, including the wait for the advert to be
// gone.
void Errands::TakeGoods(std::string_view seller) {
    const std::string card = Format("HomeMainUiV2/WidgetCtlLayer2_{0}Seller", seller);
    do {
        Tap(card);
        Tap("ShopItemPurchaseOpView/OCX_BTNConfirm");
        SitThroughAdvert();
        CloseRewards();
    } while (FindNode(card));
}

void Errands::CollectTheDay() {
    // The sign-in view may already be open, in which case the button on the home is left alone.
    if (!FindNode("DaySignUi") && FindNode("HomeMainUiV2/OCX_BtnSign"))
        Tap("HomeMainUiV2/OCX_BtnSign");
    // It does not work out which day is due but tries every button. Rewards are closed only after
    // a tap that changed the save, so days that give nothing are stepped over.
    for (int day = 1; day <= SignInDays; ++day)
        if (TapForChange(Format("DaySignUi/OCX_Day{0}Sign/WidgetCtlLayer1_BtnClickArea", day)))
            CloseRewards();
    if (FindNode("DaySignUi"))
        Tap("DaySignUi/OCX_CloseBtn");

    if (FindNode("HomeMainUiV2/OCX_BtnExpedition_Completed")) {
        Tap("HomeMainUiV2/OCX_BtnExpedition");
        CollectExpedition();
    }

    OpenTab("Shop");
    Tap("HomeMainUiV2/WidgetCtlLayer2_Toggle1_1");
    TakeGoods("Free");
    CloseTab();
}

// Counts on CollectTheDay having run before it: on the page that the shop opens with, it takes
// only the goods for adverts.
void Errands::TakeEveryOffer() {
    OpenTab("Shop");
    TakeGoods("AD");
    Tap("HomeMainUiV2/WidgetCtlLayer2_Toggle1_2");
    TakeGoods("Free");
    TakeGoods("AD");
    CloseTab();

    // Each round sends an expedition, watches one advert for each of its LastedHour hours, and
    // collects it at once. The loop ends when SendExpedition can send no more.
    while (SendExpedition()) {
        driver_.RunSeconds(2);
        Tap("HomeMainUiV2/OCX_BtnExpedition");
        for (int hour = 0; hour < IdleData::LastedHour; ++hour) {
            Tap("HomeMainUiV2/OCX_BTN_FreeADs");
            SitThroughAdvert();
        }
        CollectExpedition();
    }
}

// Without the red dot the button is not tapped at all. A tap that leaves the save unchanged also
// counts as no claim.
bool Errands::ClaimQuest() {
    return FindNode("HomeMainUiV2/OCX_Task_RedDot") && TapForChange("HomeMainUiV2/OCX_BtnTask");
}

bool Errands::RaiseHero(std::string_view field, int mostLevels) {
    OpenTab("Hero");
    const bool raised = TapWhileItChanges(
        Format("HomeMainUiV2/OCX_Hero_UpgradeField_{0}/WidgetCtlLayer1_Btn_Upgrade", field), mostLevels);
    CloseTab();
    return raised;
}

bool Errands::Summon(std::string_view pool, int mostDraws) {
    OpenTab("Gacha");
    Tap(Format("HomeMainUiV2/WidgetCtl_Gacha_Btn{0}", pool));
    int draws = 0;
    // The result view is closed only after a draw that changed the save. A failed draw ends the
    // loop before that tap and is not counted.
    for (; draws < mostDraws && TapForChange("HomeMainUiV2/OCX_Gacha_BTN1TIme"); ++draws)
        Tap("GachaRewardShowUi/OCX_CloseBTN");
    CloseTab();
    return draws > 0;
}

// An empty slot and a filled one show different buttons, so the team is read first. Both lead to
// the EquipDetailsUi screen.
void Errands::OpenGearOf(size_t slot) {
    const char* const button = TeamGear()[slot] == 0 ? "WidgetCtl_BTNAddEquip" : "WidgetCtl_EquipmentSample";
    Tap(Format("HomeMainUiV2/OCX_Pet_TeamField{0}/{1}", SlotNames[slot], button));
}

void Errands::FieldTheRarest() {
    OpenTab("Pet");
    // The team is read anew each round, so every swap is judged against the last one. A tap that
    // changes nothing must throw, because the same slot would be found again without end.
    while (const auto slot =
               SlotToImprove<CharacterData>(TeamPets(), Player().OwnPets.Value, &PetData::PetTemplateId)) {
        Tap(Format("HomeMainUiV2/OCX_Pet_TeamField{0}/WidgetCtl_TeamSelectClickArea", SlotNames[*slot]));
        // With four pets in use they fill cells 0 to 3, so cell 4 holds the rarest of the bench.
        if (!TapForChange(PetCell(SlotNames.size())))
            throw Failure("a pet did not take its place");
    }
    while (const auto slot =
               SlotToImprove<EquipConfig>(TeamGear(), Player().PlayerEquipmentSet.Value, &EquipmentData::TemplateId)) {
        OpenGearOf(*slot);
        // The number of pieces worn is also the index of the first one not worn: with two worn,
        // cells 0 and 1 are in use and cell 2 is the rarest spare.
        Tap(GearCell(PiecesWorn()));
        if (!TapForChange("EquipDetailsUi/OCX_BTN_SwitchEquip"))
            throw Failure("a piece of gear was not put on");
        Tap("EquipDetailsUi/OCX_CloseBTNClickArea");
    }
    CloseTab();
}

bool Errands::RaiseShown(std::string_view screen, int mostLevels) {
    const bool gotStar = TapForChange(Format("{0}/OCX_BTNRankUp", screen));
    // The levels stand to the left of || so that they are bought even when the star was gained.
    return TapWhileItChanges(Format("{0}/OCX_BTNUpGrade", screen), mostLevels) || gotStar;
}

bool Errands::RaisePets(int count, int mostLevels) {
    bool raised = false;
    OpenTab("Pet");
    // The list keeps the highest first, so going backwards favours those who lag.
    for (int index = count - 1; index >= 0; --index) {
        Tap(PetCell(index));
        raised |= RaiseShown("PetDetailView", mostLevels);
        Tap("PetDetailView/OCX_CloseBTNClickArea");
    }
    CloseTab();
    return raised;
}

bool Errands::RaiseGear(int count, int mostLevels) {
    bool raised = false;
    OpenTab("Pet");
    // The list behind any slot shows all the worn pieces first, so opening slot 0 is enough to
    // reach each of them by its cell.
    OpenGearOf(0);
    // Cells past the worn pieces belong to the bench. With a count of 4 and two pieces worn, just
    // cells 0 and 1 are raised, and with none worn the result is false.
    for (int index = 0; index < std::min(count, PiecesWorn()); ++index) {
        Tap(GearCell(index));
        raised |= RaiseShown("EquipDetailsUi", mostLevels);
    }
    Tap("EquipDetailsUi/OCX_CloseBTNClickArea");
    CloseTab();
    return raised;
}

// While a mission is open it returns before any tap, so the caller sees the same false as for an
// upgrade that cannot be bought.
bool Errands::RaiseExpedition() {
    if (Player().ExpeditionMissionModel.Value->MissionIsOpen)
        return false;
    Tap("HomeMainUiV2/OCX_BtnExpedition");
    const bool raised = TapForChange("ExpeditionMainView/OCX_ExpeditionUpgrade_Gold/WidgetCtlLayer1_BtnUpgrade");
    Tap("ExpeditionMainView/OCX_CloseBTNClickArea");
    return raised;
}

bool Errands::SendExpedition() {
    Tap("HomeMainUiV2/OCX_BtnExpedition");
    for (const char* entry : {"Gold", "Diamond", "Weapon", "Pet"}) {
        // Each entry is bought until the save stops changing, so the earlier names in the list
        // have first call on what there is to spend.
        while (TapForChange(Format("ExpeditionMainView/OCX_ExpeditionUpgrade_{0}/WidgetCtlLayer1_BtnUpgrade", entry))) {
        }
    }
    const bool sent = TapForChange("ExpeditionMainView/OCX_BTN_SetOut");
    // If nothing was sent, either the main view or the expedition's pop-up on the home may be
    // open. The one that is there has to be closed to end at the home.
    if (!sent)
        Tap(FindNode("ExpeditionMainView") ? "ExpeditionMainView/OCX_CloseBTNClickArea"
                                           : "HomeMainUiV2/OCX_Expedition_Popup/Close");
    return sent;
}

// Starts once a battle has been entered and ends with the home in view. Without tapping it just
// waits for the settlement, and taps_ stays as it was.
Errands::Outcome Errands::Fight(bool tapping) {
    commands_.Run(driver_, {"wait-view BattleFieldMainUi"});
    const auto firstFrame = Time::FrameCount();
    if (tapping)
        FightByHand(driver_, WantedLink, SecondsBetweenLinks, taps_);
    else
        commands_.Run(driver_, {"wait-view BattleSettleView 600"});
    // The result must be read before the tap that leaves the settlement view, as that view's nodes
    // tell who won. The time is counted in frames, so it is game time and does not depend on how
    // fast the run goes.
    const Outcome outcome{.won = static_cast<bool>(FindNode("BattleSettleView/OCX_UI_PanelVictory")),
                          .seconds = static_cast<double>(Time::FrameCount() - firstFrame) / Driver::FramesPerSecond};
    driver_.RunSeconds(1);
    Tap(outcome.won ? "BattleSettleView/OCX_VictoryBTNBack" : "BattleSettleView/OCX_BTNCancel");
    commands_.Run(driver_, {"wait-view HomeMainUiV2", Pause, "wait-idle"});
    return outcome;
}

Errands::Outcome Errands::FightNextStage() {
    Tap("EnterCombatPortal/OCX_EnterCombat");
    return Fight();
}

Errands::Outcome Errands::WatchNextStage() {
    Tap("EnterCombatPortal/OCX_EnterCombat");
    return Fight(false);
}

// False can mean either that there was no ticket or that the fight was lost, though a lost fight
// has still been played.
bool Errands::ClearGoldDungeon() {
    OpenTab("Dungeon");
    Tap("HomeMainUiV2/OCX_Dungeon_Protype_Gold");
    // Without a ticket the card does not open.
    if (!FindNode("DungeonDetailUi")) {
        CloseTab();
        return false;
    }
    Tap("DungeonDetailUi/OCX_BTN_Entry");
    return Fight().won;
}

} // namespace playtest
