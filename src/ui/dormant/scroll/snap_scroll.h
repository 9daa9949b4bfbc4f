// A carousel on a scroll rect. Its items grow as they near the centre, and when the movement slows the nearest glides
// onto it and is the shown item. A screen can commit that as the current item, whose index can outlast the process.
#pragma once

#include "engine/animation/keyframes.h"
#include "engine/scene/routine.h"
#include "engine/ui/controls/scroll_rect.h"

namespace SnapTool {

class SnapScrollItem : public engine::Component, public engine::UiHandler {
public:
    using DelOnClick = std::function<void(SnapScrollItem&)>;

    void LoginButtonEvent(DelOnClick method) { eventOnClick = std::move(method); }
    engine::Vec3 worldPos() const { return GetTransform().Position(); }

    virtual void SetToCurrent() {}
    virtual void SetToNonCurrent() {}
    virtual void SetToSelect() {}
    virtual void SetToUnselect() {}
    virtual void SetScale(float size) { GetTransform().SetLocalScale(engine::Vec3(size)); }

    bool Handles(engine::UiEvent event) const override { return event == engine::UiEvent::PointerClick; }
    void OnUiEvent(engine::UiEvent, const engine::UiEventData&) override;

private:
    DelOnClick eventOnClick;
};

class SnapScrollCtrl : public engine::Component {
public:
    using Item = engine::Ref<SnapScrollItem>;

    engine::Ref<engine::ScrollRect> scrollRect;
    // The first item, and the prototype of CreateItems.
    Item item01;
    // The scroll rect's object when not given.
    engine::Ref<engine::Transform> transCenter;
    bool loadOnStart = false;
    bool recordCurrentItem = false;
    bool isStickCurrentOnEnable = true;
    std::string recordKey = "Last_Choosed_Index";
    // A glide's progress over unscaled time.
    engine::Keyframes<float> stickAnimCurve{{{0, 0}, {0.25f, 1}}};
    // It sticks when the normalised position changes by less than this.
    float minMoveDelta = 0.002f;
    // A shorter glide is one jump.
    float minStickSpeed = 0.01f;
    // A shorter glide is not started while the content rebounds.
    float minStickDistance = 1;
    // A drag that ends slower sticks at once.
    float stickOnEndDragSpeed = 1.5f;
    bool isCenterScaleEffect = true;
    // The scale on the centre, which falls to 1 over the range.
    float itemEffectSize = 1.4f;
    float scaleRange = 200;

    engine::Event<SnapScrollItem&> onSelectItemChange;
    engine::Event<SnapScrollItem&> onCurrentItemChange;

    // Both add to the items that there are. The first takes the content's children.
    const std::vector<Item>& LoadItems();
    const std::vector<Item>& CreateItems(int count);
    const std::vector<Item>& GetItems() const { return items; }

    // Ignored during a glide.
    void SetAndStickItem(SnapScrollItem& item);
    void BtnNextItem() { StickToIndex(IndexOf(mSelectItem) + 1); }
    void BtnPrevItem() { StickToIndex(IndexOf(mSelectItem) - 1); }
    virtual void Stick();
    virtual void StickWithDragEnd();

    Item curShowItem() const { return mSelectItem; }
    Item currentItem() const { return mCurrentItem; }
    void SetCurShowItem(Item item);
    void SetCurrentItem(Item item);
    void SetCurrentItemToSelectItem() { SetCurrentItem(mSelectItem); }
    // The same, once there is a current item.
    void SetSelectItemToCurrentItem() { SetCurrentItem(mCurrentItem ? mSelectItem : mCurrentItem); }
    bool IsChosenWithSelectItem() const { return mCurrentItem == mSelectItem; }

    // The kept index; 0 when there is none.
    int IndexOfLast() const;
    void SetIndexOfLast(int index);
    // Brings the kept item back to the centre, a frame later.
    void LoadCurrentItem();

    bool IsHorizontal() const { return scrollRect && scrollRect->horizontal; }
    bool IsVertical() const { return scrollRect && scrollRect->vertical; }
    // Where it is in the local space of this component's object.
    engine::Vec3 GetRelativePos(const engine::Transform& t) const;
    // Moves the content only along the axes that scroll.
    void SetContentPos(engine::Vec3 worldPos);

    bool IsSticking() const { return isSticking; }
    bool isRebounding() const { return curScrollPos != glm::clamp(curScrollPos, 0.0f, 1.0f); }
    engine::Vec3 centerWorldPos() const;
    engine::SceneObject& parentContent() const;

    void Describe(engine::FieldList& fields) override;
    void OnEnable() override;
    void OnStart() override;
    void OnDisable() override;

private:
    int IndexOf(Item item) const;
    void StickToIndex(int index);
    void Adopt(SnapScrollItem& item);
    // 1 for each axis that scrolls.
    engine::Vec3 Axes() const { return {IsHorizontal(), IsVertical(), 0}; }
    engine::Vec3 WayToCentre() const { return (centerWorldPos() - mSelectItem->worldPos()) * Axes(); }
    void OnScroll(engine::Vec2 position);
    void StickToSelectItem();
    engine::Routine StickToPos();
    // To what that member holds by then.
    engine::Routine StickNextFrame(Item SnapScrollCtrl::* item);

    std::vector<Item> items;
    Item mSelectItem;
    Item mCurrentItem;
    engine::Vec2 curScrollPos;
    engine::Vec2 preScrollPos;
    bool isSticking = false;
};

// Tells a carousel when a drag on its scroll rect ends.
class SnapScroll : public engine::Component, public engine::UiHandler {
public:
    engine::Ref<SnapScrollCtrl> ctrl;

    bool Handles(engine::UiEvent event) const override { return event == engine::UiEvent::EndDrag; }
    void OnUiEvent(engine::UiEvent, const engine::UiEventData&) override;
};

} // namespace SnapTool
