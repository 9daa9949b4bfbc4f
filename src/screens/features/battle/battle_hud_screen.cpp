/*
 * Follows a battle on screen: the HUD enters itself in the proxy when it opens and withdraws when
 * it closes, and in between the battle calls it through BattleHud. UpdateStageInfo lays out the
 * wave track, one marker for each enemy, and UpdateStageWaveInfo slides it so that the current
 * wave comes to x = 0. Markers that end too far left are taken off the shared list and destroyed.
 * Leaving goes through the dispatcher's exit signal, which the buttons raise or withdraw; nothing
 * here closes the screen.
 */
#include "screens/features/battle/battle_hud_screen.h"

#include "battle/flow/combat_dispatcher.h"
#include "data/rows/stage_data.h"
#include "engine/animation/tween.h"
#include "system/sound/sound_actuator.h"
#include "ui/screen_bases/feedback.h"

namespace DiroDA {
namespace {

constexpr const char* WaveAnim = "NestWave";
// A marker that comes to rest further left than this leaves the track.
constexpr float TrackEnd = -3 * BattleUIWaveItem::MoveInterval;

// Shares of the time that the camera takes to reach the field.
constexpr float SlideLength = 0.3f;
constexpr float TopDelay = 0.4f;
constexpr float BottomDelay = 0.7f;

} // namespace

void UIViewContext_BattleFieldMainUi::onOpen(const UiArgs&) {
    AddUiCtlEventListenerOnOpen();
    BattleMainUiProxy::BattleFieldMainUiProxy() = SharedFrom(this);
    OCX_SandTablePlateDefault_SandTableContextAdapter()->Init();
}

// The proxy is emptied first, so that no report reaches the HUD through it while the board is
// being cleared.
void UIViewContext_BattleFieldMainUi::onClose() {
    BattleMainUiProxy::BattleFieldMainUiProxy().reset();
    OCX_SandTablePlateDefault_SandTableContextAdapter()->Clear();
    UiScreen::onClose();
}

void UIViewContext_BattleFieldMainUi::onUpdate(float) {
    // The menu speaks of a battle that goes on. A decided one stays in sight behind its result.
    if (ProactiveCombatDispatcherActuator::BattleResultVal() != BattleResult::None)
        OCX_UI_BattleIPause.SetActive(false);
}

void UIViewContext_BattleFieldMainUi::AddUiCtlEventListenerOnOpen() {
    OCX_BtnPause_Button()->onClick.Add([] { Log::Info("[OnPauseClick]"); });
    // Raises the exit signal directly, without the panel in between.
    OCX_BtnBattleClose_Button()->onClick.Add(OnCancelBattleClick);
    OCX_BtnPause.OnClick([this] { RespondPauseBtnOnClickEvent(); });
    OCX_QuitBattleTips_CloseBTN.OnClick([this] { RespondCloseTipBtnOnClickEvent(); });
    OCX_PauseBattleBTNContinue.OnClick([this] { RespondExitBattleBtnOnClickEvent(); });
}

void UIViewContext_BattleFieldMainUi::RespondPauseBtnOnClickEvent() {
    OCX_UI_BattleIPause.SetActive(true);
    SoundActuator::ReqPlayGeneralUiSound(GeneralUiEventTag::button_click);
}

void UIViewContext_BattleFieldMainUi::RespondCloseTipBtnOnClickEvent() {
    OCX_UI_BattleIPause.SetActive(false);
    // Before the fight of a wave begins, leaving waits for it.
    ProactiveCombatDispatcherActuator::UnMarkExitSignal();
    PlayCancelSound();
}

// The panel stays open, so its close button can still withdraw the signal.
void UIViewContext_BattleFieldMainUi::RespondExitBattleBtnOnClickEvent() {
    OnCancelBattleClick();
    SoundActuator::ReqPlayGeneralUiSound(GeneralUiEventTag::button_click);
}

void UIViewContext_BattleFieldMainUi::OnCancelBattleClick() {
    ProactiveCombatDispatcherActuator::MarkExitSignal();
}

// Ranks 1 to 3 light the badges in the order of the array. All are switched off first, so a
// missing stage or a rank such as 4 leaves none lit.
void UIViewContext_BattleFieldMainUi::UpdateDifficultyInfo() {
    const std::array badges{&OCX_DifficultyEasy, &OCX_DifficultyHard, &OCX_DifficultyNIghtmare};
    for (TaggedNode* badge : badges)
        badge->SetActive(false);
    const StageData* stage = ProactiveCombatDispatcherActuator::CombatStageData();
    if (!stage)
        Log::Error("[Error] [BattleMainUI] [UpdateDifficultyInfo] [当前无关卡信息]");
    else if (stage->StageRank < 1 || stage->StageRank > std::ssize(badges))
        Log::Error("[Error] [BattleMainUI] [UpdateDifficultyInfo] [难度数据不合法: {0}]", stage->StageRank);
    else
        badges[static_cast<size_t>(stage->StageRank - 1)]->SetActive(true);
}

void UIViewContext_BattleFieldMainUi::UpdateStageInfo(const StageData* stageData) {
    if (stageData)
        InitStageWaveInfo(*stageData);
    else
        Log::Error("[Error] [BattleMainUI] [UpdateStageInfo] [当前无关卡信息]");
}

// Positions count from 0 and wave numbers from 1: wave 1 stands at x = 0 and wave 3 at two
// intervals, just where UpdateStageWaveInfo(1) would send them. Markers are added to the list
// without clearing it, so a second call would lay a second track over the first.
void UIViewContext_BattleFieldMainUi::InitStageWaveInfo(const StageData& stageData) {
    int32_t wave = 0;
    for (const EnemyData* enemy : stageData.Enemies) {
        const Ref<SceneObject> marker = SceneObject::Instantiate(OCX_WaveItem_Go(), OCX_WaveArea_Go());
        Transform& place = marker->GetTransform();
        place.SetLocalPosition({static_cast<float>(wave) * BattleUIWaveItem::MoveInterval, place.LocalPosition().y, 0});
        const Ref<BattleUIWaveItem> item = marker->GetComponent<BattleUIWaveItem>();
        item->SetWaveIdx(++wave);
        item->SetState(Require(enemy).EnumMonsterType() == MonsterType::Boss);
        marker->SetActive(true);
        WaveItemList.push_back(item);
    }
}

// Targets are worked out from the wave number, not from where a marker stands, so skipped or
// repeated waves still end in the right place. At wave 3, wave 1 fades and goes to minus two
// intervals, and wave 4 to plus one. The callback erases from this list, so it must not come while
// the loop is running.
void UIViewContext_BattleFieldMainUi::UpdateStageWaveInfo(int32_t currentWave) {
    for (const Ref<BattleUIWaveItem>& item : WaveItemList) {
        if (item->WaveIdx() < currentWave)
            item->Fade();
        item->Move(static_cast<float>(item->WaveIdx() - currentWave) * BattleUIWaveItem::MoveInterval,
                   Weakly([this](BattleUIWaveItem& moved) { OnWaveItemMoveComplete(moved); }));
    }
}

// A marker exactly at the limit stays: wave 1 rests there during wave 4 and goes once it has moved
// on for wave 5.
void UIViewContext_BattleFieldMainUi::OnWaveItemMoveComplete(BattleUIWaveItem& item) {
    if (item.GetTransform().LocalPosition().x >= TrackEnd)
        return;
    // Off the list before it is destroyed, or the next wave update would move a dead marker.
    std::erase(WaveItemList, Ref(item));
    item.Owner().Destroy();
}

// With a timer of 2 seconds, the top panel slides from 0.8 to 1.4, and the bottom panel and banner
// from 1.4 to 2.0, arriving together with the camera. Anchor heights are read at the call, so an
// anchor that moves later is not followed.
void UIViewContext_BattleFieldMainUi::ShowUi(float timer) {
    ActiveViewRoot();
    const auto slide = [timer](TaggedNode& panel, TaggedNode& anchor, float delay) {
        engine::Tween::MoveY(*panel.Tran(), anchor.Tran()->Position().y, Seconds(timer * SlideLength))
            .SetDelay(Seconds(timer * delay));
    };
    slide(OCX_BatleFieldTop, OCX_TopAnchor, TopDelay);
    slide(OCX_BattleFieldBottom, OCX_BottomAnchor, BottomDelay);
    slide(OCX_BattleBottomBanner, OCX_BannerAnchor, BottomDelay);
}

void UIViewContext_BattleFieldMainUi::ShowNextWaveTip() {
    OCX_NextWaveTips.SetActive(true);
    OCX_NextWaveTips_ClipPlayer()->Play(WaveAnim);
}

} // namespace DiroDA
