#include "ui/dormant/scroll/base_scroll_view.h"

#include "engine/ui/layout.h"

namespace Hollowmere::Nivo {

using namespace engine;

namespace {

template <class Wanted, class Other>
void UseLayout(SceneObject& content, Alignment alignment) {
    if (const auto other = content.GetComponent<Other>())
        other->DestroyNow();
    const auto group = content.GetOrAddComponent<Wanted>();
    group->SetEnabled(true);
    group->childAlignment = alignment;
}

} // namespace

Ref<RectTransform> BaseScrollView::ContentRT() const {
    return ScrollRect() ? ScrollRect()->content : nullptr;
}

void BaseScrollView::SetOrientation(Orientation orientation) {
    if (std::exchange(m_Orientation, orientation) != orientation)
        ResetComponent();
}

Vec2 BaseScrollView::ScrollRange() const {
    const float end = std::max(Overhang(), 0.0f) * Onward();
    return {std::min(end, 0.0f), std::max(end, 0.0f)};
}

void BaseScrollView::ScrollTo(float offset, float duration) {
    if (!ScrollRect())
        return;
    StopScrolling();
    m_ManualScrolling = true;
    m_ScrollFrom = ContentRT()->AnchoredPosition();
    m_ScrollTo = {};
    m_ScrollTo[Axis()] = std::clamp(offset, ScrollRange().x, ScrollRange().y);
    if (duration <= 0) {
        ContentRT()->SetAnchoredPosition(m_ScrollTo);
        OnScrollToComplete();
        return;
    }
    // The tween is stopped when this component goes.
    m_ScrollTweener = Tweener::Create(
        duration, nullptr, [this](float percent) { OnScrollToUpdate(percent); }, [this] { OnScrollToComplete(); });
    Require(m_ScrollTweener).SetEase(Tweener::Ease::EaseInOutQuad)->Play();
}

void BaseScrollView::StopScrolling() {
    m_ManualScrolling = false;
    if (const auto tweener = std::exchange(m_ScrollTweener, nullptr))
        tweener->Stop();
    if (ScrollRect())
        ScrollRect()->StopMovement();
}

void BaseScrollView::OnScrollToUpdate(float percent) {
    ContentRT()->SetAnchoredPosition(glm::mix(m_ScrollFrom, m_ScrollTo, Clamp01(percent)));
}

void BaseScrollView::OnScrollToComplete() {
    m_ManualScrolling = false;
    m_ScrollTweener = nullptr;
}

void BaseScrollView::InsertChild(SceneObject& child, int idx) {
    if (!ContentRT())
        return;
    child.SetParent(ContentRT()->Owner(), Keep::LocalPlacement);
    child.SetSiblingIndex(idx);
}

BaseScrollView::Node BaseScrollView::RemoveChild(int idx, bool autoDestroy) {
    const Node child = GetChild(idx);
    if (!child)
        return {};
    child->SetActive(false);
    child->SetParent({});
    if (autoDestroy)
        child->Destroy();
    return autoDestroy ? nullptr : child;
}

BaseScrollView::Node BaseScrollView::GetChild(int idx) const {
    return idx >= 0 && idx < ChildCount() ? ContentRT()->Owner().Child(idx) : nullptr;
}

void BaseScrollView::PrepareContent() {
    const bool horizontal = Axis() == 0;
    engine::ScrollRect& scroll = *ScrollRect();
    scroll.horizontal = horizontal;
    scroll.vertical = !horizontal;
    if (scroll.viewport) {
        scroll.viewport->SetAnchors({0, 0}, {1, 1});
        scroll.viewport->SetOffsets({}, {});
    }
    RectTransform& content = *ContentRT();
    Vec2 sizeDelta;
    sizeDelta[Axis()] = content.Size()[Axis()];
    content.SetAnchors(horizontal ? Vec2(0, 0) : Vec2(0, 1), horizontal ? Vec2(0, 1) : Vec2(1, 1));
    content.SetPivot(horizontal ? Vec2(0, 0.5f) : Vec2(0.5f, 1));
    content.SetSizeDelta(sizeDelta);
    content.SetAnchoredPosition({});
}

void BaseScrollView::ResetComponent() {
    PrepareContent();
    SceneObject& content = ContentRT()->Owner();
    const auto fitter = content.GetOrAddComponent<ContentSizeFitter>();
    fitter->fitWidth = Axis() == 0;
    fitter->fitHeight = Axis() == 1;
    if (Axis() == 0)
        UseLayout<HorizontalLayoutGroup, VerticalLayoutGroup>(content, Alignment::MiddleLeft);
    else
        UseLayout<VerticalLayoutGroup, HorizontalLayoutGroup>(content, Alignment::UpperCenter);
    ExtraSet();
}

void BaseScrollView::OnEnable() {
    ResetComponent();
    m_ContentPos = ContentRT()->AnchoredPosition();
    ScrollRect()->onValueChanged.Remove(valueListener_);
    valueListener_ =
        ScrollRect()->onValueChanged.Add([](Vec2 value) { Log::Info("OnValueChanged:{0},{1}", value.x, value.y); });
}

void BaseScrollView::OnFrame() {
    constexpr float Still = 1e-5f;
    RectTransform& content = *ContentRT();
    const bool moved = glm::distance(content.AnchoredPosition(), m_ContentPos) >= Still;
    const bool wasMoving = std::exchange(m_IsContentScrolling, moved);
    if (moved) {
        DidContentScrolling(m_ContentPos);
        OnContentScrollingEvent.Invoke(*this, m_ContentPos);
        Log::Info("DidContentScrolling.Velocity:({0:F1}, {1:F1})", ScrollRect()->velocity.x, ScrollRect()->velocity.y);
    } else if (wasMoving && !m_IsDragging) {
        content.SetAnchoredPosition(glm::roundEven(content.AnchoredPosition()));
        DidContentScrollEnd();
        OnContentScrollEndEvent.Invoke(*this);
    }
    m_ContentPos = content.AnchoredPosition();
}

bool BaseScrollView::Handles(UiEvent event) const {
    return event == UiEvent::PointerDown || event == UiEvent::BeginDrag || event == UiEvent::EndDrag;
}

// A drag that began on a cell has not been seen as a press, so it stops the scroll too.
void BaseScrollView::OnUiEvent(UiEvent event, const UiEventData&) {
    m_IsDragging = event == UiEvent::BeginDrag;
    if (event != UiEvent::EndDrag)
        StopScrolling();
}

} // namespace Hollowmere::Nivo
