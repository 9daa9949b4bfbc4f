/*
 * Walks one list of screen types for two purposes: to register their view creators in the running
 * game, and to add their contracts for the content build. Both methods pass a lambda template to
 * ForEachScreen, so a screen added to the list reaches both. The tabs and two further types are
 * added to the contracts alone.
 */
#include "game/screen_registry.h"

#include "publisher/stand_in/stand_in_sheets.h"
#include "screens/features/battle/ally_item_route.h"
#include "screens/features/battle/battle_hud_screen.h"
#include "screens/features/battle/battle_overlays.h"
#include "screens/features/battle/battle_result_screen.h"
#include "screens/features/debug/battle_debug_screen.h"
#include "screens/features/dungeon/dungeon_details_screen.h"
#include "screens/features/equipment/equip_details_screen.h"
#include "screens/features/expedition/expedition_screen.h"
#include "screens/features/gacha/gacha_chances_screen.h"
#include "screens/features/gacha/gacha_reward_screen.h"
#include "screens/features/notices/announcement_screen.h"
#include "screens/features/notices/help_screen.h"
#include "screens/features/offers/day_sign_screen.h"
#include "screens/features/offers/first_charge_screen.h"
#include "screens/features/portal/portal_screen.h"
#include "screens/features/rewards/gained_items_screen.h"
#include "screens/home/general/login_screen.h"
#include "screens/home/general/startup_screens.h"
#include "screens/home/general/tip_screen.h"
#include "screens/home/general/update_screen.h"
#include "screens/home/pets/pet_detail_screen.h"
#include "screens/home/shop/purchase_screen.h"
#include "screens/home/tabs/dungeon_tab.h"
#include "screens/home/tabs/gacha_tab.h"
#include "screens/home/tabs/hero_tab.h"
#include "screens/home/tabs/shop_tab.h"
#include "screens/home/tabs/team_tab.h"
#include "ui/nodes/contracts.h"
#include "ui/views/view_aux_tool.h"

namespace DiroDA {
namespace {

template <class Visit>
void ForEachScreen(Visit visit) {
// X(TsrTipService) becomes a call of the visitor with UIViewContext_TsrTipService as its template
// argument. The type must be spelled out like this because the lambda takes no parameter to deduce
// it from. Further arguments of an entry are dropped.
#define X(Name, ...) visit.template operator()<UIViewContext_##Name>();
    NORMAL_SCREENS(X)
    // The tips and the publisher's sheets are opened in other ways.
    X(TsrTipService)
    X(PlaceholderAdvert)
    X(SimulatedPurchase)
#undef X
}

} // namespace

void UiViewCreatorRegisterKit_Game::RegisterUiViewCreator() {
    ForEachScreen([]<class Screen> { Screen::RegisterGenUiViewKit(); });
}

void UiViewCreatorRegisterKit_Game::RegisterContracts() {
    ForEachScreen([]<class Screen> { UiContracts::Add<Screen>(); });
    // The tabs do not carry the UIViewContext_ prefix that X puts before a name, so they cannot
    // join the list above and are named in full.
    UiContracts::Add<HomeMainUiV2_DomainView_HeroDetails, HomeMainUiV2_DomainView_TeamBuild,
                     HomeMainUiV2_DomainView_Dungeon_Main, HomeMainUiV2_DomainView_Shop_Details,
                     HomeMainUiV2_DomainView_Gacha_Main>();
    // Nothing shows these two, but the pack has their templates.
    UiContracts::Add<UIViewContext_Update, UIItemOcxMethodAux_Battle_AllyItem>();
}

} // namespace DiroDA
