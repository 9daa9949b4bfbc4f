/*
 * Runs a chain of quests with one current at a time: judges whether it is fulfilled, describes it
 * for the panel, and on submission pays its diamonds and moves on. Gacha and help quests go by the
 * `Progress` counter. The other types go by the player's present state, so what was achieved
 * before such a quest began counts too. The view watches the properties that this judgement reads.
 */
#include "services/guide/quest_services.h"

#include "data/rows/economy/quest_data.h"
#include "services/common/live_data.h"
#include "services/common/wallet.h"
#include "ui/text/text_service.h"

namespace DiroDA {
namespace {

constexpr int QuestOpenTextKey = 10000255;
constexpr int QuestFinishedTextKey = 10000256;
constexpr int NoQuestTextKey = 10000257;

// A main-stage quest names its stage as chapter * 100 + stage.
constexpr int StagesPerChapterCode = 100;

// A quest type may have several nodes, and a node may serve several types, so a lookup has to
// match the pair. `EquipEnchant`, for example, lights an arrow on the home screen and another in
// the team screen.
constexpr std::pair<QuestType, std::string_view> Arrows[] = {
    {QuestType::MainStage, "OCX_EnterCombat_Battle_Arrow"}, {QuestType::AtkUpgrade, "OCX_MainHome_Hero_Arrow"},
    {QuestType::HpUpgrade, "OCX_MainHome_Hero_Arrow"},      {QuestType::PetGacha, "OCX_MainHome_Gacha_Arrow"},
    {QuestType::EquipGacha, "OCX_MainHome_Gacha_Arrow"},    {QuestType::PetEnchant, "OCX_MainHome_Pet_Arrow"},
    {QuestType::EquipEnchant, "OCX_MainHome_Pet_Arrow"},    {QuestType::EquipEnchant, "OCX_TeamBuild_Equip_Arrow"},
    {QuestType::ConfigEquip, "OCX_MainHome_Pet_Arrow"},     {QuestType::ConfigEquip, "OCX_TeamBuild_Equip_Arrow"},
    {QuestType::PeekHelp, "OCX_MainHome_Help_Arrow"},       {QuestType::UpgradeUfo, "OCX_MainHome_Expedition_Arrow"},
    {QuestType::GoldDungeon, "OCX_MainHome_Dungeon_Arrow"},
};

// Null once the chain has ended.
const TempQuest* CurrentQuest() {
    return TempQuest::GetData(LiveData().Quest.Value->QuestId);
}

bool HasEquipment(const PetTeamInfo& team) {
    return team.EquipInstId_Red != 0 || team.EquipInstId_Green != 0 || team.EquipInstId_Blue != 0 ||
           team.EquipInstId_Yellow != 0;
}

bool IsFulfilled(const TempQuest& quest) {
    const LocalPlayerPropertyData& player = LiveData();
    const auto hasReachedLevel = [&quest](const auto& owned) { return owned.Level >= quest.Param; };
    switch (quest.EnumType()) {
    case QuestType::MainStage: {
        const CombatStageData& next = *player.NextPushStage.Value;
        // The next stage must lie beyond the one named. For a `Param` of 103, being at chapter 1
        // stage 3 gives 103 and is not enough; stage 4 gives 104, and chapter 2 stage 1 gives 201.
        return next.StageMainTag * StagesPerChapterCode + next.StageSubTag > quest.Param;
    }
    case QuestType::AtkUpgrade:
        return player.BattleProperty.Value->AtkLevel >= quest.Param;
    case QuestType::HpUpgrade:
        return player.BattleProperty.Value->HpLevel >= quest.Param;
    case QuestType::PetGacha:
    case QuestType::EquipGacha:
    case QuestType::PeekHelp:
        return player.Quest.Value->Progress >= quest.Param;
    case QuestType::PetEnchant:
        // A single pet at the level is enough.
        return std::ranges::any_of(player.OwnPets.Value, hasReachedLevel);
    case QuestType::EquipEnchant:
        return std::ranges::any_of(player.PlayerEquipmentSet.Value, hasReachedLevel);
    case QuestType::ConfigEquip:
        return std::ranges::any_of(player.PetTeamInfoSet.Value, HasEquipment);
    case QuestType::UpgradeUfo: {
        const ExpeditionCultivateData& expedition = *player.ExpeditionCultivateModel.Value;
        // Reaching level 2 sets the gold entry back to 0, so the entry alone would make a
        // fulfilled quest look open again.
        return expedition.Level > 1 || expedition.GlodEntryLv > 0;
    }
    case QuestType::GoldDungeon:
        return player.NextPushStage.Value->GoldStageLevel > 0;
    }
    return false;
}

} // namespace

PlayerQuestDataViewService::PlayerQuestDataViewService() {
    using Token = PlayerPropertyToken;
    // `GachaRecord` stands in for the quest's own signal when draws add to the progress.
    ReqMonitorProperty({Token::Quest, Token::BattleProperty, Token::PlayerEquipmentSet, Token::PetTeamInfoSet,
                        Token::OwnPets, Token::NextPushStage, Token::ExpeditionCultivateModel, Token::GachaRecord});
}

bool PlayerQuestDataViewService::UiQuestSignalIsOpen(std::string_view nodeTag) const {
    const TempQuest* quest = CurrentQuest();
    // The arrows go out once the quest can be submitted. That flag dates from the last build,
    // while the quest is read live.
    return quest && !CanSubmitQuestMission && std::ranges::count(Arrows, std::pair(quest->EnumType(), nodeTag)) > 0;
}

void PlayerQuestDataViewService::OnReqBuildDataViewModel() {
    const TempQuest* quest = CurrentQuest();
    CanSubmitQuestMission = quest && IsFulfilled(*quest);
    RewardInfo = quest ? ToText(quest->RewardAmount) : "";
    QuestMissionDescribe = UiTokenTextSvr::ImpTryGetTokenText(quest ? quest->Name : NoQuestTextKey);
    if (!quest)
        return;
    // Only the gacha quests show a count, such as 7/10, between the name and the closing text.
    if (quest->EnumType() == QuestType::PetGacha || quest->EnumType() == QuestType::EquipGacha)
        QuestMissionDescribe += Format("{0}/{1}", LiveData().Quest.Value->Progress, quest->Param);
    QuestMissionDescribe +=
        UiTokenTextSvr::ImpTryGetTokenText(CanSubmitQuestMission ? QuestFinishedTextKey : QuestOpenTextKey);
}

void QuestMissionSubmitOpService::OnImpBusinessOperation() {
    // The panel stays tappable until the save is through, so a second tap arrives here with the next quest current.
    const TempQuest* quest = CurrentQuest();
    // Judged afresh from the live data, not by the view's flag, so a second tap is refused unless
    // the next quest is fulfilled as well.
    if (!quest || !IsFulfilled(*quest))
        return MarkOpFail();

    Wallet wallet;
    wallet.Add(CurrencyData::DiamondID, quest->RewardAmount);
    wallet.Commit();
    auto& progress = LiveData().Quest;
    // `quest` still points to the finished quest's row, so `Next` can be read after the payment.
    // An id without a row ends the chain, and `CurrentQuest` then returns null.
    progress.Value->QuestId = quest->Next;
    // Without the reset, draws counted for this quest would also count towards a following gacha
    // quest.
    progress.Value->Progress = 0;
    progress.MarkModSignal();
    MarkOpSuccess();
}

} // namespace DiroDA
