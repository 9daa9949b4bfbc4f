// Small components that a template may carry and whose references it sets: an item picture that needs no handle, and
// the parts of an avatar and of a tap effect.
#pragma once

#include "data/assets/sprite_atlas_deposit.h"
#include "engine/animation/skeleton/skeleton_renderer.h"
#include "engine/ui/canvas.h"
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

class UiAvatarActuator : public Component {
public:
    Ref<SceneObject> Root() const { return Serial_Root; }
    Ref<Transform> RootTran() const { return Serial_RootTran; }
    Ref<engine::SkeletonRenderer> SG() const { return Serial_Sg; }

    void Describe(FieldList& fields) override;

private:
    Ref<SceneObject> Serial_Root;
    Ref<Transform> Serial_RootTran;
    Ref<engine::SkeletonRenderer> Serial_Sg;
};

class UIClickFxHandler : public Component {
public:
    Ref<SceneObject> FxObject;
    Ref<engine::Canvas> Canvas;

    void Describe(FieldList& fields) override;
};

} // namespace DiroDA
