// An open and a close operation for each of the game's screens, so that a misspelt name does not compile.
#pragma once

#include "ui/views/view_manager.h"

// Every Normal screen. game/screen_registry.cpp registers the class UIViewContext_<Name> of each.
#define NORMAL_SCREENS(X)                                                                                              \
    X(AnnouncementUi)                                                                                                  \
    X(BattleEntityHealthBarView)                                                                                       \
    X(BattleFieldMainUi)                                                                                               \
    X(BattleLoadingProcess)                                                                                            \
    X(BattleSettleView)                                                                                                \
    X(CommonGainItemSetUi)                                                                                             \
    X(DamageTextUi)                                                                                                    \
    X(DaySignUi)                                                                                                       \
    X(DungeonDetailUi)                                                                                                 \
    X(EnterBattleDebugView)                                                                                            \
    X(EnterCombatPortal)                                                                                               \
    X(EquipDetailsUi)                                                                                                  \
    X(ExpeditionMainView)                                                                                              \
    X(FirstChargeUi)                                                                                                   \
    X(GachaPoolIntroduction)                                                                                           \
    X(GachaRewardShowUi)                                                                                               \
    X(HelpUi)                                                                                                          \
    X(HomeMainUiV2)                                                                                                    \
    X(LoginMainUi)                                                                                                     \
    X(PetDetailView)                                                                                                   \
    X(SandTableDock)                                                                                                   \
    X(ShopItemPurchaseOpView)                                                                                          \
    X(SystemStartup)

namespace DiroDA {

struct UiViewAuxTool {
#define X(Name)                                                                                                        \
    static UIManager::View OpenNormalUIView_##Name(const UIManager::Args& args = {}) {                                 \
        return UIManager::OpenNormalUIView(#Name, args);                                                               \
    }                                                                                                                  \
    static void CloseTgtNormalUIViewWithName_##Name() { UIManager::CloseTgtNormalUIViewWithName(#Name); }
    NORMAL_SCREENS(X)
#undef X

    static UIManager::View OpenTsrUIView_TsrTipService(const UIManager::Args& args = {}) {
        return UIManager::OpenTsrUIView("TsrTipService", args);
    }
    static void CloseTgtTsrUIViewWithName_TsrTipService() { UIManager::CloseTgtTsrUIViewWithName("TsrTipService"); }
};

} // namespace DiroDA
