/*
 * Grants the reward of a won stage through the property queue. ReqSaveReward rolls it once, then
 * registers SaveRewardTask, which changes the player's data, and a monitor, which hears that the
 * change was saved. TaskStage moves from WaitImpOpTask through WaitSaveOpContentToArchive to
 * SaveRewardSuccess, or ends at SaveRewardFail; the dispatcher polls it in every frame.
 */
#include "battle/flow/save_combat_reward.h"

#include "battle/flow/combat_dispatcher.h"
#include "data/rows/economy/drop_group_data.h"
#include "data/rows/stage_data.h"
#include "player/assistants/player_currency_set_op_assistant.h"
#include "player/data/local_player_property_data.h"
#include "player/queue/property_data_operation_actuator.h"

namespace DiroDA {
namespace {

using Task = SaveCombatRewardToArchiveTask;
using Queue = PropertyDataOperationActuator;

struct CombatReward {
    // Where the player's progress moves; null for a stage that belongs to neither line.
    const StageData* NextStage = nullptr;
    std::vector<CurrencyDataInfo> Drops;
};

CombatReward RollReward(const StageData& stage) {
    CombatReward reward;
    const CurrencyDataInfoGroup drops = DropGroupCalculator::CalcGroupDrop(stage.DropGroupID, 1);
    for (const auto& drop : drops.Items())
        reward.Drops.push_back(*drop);
    // A normal stage moves the progress to the stage after it. A gold stage names itself, since
    // its own level is what AdvanceProgress records.
    if (stage.EnumType() == StageType::Normal)
        reward.NextStage = StageData::Next(&stage);
    else if (stage.EnumType() == StageType::Gold)
        reward.NextStage = &stage;
    return reward;
}

template <class Change>
void ChangeCurrencies(Change change) {
    PlayerCurrencySetOpAssistant currencies;
    currencies.SnapShotFromArchive();
    change(currencies);
    currencies.FlushToPlayerArchive(true);
}

void AdvanceProgress(LocalPlayerPropertyData& player, const StageData& nextStage) {
    CombatStageData progress = *player.NextPushStage.Value;
    if (nextStage.EnumType() == StageType::Gold) {
        // Replaying an easier level must not lock the harder ones again.
        progress.GoldStageLevel = std::max(progress.GoldStageLevel, nextStage.StageSubFlag);
        // The ticket is taken here, with the reward of a win. If none is left nothing is taken,
        // and the progress is still stored.
        ChangeCurrencies([](auto& currencies) {
            if (currencies.QueryCurrencyAmount(CurrencyData::GoldDungeonTicketID) >= 1)
                currencies.DecCurrency(CurrencyData::GoldDungeonTicketID, 1);
        });
    } else {
        progress.StageMainTag = nextStage.StageMainFlag;
        progress.StageSubTag = nextStage.StageSubFlag;
        progress.StageDifficultyTag = static_cast<int8_t>(nextStage.StageRank);
    }
    player.NextPushStage.Mod(progress);
}

// A token that does not match is only logged: the callback goes on, and the registered token is
// cleared all the same.
void RetireToken(int& registered, int invoked, const char* title) {
    if (invoked != registered)
        Log::Error("[{0}][InvokeToken: {1} ][RegisterToken: {2} ]", title, invoked, registered);
    registered = 0;
}

void SaveRewardTask(LocalPlayerPropertyData& player, int taskToken, const CombatReward& reward) {
    RetireToken(Task::SaveRewardOpTaskToken, taskToken, "Op Task Token Exception");
    if (reward.NextStage)
        AdvanceProgress(player, *reward.NextStage);
    if (!reward.Drops.empty()) {
        ChangeCurrencies([&reward](auto& currencies) {
            for (const CurrencyDataInfo& drop : reward.Drops)
                currencies.AddCurrency(drop.CurrencyTemplate, drop.CurrencyAmount);
        });
    }
    // A failure set by Checked must survive. If the monitor could not be registered, no signal
    // would come to end the wait, and the dispatcher would stay in its reward stage.
    if (Task::TaskStage != SaveRewardTaskTag::SaveRewardFail)
        Task::TaskStage = SaveRewardTaskTag::WaitSaveOpContentToArchive;
}

void RespondOpContentSaveSuccessSignal(int monitorToken) {
    RetireToken(Task::OpContentSaveSignalMonitorToken, monitorToken, "Save Monitor Token Exception");
    // The queue also saves, and signals, after a task that threw.
    const bool wasGranted = Task::TaskStage == SaveRewardTaskTag::WaitSaveOpContentToArchive;
    // A task that threw before its end leaves TaskStage at WaitImpOpTask, which becomes a failure
    // here.
    Task::TaskStage = wasGranted ? SaveRewardTaskTag::SaveRewardSuccess : SaveRewardTaskTag::SaveRewardFail;
}

// Hands an invalid token back as it is; the failure is told through TaskStage, which lets the
// dispatcher move on.
int Checked(int token, const char* failureLine) {
    if (token == Queue::InvalidToken) {
        Log::Error(failureLine);
        Task::TaskStage = SaveRewardTaskTag::SaveRewardFail;
    }
    return token;
}

} // namespace

std::vector<CurrencyDataInfo>& SaveCombatRewardToArchiveTask::StageRewardSet() {
    static std::vector<CurrencyDataInfo> rewards;
    return rewards;
}

void SaveCombatRewardToArchiveTask::ReqSaveReward() {
    // Set before the registrations, because Checked may write SaveRewardFail during them and a
    // later write would hide it.
    TaskStage = SaveRewardTaskTag::WaitImpOpTask;
    const CombatReward reward = RollReward(Require(ProactiveCombatDispatcherActuator::CombatStageData()));
    StageRewardSet() = reward.Drops;

    // The reward is captured by value, since the queue may run the task after this method has
    // returned. The stored drops are the same roll as the list for the result screen.
    const auto task = [reward](LocalPlayerPropertyData& player, int token, const auto&...) {
        SaveRewardTask(player, token, reward);
    };
    SaveRewardOpTaskToken = Checked(Queue::ReqRegisterPlayerPropertyOperationTask(task),
                                    "[ReqRegisterPlayerPropertyOperationTask Has Exception]");
    const auto monitor = [](int token, const auto&...) { RespondOpContentSaveSuccessSignal(token); };
    OpContentSaveSignalMonitorToken =
        Checked(Queue::ReqRegisterOpSaveArchiveSignalMonitorTask(SaveRewardOpTaskToken, monitor),
                "[ReqRegisterOpSaveArchiveSignalMonitorTask Has Exception]");
}

} // namespace DiroDA
