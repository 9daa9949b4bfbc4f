/*
 * Opens, closes and updates the hub's five tabs. ShowSltPanel is the way in: it shuts the tab that
 * is open, raises and plays the new panel, and then marks its switch. OpenedSubPanel remembers the
 * open tab, with MAX for none. Each tab's content lives in a domain, which hears of the hub's
 * opening, updates and closing, and of its own tab coming to the top or going back.
 */
#include "screens/home/hub/hub_screen.h"

#include "engine/animation/tween.h"
#include "screens/home/tabs/dungeon_tab.h"
#include "screens/home/tabs/gacha_tab.h"
#include "screens/home/tabs/hero_tab.h"
#include "screens/home/tabs/shop_tab.h"
#include "screens/home/tabs/team_tab.h"

namespace DiroDA {
namespace {

using enum MainUiSubPanelTag;

// Of the close button's slide from one switch to another.
constexpr Seconds MoveDur{0.15f};

} // namespace

// Runs while tabs_ is being initialised, so the domain stays null until AssemblyUiDomain. The
// entries of tabs_ must keep the order of the enum, since TabOf uses the tag as index: Pet is 1
// and finds the second entry.
auto UIViewContext_HomeMainUiV2::DeclareTab(std::string_view panel, std::string_view switchOn,
                                            std::string_view switchOff) -> Tab {
    return {{*this, panel, {&ControlKindOf<UiKind::ClipPlayer>}},
            {*this, switchOn, {}},
            {*this, switchOff, {&ControlKindOf<UiKind::Button>}},
            nullptr};
}

// Tabs without a domain are skipped. The pointer is copied, which keeps the domain alive during
// its visit. MAX must not be passed, as TabOf would throw for index 5.
void UIViewContext_HomeMainUiV2::ForEachDomain(std::initializer_list<MainUiSubPanelTag> order,
                                               const std::function<void(UiViewDomainStub&)>& visit) {
    for (const MainUiSubPanelTag tag : order)
        if (const auto domain = TabOf(tag).domain)
            visit(*domain);
}

void UIViewContext_HomeMainUiV2::AssemblyUiDomain() {
    TabOf(Pet).domain = HomeMainUiV2_DomainView_TeamBuild::Create(*this, UiDomain_TeamBuild_Go());
    TabOf(Shop).domain = HomeMainUiV2_DomainView_Shop_Details::Create(*this, UiDomain_Shop_Details_Go());
    TabOf(Gacha).domain = HomeMainUiV2_DomainView_Gacha_Main::Create(*this, UiDomain_Gacha_Details_Go());
    TabOf(Hero).domain = HomeMainUiV2_DomainView_HeroDetails::Create(*this, UiDomain_Hero_Details_Go());
    TabOf(Dungeon).domain = HomeMainUiV2_DomainView_Dungeon_Main::Create(*this, UiDomain_Dungeon_Entry_Go());
}

void UIViewContext_HomeMainUiV2::NotifyLordUiOnOpen(const UiArgs& args) {
    ForEachDomain({Pet, Shop, Gacha, Hero, Dungeon}, [&args](auto& domain) { domain.NotifyLordUiOnOpen(args); });
}

void UIViewContext_HomeMainUiV2::OnUpdateDomainView(float deltaTime) {
    ForEachDomain({Pet, Hero, Dungeon, Shop, Gacha}, [deltaTime](auto& domain) { domain.NotifyUpdate(deltaTime); });
}

// The exact reverse of the opening order.
void UIViewContext_HomeMainUiV2::NotifyLordUiOnClose() {
    ForEachDomain({Dungeon, Hero, Gacha, Shop, Pet}, [](auto& domain) { domain.NotifyLordUiOnClose(); });
}

// Has to come after NotifyLordUiOnClose, because ForEachDomain passes over empty domains.
void UIViewContext_HomeMainUiV2::DisAssemblyUiDomain() {
    for (Tab& tab : tabs_)
        tab.domain = nullptr;
}

void UIViewContext_HomeMainUiV2::AddTabListeners() {
    for (const MainUiSubPanelTag tag : {Hero, Pet, Dungeon, Shop, Gacha})
        TabOf(tag).switchOff.OnClick([this, tag] { ShowSltPanel(tag); });
    OCX_BTNPanelClose.OnClick([this] { ShutOpenedPanelGo(true); });
}

void UIViewContext_HomeMainUiV2::ShowSltPanel(MainUiSubPanelTag sltPanel) {
    if (sltPanel == MAX)
        return;
    ShowPanelGo(sltPanel);
    // Marked last, because shutting the previous tab clears all the marks.
    MarkPanelSwitchBtnToOff(sltPanel);
}

void UIViewContext_HomeMainUiV2::ShowPanelGo(MainUiSubPanelTag sltPanel) {
    // Not manual: going from Hero to Pet, OpenedSubPanel changes straight from one to the other
    // and the close button stays visible to slide across.
    ShutOpenedPanelGo(false);
    TaggedNode& panel = TabOf(sltPanel).panel;
    if (const Ref<SceneObject> root = panel.Go())
        root->SetAsLastSibling();
    PlayClip(panel, "SubPanelShow");
    OpenedSubPanel = sltPanel;
    SetPanelCloseBtnState(sltPanel);
    ForEachDomain({sltPanel}, [](auto& domain) { domain.NotifyOnPopTop(); });
}

void UIViewContext_HomeMainUiV2::ShutOpenedPanelGo(bool manual) {
    if (OpenedSubPanel == MAX)
        return;
    PlayClip(TabOf(OpenedSubPanel).panel, "SubPanelHide");
    MarkPanelSwitchBtnToOff(MAX);
    ForEachDomain({OpenedSubPanel}, [](auto& domain) { domain.NotifyOnPushBack(); });
    if (manual) {
        SetPanelCloseBtnState(MAX);
        OpenedSubPanel = MAX;
    }
}

void UIViewContext_HomeMainUiV2::SetPanelCloseBtnState(MainUiSubPanelTag tag) {
    OCX_BTNPanelClose.SetActive(tag != MAX);
    if (tag == MAX)
        return;
    const Ref<Transform> button = OCX_BTNPanelClose_Tran();
    const Ref<Transform> target = TabOf(tag).switchOff.Tran();
    if (!button || !target)
        return;
    // Stops a slide that is still running, or two quick tab changes would pull the button to
    // different places.
    engine::Tween::KillAll(*button);
    engine::Tween::MoveX(*button, target->Position().x, MoveDur);
}

void UIViewContext_HomeMainUiV2::MarkPanelSwitchBtnToOff(MainUiSubPanelTag sltPanel) {
    for (size_t i = 0; i < tabs_.size(); ++i) {
        // MAX is 5 and the indices end at 4, so it matches none and every switch shows its off
        // side.
        const bool selected = i == static_cast<size_t>(sltPanel);
        tabs_[i].switchOff.SetActive(!selected);
        tabs_[i].switchOn.SetActive(selected);
    }
}

} // namespace DiroDA
