// Drives the scroll rect of its object along one axis: it prepares the content, scrolls to an offset with a tween, and
// reports each frame in which the content moved and the one in which it came to rest.
#pragma once

#include "engine/ui/controls/scroll_rect.h"
#include "framework/dormant/tween/tweener.h"

namespace Hollowmere::Nivo {

ENGINE_ENUM(Orientation, int32_t, Vertical, Horizontal);

class BaseScrollView : public engine::Component, public engine::UiHandler {
public:
    using Node = engine::Ref<engine::SceneObject>;
    using Vec2 = engine::Vec2;
    using ContentScrollingEvent = engine::Event<BaseScrollView&, Vec2 /*previous position*/>;
    using ContentScrollEndEvent = engine::Event<BaseScrollView&>;

    ContentScrollingEvent OnContentScrollingEvent;
    ContentScrollEndEvent OnContentScrollEndEvent;

    engine::Ref<engine::ScrollRect> ScrollRect() const { return Owner().GetComponent<engine::ScrollRect>(); }
    engine::Ref<engine::RectTransform> ContentRT() const;
    engine::RectTransform& RT() const { return RectOf(*this); }

    Orientation GetOrientation() const { return m_Orientation; }
    void SetOrientation(Orientation orientation);

    // The content's anchored position along the axis, which falls as a horizontal view goes on and rises in a vertical.
    float Offset() const { return ContentRT()->AnchoredPosition()[Axis()]; }
    // Its lower and upper limit.
    Vec2 ScrollRange() const;
    bool IsBegin() const { return Offset() * Onward() <= 0; }
    bool IsEnd() const { return Offset() * Onward() >= Overhang(); }

    // Clamped to the range, and at once without a duration.
    void ScrollTo(float offset, float duration);
    void StopScrolling();

    // The content's children. An index that none has gives none.
    void AppendChild(engine::SceneObject& child) { InsertChild(child, std::numeric_limits<int>::max()); }
    virtual void InsertChild(engine::SceneObject& child, int idx);
    // Gives the child detached and inactive, or none when it is destroyed.
    Node RemoveChild(int idx, bool autoDestroy);
    Node PopbackChild(bool autoDestroy) { return RemoveChild(ChildCount() - 1, autoDestroy); }
    Node GetChild(int idx) const;
    Node GetFrontChild() const { return GetChild(0); }
    Node GetLastChild() const { return GetChild(ChildCount() - 1); }

    // Applies the layout values. It runs on enabling and on a change of orientation.
    virtual void ResetComponent();

    void Describe(engine::FieldList& fields) override { fields("Orientation", m_Orientation); }
    void OnEnable() override;
    void OnFrame() override;
    void OnDisable() override { m_IsDragging = false; }
    void OnDestroy() override { StopScrolling(); }
    bool Handles(engine::UiEvent event) const override;
    void OnUiEvent(engine::UiEvent event, const engine::UiEventData&) override;

protected:
    // The index of x or y.
    int Axis() const { return m_Orientation == Orientation::Horizontal ? 0 : 1; }
    // The sign of an offset that lies further on.
    float Onward() const { return Axis() == 0 ? -1 : 1; }
    // Anchors the content at its start, stretched across the axis, and makes the viewport fill the view.
    void PrepareContent();

    virtual void OnScrollToUpdate(float percent);
    virtual void OnScrollToComplete();
    virtual void ExtraSet() {}
    virtual void DidContentScrolling(Vec2 /*previous*/) {}
    virtual void DidContentScrollEnd() {}

    bool m_ManualScrolling = false;
    bool m_IsDragging = false;

private:
    float Overhang() const { return (ContentRT()->Size() - RT().Size())[Axis()]; }
    int ChildCount() const { return ContentRT() ? ContentRT()->Owner().ChildCount() : 0; }

    Orientation m_Orientation = Orientation::Vertical;
    std::shared_ptr<Tweener> m_ScrollTweener;
    Vec2 m_ContentPos;
    Vec2 m_ScrollFrom;
    Vec2 m_ScrollTo;
    bool m_IsContentScrolling = false;
    engine::ListenerId valueListener_ = 0;
};

} // namespace Hollowmere::Nivo
