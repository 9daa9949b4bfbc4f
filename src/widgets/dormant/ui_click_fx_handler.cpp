/*
 * Registers the effect object and its canvas under their member names.
 */
#include "widgets/dormant/ui_click_fx_handler.h"

namespace DiroDA {

void UIClickFxHandler::Describe(FieldList& fields) {
    fields("FxObject", FxObject);
    fields("Canvas", Canvas);
}

} // namespace DiroDA
