/*
 * Hands the handle types of the widgets to UiContracts::Add as template arguments, grouped by
 * area. A further widget needs its header among the includes and its type in one of the groups.
 */
#include "widgets/widget_registry.h"

#include "ui/nodes/contracts.h"
#include "widgets/entries/day_sign_handle.h"
#include "widgets/entries/dungeon_entry_handle.h"
#include "widgets/entries/expedition_upgrade_handle.h"
#include "widgets/entries/hero_upgrade_handle.h"
#include "widgets/entries/pet_slot_handle.h"
#include "widgets/items/attribute_field_handle.h"
#include "widgets/items/cost_field_handle.h"
#include "widgets/items/reward_list_handle.h"
#include "widgets/selectors/gacha_switch_handle.h"
#include "widgets/selectors/select_groups.h"
#include "widgets/shop/currency_info_handle.h"
#include "widgets/shop/goods_cell_handle.h"
#include "widgets/shop/shop_toggle_handle.h"
#include "widgets/team/pet_sample_handle.h"
#include "widgets/team/team_field_handle.h"
#include "widgets/tips/tip_panel_handle.h"

namespace DiroDA {

// A handle template can be listed only as an instance, and int is used for each of them. The
// tokens of the pet, equipment and team field handles do not depend on T, so an instance with
// another T would carry the same token.
void RegisterWidgets() {
    // Items and rewards
    UiContracts::Add<OCX_ItemSample_Handle<int>, Common_RewardList_Handle>();
    UiContracts::Add<CommonAttributeField_Handle, CtlWidget_ResCostField_Handle>();

    // Tips
    UiContracts::Add<OCX_UI_PaenlFlutteringTipsNormal_Handle>();

    // Pets, equipment and teams
    UiContracts::Add<WidgetCtl_PetSample_Handle<int>, OCX_EquipmentSample_Handle<int>, OCX_TeamField_Handle<int>>();

    // Shop and selectors
    UiContracts::Add<OCX_SellerProtype_Handle, OCX_Shop_ToggleSelect_3_Handle, CurrencyInfoCtl_Handle>();
    // SlotSelector is not listed: it declares no UiOcxCtlFetchToken and leaves its nodes to
    // derived classes.
    UiContracts::Add<SelectGroup_2_Handle, SelectGroup_3_Handle, SelectGroup_5_Handle, Gacha_SwitchCtl_Handle>();

    // Entries and upgrades
    UiContracts::Add<DaySignCtl_Handle, DungeonEntry_Handle, ExpeditionUpgrade_Handle, Pet_SlotCtl_Handle>();
    UiContracts::Add<Hero_UpgradeEntry_Ctl_Handle<int>>();
}

} // namespace DiroDA
