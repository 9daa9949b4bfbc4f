// One row of a detail panel: an attribute's icon, name and value. The template is the piece `attribute_row`.
#pragma once

#include "ui/nodes/route.h"

namespace DiroDA {

class CommonAttributeField_Handle : public UiControlHandle<CommonAttributeField_Handle> {
public:
    static constexpr const char* UiOcxCtlFetchToken = "CommonAttributeField";

    // Without a sprite the row has no icon. A number is shortened, and a text is shown as it is.
    template <class NumberOrText>
    void SetAttributeArg(SpritePtr attrIcon, std::string attrTag, NumberOrText attrVal) {
        if (const auto icon = WidgetCtlLayer1_IconAttribute_Image())
            icon->sprite = std::move(attrIcon);
        WidgetCtlLayer1_Txt_Attribute.SetText(std::move(attrTag));
        SetAttrVal(std::move(attrVal));
    }
    void SetAttrVal(int attrVal) { SetAttrVal(GenNumberText(attrVal)); }
    void SetAttrVal(std::string attrVal) { WidgetCtlLayer1_Txt_AttributePoint.SetText(std::move(attrVal)); }

private:
    UI_NODE(WidgetCtlLayer1_IconAttribute, Image);
    UI_NODE(WidgetCtlLayer1_Txt_Attribute, UiTextKey);
    UI_NODE(WidgetCtlLayer1_Txt_AttributePoint, UiTextKey);
};

} // namespace DiroDA
