// The frame of a running battle: wave track, enemy HP, warnings, the block board and the panel by which one leaves. It
// computes nothing; the battle reports to it through BattleMainUiProxy. The panel does not stop the battle.
#pragma once

#include "battle/board/view/sand_table_adapter.h"
#include "battle/hud/battle_main_ui_proxy.h"
#include "battle/hud/wave_item.h"
#include "engine/animation/clip_player.h"
#include "ui/screen_bases/screen.h"

namespace DiroDA {

class UIViewContext_BattleFieldMainUi final : public UiScreen<UIViewContext_BattleFieldMainUi>, public BattleHud {
public:
    // The root stays hidden until ShowUi.
    void onOpen(const UiArgs& args) override;
    void onClose() override;
    void onUpdate(float deltaTime) override;

    void ActiveBossHpBar() override { OCX_BattleMonsterHPBar.SetActive(true); }
    void DeactiveBossHpBar() override { OCX_BattleMonsterHPBar.SetActive(false); }
    void UpdateDifficultyInfo() override;
    void UpdateStageInfo(const StageData* stageData) override;
    void UpdateStageWaveInfo(int32_t currentWave) override;
    void ShowUi(float timer) override;
    void ShowLowHpWarning() override { OCX_LowBlood_Warning.SetActive(true); }
    void HideLowHpWarning() override { OCX_LowBlood_Warning.SetActive(false); }
    void ShowNextWaveTip() override;

private:
    UI_NODE(OCX_BatleFieldTop);
    UI_NODE(OCX_TopAnchor);
    UI_NODE(OCX_BattleFieldBottom);
    UI_NODE(OCX_BottomAnchor);
    UI_NODE(OCX_BattleBottomBanner);
    UI_NODE(OCX_BannerAnchor);
    UI_NODE(OCX_SandTablePlateDefault, SandTableContextAdapter);
    UI_NODE(OCX_WaveArea);
    UI_NODE(OCX_WaveItem, BattleUIWaveItem);
    UI_NODE(OCX_NextWaveTips, ClipPlayer);
    UI_NODE(OCX_BattleMonsterHPBar);
    UI_NODE(OCX_LowBlood_Warning);
    UI_NODE(OCX_DifficultyEasy);
    UI_NODE(OCX_DifficultyHard);
    UI_NODE(OCX_DifficultyNIghtmare);
    UI_NODE(OCX_BtnPause, Button);
    UI_NODE(OCX_BtnBattleClose, Button);
    UI_NODE(OCX_UI_BattleIPause);
    UI_NODE(OCX_QuitBattleTips_CloseBTN, Button);
    // Despite its name, this one leaves the battle.
    UI_NODE(OCX_PauseBattleBTNContinue, Button);

    void AddUiCtlEventListenerOnOpen() override;
    void RespondPauseBtnOnClickEvent();
    void RespondCloseTipBtnOnClickEvent();
    void RespondExitBattleBtnOnClickEvent();
    static void OnCancelBattleClick();

    void InitStageWaveInfo(const StageData& stageData);
    void OnWaveItemMoveComplete(BattleUIWaveItem& item);

    std::vector<Ref<BattleUIWaveItem>> WaveItemList;
};

} // namespace DiroDA
