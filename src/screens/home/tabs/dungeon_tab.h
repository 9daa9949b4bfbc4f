// The dungeon tab of the home: one card for each dungeon, which opens its details.
#pragma once

#include "screens/home/hub/hub_screen.h"
#include "services/dungeon/dungeon_services.h"
#include "ui/screen_bases/domain.h"
#include "widgets/entries/dungeon_entry_handle.h"

namespace DiroDA {

// The cards last from the opening of the home to its close, while the service is first built when
// the tab comes to the front. OnLordUiOnClose releases both.
class HomeMainUiV2_DomainView_Dungeon_Main
    : public UiViewDomainBasal<HomeMainUiV2_DomainView_Dungeon_Main, UIViewContext_HomeMainUiV2> {
public:
    static constexpr const char* UiDomainTagVal = "Dungeon_Main";

private:
    UI_NODE(OCX_Dungeon_Protype_Gold);
    UI_NODE(OCX_Dungeon_Protype_Pet);

    void OnLordUiOnOpen(const UiArgs& args) override;
    void OnPopTop(const UiArgs& args) override;
    void OnUpdate(float deltaTime) override;
    void OnLordUiOnClose() override;

    DungeonEntry_Handle::Ptr CreateEntry(TaggedNode& card, DungeonSchemeTag scheme);
    // Needs the service, so it is called only after a rebuild or on the service's own signal.
    void UpdateDungeonEntryCtl();
    void RespondDungeonEntryOnClickSignal(DungeonSchemeTag scheme);

    // Null until the tab first comes to the front, which is why the tap handler tests it.
    std::shared_ptr<DungeonMainViewService> DungeonMainViewSvr;
    // Indexed by scheme.
    std::array<DungeonEntry_Handle::Ptr, 2> DungeonEntrySet;
};

} // namespace DiroDA
