// An open and a close operation for each of the game's screens, so that neither a misspelt name nor an argument of the
// wrong type compiles.
#pragma once

#include "ui/views/view_manager.h"

#include <concepts>

// Every Normal screen, with the type of its argument if it takes one. game/screen_registry.cpp registers the class
// UIViewContext_<Name> of each.
#define NORMAL_SCREENS(X)                                                                                              \
    X(AnnouncementUi)                                                                                                  \
    X(BattleEntityHealthBarView)                                                                                       \
    X(BattleFieldMainUi)                                                                                               \
    X(BattleLoadingProcess)                                                                                            \
    X(BattleSettleView, std::vector<CurrencyDataInfo>)                                                                 \
    X(CommonGainItemSetUi, std::shared_ptr<std::vector<RewardItemModel>>)                                              \
    X(DamageTextUi)                                                                                                    \
    X(DaySignUi)                                                                                                       \
    X(DungeonDetailUi, DungeonSchemeTag)                                                                               \
    X(EnterBattleDebugView)                                                                                            \
    X(EnterCombatPortal)                                                                                               \
    X(EquipDetailsUi, std::pair<TeamSchemeTag, EntryDockPosTag>)                                                       \
    X(ExpeditionMainView)                                                                                              \
    X(FirstChargeUi)                                                                                                   \
    X(GachaPoolIntroduction, std::pair<GaChaPoolTag, int>)                                                             \
    X(GachaRewardShowUi, std::shared_ptr<GaChaOperationService>)                                                       \
    X(HelpUi)                                                                                                          \
    X(HomeMainUiV2)                                                                                                    \
    X(LoginMainUi)                                                                                                     \
    X(PetDetailView, int)                                                                                              \
    X(SandTableDock)                                                                                                   \
    X(ShopItemPurchaseOpView, std::shared_ptr<ShopItemPurchaseViewService>)                                            \
    X(SystemStartup)

namespace DiroDA {

// Only whoever opens a screen needs its argument's definition.
class CurrencyDataInfo;
// For a screen with an argument the open operation is a template, because its parameter is written
// with `auto`. Its body is compiled only where it is called, so these declarations are enough to
// include this header, even for std::vector<CurrencyDataInfo>, which is passed by value.
class GaChaOperationService;
class ShopItemPurchaseViewService;
struct RewardItemModel;
// An enum can be declared ahead of its definition only with its underlying type spelled out, and
// that type must agree with the definition: changing int32_t or int8_t in one place alone does not
// compile where both are seen.
enum class DungeonSchemeTag : int32_t;
enum class EntryDockPosTag : int8_t;
enum class GaChaPoolTag : int32_t;
enum class TeamSchemeTag : int8_t;

// Has no state and no instances to manage: each function turns its own name into the string that
// UIManager looks screens up by. Adding a screen means adding a row to NORMAL_SCREENS, which
// yields both functions at once.
struct UiViewAuxTool {
// With only a name in the row, both __VA_OPT__ parts vanish, leaving a function without parameters
// that passes an empty argument list. Otherwise the type must match exactly, with no conversion:
// for PetDetailView 7 is accepted and 7L is not. The comma inside std::pair<TeamSchemeTag,
// EntryDockPosTag> splits the macro's arguments, but __VA_ARGS__ puts them together again.
#define X(Name, ...)                                                                                                   \
    static UIManager::View OpenNormalUIView_##Name(__VA_OPT__(std::same_as<__VA_ARGS__> auto arg)) {                   \
        return UIManager::OpenNormalUIView(#Name, {__VA_OPT__(Arg(std::move(arg)))});                                  \
    }                                                                                                                  \
    static void CloseTgtNormalUIViewWithName_##Name() { UIManager::CloseTgtNormalUIViewWithName(#Name); }
    // The row X(HelpUi) becomes OpenNormalUIView_HelpUi() and
    // CloseTgtNormalUIViewWithName_HelpUi(). The close goes by name, so it closes every open
    // instance of that screen, not just the one that a given open returned.
    NORMAL_SCREENS(X)
#undef X

    static UIManager::View OpenTsrUIView_TsrTipService() { return UIManager::OpenTsrUIView("TsrTipService"); }
    // The table covers Normal screens only, so this pair is written by hand, and the string here
    // must stay equal to the one used for the open.
    static void CloseTgtTsrUIViewWithName_TsrTipService() { UIManager::CloseTgtTsrUIViewWithName("TsrTipService"); }
};

} // namespace DiroDA
