// The small screens beside the battle's HUD. The battle opens only the first; the others work when opened by name.
#pragma once

#include "battle/board/view/sand_table_adapter.h"
#include "ui/screen_bases/screen.h"

namespace DiroDA {

// While it is open, damage and cure numbers float over the field.
class UIViewContext_DamageTextUi : public UiScreen<UIViewContext_DamageTextUi> {
    void FetchUiCtlRefOnOpen() override;
    void EraseUiCtlRefOnClose() override;
};

// Lends the head bars their dock and their prototype.
class UIViewContext_BattleEntityHealthBarView : public UiScreen<UIViewContext_BattleEntityHealthBarView> {
    UI_NODE(OCX_HeadBarDock);
    UI_NODE(OCX_UiWidget_HeadBar);

    void UpdateUiCtlView() override;
    void EraseUiCtlRefOnClose() override;
};

class UIViewContext_BattleLoadingProcess : public UiScreen<UIViewContext_BattleLoadingProcess> {};

// A block board by itself, hidden until the battle's entrance. Only one board can serve a battle: this or the HUD's.
class UIViewContext_SandTableDock : public UiScreen<UIViewContext_SandTableDock> {
public:
    static void NotifyShowSandTable();
    void Show();

    void onOpen(const UiArgs& args) override;
    void onClose() override;

private:
    UI_NODE(OCX_SandTableDock);
    UI_NODE(OCX_SandTablePlateDefault, SandTableContextAdapter);
};

} // namespace DiroDA
