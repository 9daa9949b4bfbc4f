// The hero tab of the home: the hero and the upgrades that gold buys for him. A tap only queues the upgrade; the
// entries show it when it has come back as a change of the player's data.
#pragma once

#include "screens/home/hub/hub_screen.h"
#include "services/hero/hero_services.h"
#include "ui/screen_bases/domain.h"
#include "widgets/entries/hero_upgrade_handle.h"
#include "widgets/selectors/select_groups.h"

namespace DiroDA {

// Each upgrade is one row of HeroUpdateEntryHandleSet, which ties a tag to its nodes and its
// handle. Creating, filling and disposing the entries all loop over that table, so a new upgrade
// needs its two nodes and a row there.
class HomeMainUiV2_DomainView_HeroDetails
    : public UiViewDomainBasal<HomeMainUiV2_DomainView_HeroDetails, UIViewContext_HomeMainUiV2> {
public:
    static constexpr const char* UiDomainTagVal = "HeroDetails";

private:
    using Tag = HeroUpgradeEntryTag;
    using EntryHandle = Hero_UpgradeEntry_Ctl_Handle<Tag>;

    // Refers to its two nodes without owning them.
    struct Entry {
        Tag tag;
        // The node that the entry handle is created on.
        TaggedNode& field;
        // Restarted when an upgrade of this tag is queued, and switched off when the tab goes to
        // the back.
        TaggedNode& effect;
        // Null until the home opens. It is tested before use, so an entry whose handle could not
        // be created is passed over.
        EntryHandle::Ptr handle = nullptr;
    };

    // In slot order: the first key labels slot 0 and the second slot 1.
    static constexpr std::array SelectCtlTextKeySet{10000015, 10000152};

    UI_NODE(OCX_Hero_SkeletalSetPoint);
    UI_NODE(OCX_Hero_UpgradeField_Atk);
    UI_NODE(OCX_Hero_UpgradeField_Crit);
    UI_NODE(OCX_Hero_UpgradeField_CritDmg);
    UI_NODE(OCX_Hero_UpgradeField_CubeProduct);
    UI_NODE(OCX_Hero_UpgradeField_FinalATK);
    UI_NODE(OCX_Hero_UpgradeField_HP);
    UI_NODE(OCX_Hero_UpgradeField_HPRecover);
    UI_NODE(OCX_Hero_UpgradeField_Speed);
    UI_NODE(OCX_HeroUpdateFX_Atk);
    UI_NODE(OCX_HeroUpdateFX_Crit);
    UI_NODE(OCX_HeroUpdateFX_CritDmg);
    UI_NODE(OCX_HeroUpdateFX_CubeProduct);
    UI_NODE(OCX_HeroUpdateFX_FinalAtk);
    UI_NODE(OCX_HeroUpdateFX_Hp);
    UI_NODE(OCX_HeroUpdateFX_HPRecover);
    UI_NODE(OCX_HeroUpdateFX_Speed);
    UI_NODE(OCX_SelectGroup_2);
    UI_NODE(OCX_Txt_HeroName, UiTextKey);

    void OnLordUiOnOpen(const UiArgs& args) override;
    void OnPopTop(const UiArgs& args) override;
    void OnUpdate(float deltaTime) override;
    void OnPushBack() override;
    void OnLordUiOnClose() override;

    void UpdateHeroUpgradeEntryCtl();
    void UpdateHeroSkeletal();
    void HeroEntryUpgrade_Signal(Tag entryTag);
    void TryPlayUpFx(Tag entryTag);

    // Null until the tab first comes to the front. The tap handler tests it, while the two update
    // methods rely on it.
    std::shared_ptr<HeroDetailUiViewService> HeroDetailSvrHandle;
    SelectGroup_2_Handle::Ptr HeroViewSltHandle;
    // The rows hold references to the node members above, which must stay declared before this
    // table so that they exist when it is built. In a copied tab the rows would still refer to the
    // nodes of the source.
    std::array<Entry, 8> HeroUpdateEntryHandleSet{{
        {Tag::Hp, OCX_Hero_UpgradeField_HP, OCX_HeroUpdateFX_Hp},
        {Tag::HpRecover, OCX_Hero_UpgradeField_HPRecover, OCX_HeroUpdateFX_HPRecover},
        {Tag::Atk, OCX_Hero_UpgradeField_Atk, OCX_HeroUpdateFX_Atk},
        {Tag::Crit, OCX_Hero_UpgradeField_Crit, OCX_HeroUpdateFX_Crit},
        {Tag::CritDmg, OCX_Hero_UpgradeField_CritDmg, OCX_HeroUpdateFX_CritDmg},
        {Tag::Speed, OCX_Hero_UpgradeField_Speed, OCX_HeroUpdateFX_Speed},
        {Tag::FinalAtk, OCX_Hero_UpgradeField_FinalATK, OCX_HeroUpdateFX_FinalAtk},
        {Tag::CubeProduct, OCX_Hero_UpgradeField_CubeProduct, OCX_HeroUpdateFX_CubeProduct},
    }};
};

} // namespace DiroDA
