// One level in a carousel of dungeon levels, with a look for when it is chosen and one for when it is not. The details
// screen has plus and minus buttons instead, so no template uses it.
#pragma once

#include "ui/dormant/scroll/snap_scroll.h"
#include "ui/text/ui_text_key.h"

namespace DiroDA {

class DifficultySltItem : public SnapTool::SnapScrollItem {
public:
    Ref<SceneObject> OnNode;
    Ref<SceneObject> OffNode;
    Ref<UiTextKey> OnNodeTextCtl;
    Ref<UiTextKey> OffNodeTextCtl;

    void Describe(FieldList& fields) override {
        fields("OnNode", OnNode)("OffNode", OffNode)("OnNodeTextCtl", OnNodeTextCtl)("OffNodeTextCtl", OffNodeTextCtl);
    }
};

} // namespace DiroDA
