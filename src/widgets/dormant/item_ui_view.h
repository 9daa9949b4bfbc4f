// An item's picture and amount, as a component that needs no handle.
#pragma once

#include "data/assets/sprite_atlas_deposit.h"
#include "engine/ui/controls.h"
#include "engine/ui/label.h"

namespace DiroDA {

class ItemUIView : public Component {
public:
    Ref<engine::Image> Bg;
    Ref<engine::Image> Icon;
    Ref<engine::RichLabel> AmountText;
    Ref<SpriteAtlasDepositWidget> ServiceWidget;

    // A sprite descriptor. No rarity has a background so far.
    static std::string QueryBg(int /*rarity*/) { return {}; }

    // An id that the item table lacks changes only the amount.
    void SetInfo(int itemId, int amount);
    void SetInfo(int amount, engine::SpritePtr icon, engine::SpritePtr bg);
    // In plain digits.
    void SetAmount(int amount);
    void SetIcon(engine::SpritePtr iconSprite);
    void SetBg(engine::SpritePtr bgSprite);

    void Describe(FieldList& fields) override;
};

} // namespace DiroDA
