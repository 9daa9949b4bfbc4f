/*
 * Lends the battle's widgets the nodes they draw with, and takes them back when the screen closes.
 * The board is set up while its dock opens but stays hidden until NotifyShowSandTable, which does
 * nothing when no dock is open.
 */
#include "screens/features/battle/battle_overlays.h"

#include "battle/hud/damage_text_ui_widget.h"
#include "battle/hud/head_bars.h"

namespace DiroDA {

void UIViewContext_DamageTextUi::FetchUiCtlRefOnOpen() {
    DamageTextUiWidget::SignUpFloatingTextManage(ViewRoot()->GetComponent<engine::FloatingTextManager>());
}

void UIViewContext_DamageTextUi::EraseUiCtlRefOnClose() {
    DamageTextUiWidget::Erase();
}

void UIViewContext_BattleEntityHealthBarView::UpdateUiCtlView() {
    BattleEntityHeadBarWidget::Ready(OCX_HeadBarDock_Go(), OCX_UiWidget_HeadBar_Go());
}

void UIViewContext_BattleEntityHealthBarView::EraseUiCtlRefOnClose() {
    BattleEntityHeadBarWidget::Erase();
}

void UIViewContext_SandTableDock::NotifyShowSandTable() {
    if (const auto dock = UiBridge())
        dock->Show();
}

void UIViewContext_SandTableDock::Show() {
    ActiveViewRoot();
    OCX_SandTablePlateDefault.SetActive(true);
    OCX_SandTableDock.SetActive(true);
}

void UIViewContext_SandTableDock::onOpen(const UiArgs&) {
    if (const auto board = OCX_SandTablePlateDefault_SandTableContextAdapter())
        board->Init();
    OCX_SandTablePlateDefault.SetActive(false);
    OCX_SandTableDock.SetActive(false);
    // Marked last, so that NotifyShowSandTable finds the dock only when its board is set up and
    // hidden; hiding it any later could undo a Show.
    MarkUiBridge();
}

void UIViewContext_SandTableDock::onClose() {
    if (const auto board = OCX_SandTablePlateDefault_SandTableContextAdapter())
        board->Clear();
    UiScreen::onClose();
}

} // namespace DiroDA
