/*
 * Moves a scroll rect's content so that one of its items sits on a centre point. Slow scrolling,
 * drag ends, clicks and index steps lead to SetAndStickItem, which selects the item and then jumps
 * or starts the StickToPos routine. While that routine runs, isSticking turns away further
 * requests and keeps its own scroll changes from starting another. The current item is separate
 * from the selected one and changes through SetCurrentItem or when a recorded index is loaded.
 * LoadItems or CreateItems must fill the list before a nearest item can be found.
 */
#include "ui/dormant/scroll/snap_scroll.h"

#include "engine/core/numbers.h"
#include "engine/device/store/key_value_store.h"

namespace SnapTool {

using namespace engine;

void SnapScrollItem::OnUiEvent(UiEvent, const UiEventData&) {
    if (const DelOnClick click = eventOnClick)
        click(*this);
}

void SnapScroll::OnUiEvent(UiEvent, const UiEventData&) {
    if (ctrl)
        ctrl->StickWithDragEnd();
}

void SnapScrollCtrl::Describe(FieldList& fields) {
    fields("scrollRect", scrollRect)("item01", item01)("transCenter", transCenter)("loadOnStart", loadOnStart);
    fields("recordCurrentItem", recordCurrentItem)("isStickCurrentOnEnable", isStickCurrentOnEnable);
    fields("recordKey", recordKey)("stickAnimCurve", stickAnimCurve)("minMoveDelta", minMoveDelta);
    fields("minStickSpeed", minStickSpeed)("minStickDistance", minStickDistance);
    fields("stickOnEndDragSpeed", stickOnEndDragSpeed)("isCenterScaleEffect", isCenterScaleEffect);
    fields("itemEffectSize", itemEffectSize)("scaleRange", scaleRange);
}

void SnapScrollCtrl::OnEnable() {
    if (isStickCurrentOnEnable)
        LoadCurrentItem();
    // Hiding may have cut a drag or a glide short.
    StartRoutine(*this, StickNextFrame(&SnapScrollCtrl::mSelectItem));
}

void SnapScrollCtrl::OnStart() {
    if (!scrollRect) {
        SetEnabled(false);
        Log::Error("scrollRect is null!");
        return;
    }
    scrollRect->Owner().AddComponent<SnapScroll>()->ctrl = this;
    scrollRect->onValueChanged.Add([self = Ref(*this)](Vec2 position) {
        if (self && self->IsEnabled())
            self->OnScroll(position);
    });
    if (loadOnStart)
        LoadItems();
}

void SnapScrollCtrl::OnDisable() {
    StopAllRoutines(*this);
    // A stopped StickToPos never reaches its own reset. If the flag stayed up, SetAndStickItem
    // would ignore every later request.
    isSticking = false;
}

SceneObject& SnapScrollCtrl::parentContent() const {
    if (scrollRect)
        return scrollRect->content->Owner();
    Log::Error("scroll is null");
    return Owner();
}

Vec3 SnapScrollCtrl::centerWorldPos() const {
    if (transCenter)
        return transCenter->Position();
    return scrollRect ? scrollRect->GetTransform().Position() : Vec3();
}

Vec3 SnapScrollCtrl::GetRelativePos(const Transform& t) const {
    return GetTransform().InverseTransformPoint(t.Position());
}

void SnapScrollCtrl::SetContentPos(Vec3 worldPos) {
    Transform& content = *scrollRect->content;
    const Vec3 old = content.LocalPosition();
    content.SetPosition(worldPos);
    // The axes serve as mix factors: 1 takes the new local coordinate, 0 keeps the old. In a
    // horizontal carousel a move from (0, 5, 0) to (40, 9, 0) ends at (40, 5, 0).
    content.SetLocalPosition(glm::mix(old, content.LocalPosition(), Axes()));
}

void SnapScrollCtrl::Adopt(SnapScrollItem& item) {
    item.LoginButtonEvent([self = Ref(*this)](SnapScrollItem& clicked) { self->SetAndStickItem(clicked); });
    items.emplace_back(item);
}

const std::vector<SnapScrollCtrl::Item>& SnapScrollCtrl::LoadItems() {
    for (const auto child : parentContent().ChildRefs())
        Adopt(*child->GetOrAddComponent<SnapScrollItem>());
    LoadCurrentItem();
    return items;
}

const std::vector<SnapScrollCtrl::Item>& SnapScrollCtrl::CreateItems(int count) {
    if (count < 1 || !item01) {
        Log::Error("Template is null!");
        return items;
    }
    Adopt(*item01);
    // The prototype counts as the first item, so a count of 3 makes two copies.
    while (--count > 0)
        Adopt(*SceneObject::Instantiate(item01->Owner(), item01->Owner().Parent())->GetComponent<SnapScrollItem>());
    LoadCurrentItem();
    return items;
}

// An item that is not listed gives -1, which StickToIndex ignores. With nothing selected,
// BtnNextItem therefore goes to index 0 and BtnPrevItem does nothing.
int SnapScrollCtrl::IndexOf(Item item) const {
    const auto found = std::ranges::find(items, item);
    return found != items.end() ? static_cast<int>(found - items.begin()) : -1;
}

void SnapScrollCtrl::SetCurShowItem(Item item) {
    if (item == mSelectItem)
        return;
    // The member changes before the callbacks run, so they already see the new selection. A null
    // item only deselects the old one and raises no event.
    if (const Item old = std::exchange(mSelectItem, item))
        old->SetToUnselect();
    if (item) {
        item->SetToSelect();
        onSelectItemChange.Invoke(*item);
    }
}

void SnapScrollCtrl::SetCurrentItem(Item item) {
    if (item == mCurrentItem)
        return;
    if (const Item old = std::exchange(mCurrentItem, item))
        old->SetToNonCurrent();
    // Clearing the current item records -1, which LoadCurrentItem later skips.
    if (recordCurrentItem)
        SetIndexOfLast(IndexOf(item));
    if (item) {
        item->SetToCurrent();
        onCurrentItemChange.Invoke(*item);
    }
}

int SnapScrollCtrl::IndexOfLast() const {
    return KeyValueStore::GetInt(recordKey);
}

void SnapScrollCtrl::SetIndexOfLast(int index) {
    KeyValueStore::SetInt(recordKey, index);
}

void SnapScrollCtrl::LoadCurrentItem() {
    const int index = recordCurrentItem ? IndexOfLast() : -1;
    if (index < 0 || index >= std::ssize(items))
        return;
    // Set directly, so restoring calls neither SetToCurrent nor onCurrentItemChange. The selection
    // that follows a frame later does notify its listeners.
    mCurrentItem = items[index];
    StartRoutine(*this, StickNextFrame(&SnapScrollCtrl::mCurrentItem));
}

Routine SnapScrollCtrl::StickNextFrame(Item SnapScrollCtrl::* item) {
    co_yield NextFrame();
    StickToIndex(IndexOf(this->*item));
}

void SnapScrollCtrl::OnScroll(Vec2 position) {
    if (isCenterScaleEffect) {
        for (const Item item : items) {
            const float distance = glm::length((item->worldPos() - centerWorldPos()) * Axes());
            // With the default values an item on the centre has scale 1.4, one 100 units away 1.2,
            // and one 200 or more away 1.
            item->SetScale(std::lerp(itemEffectSize, 1.0f, Clamp01(distance / scaleRange)));
        }
    }
    // Stored before the early return because isRebounding needs it during drags and glides too.
    // The previous position is left alone then, so the first change afterwards is measured from
    // before them.
    curScrollPos = position;
    if (isSticking || scrollRect->IsDragging())
        return;
    const float moveDelta = glm::distance(preScrollPos, position);
    preScrollPos = position;
    if (moveDelta < minMoveDelta)
        Stick();
}

void SnapScrollCtrl::StickWithDragEnd() {
    if (glm::length(scrollRect->velocity) < stickOnEndDragSpeed)
        Stick();
}

void SnapScrollCtrl::Stick() {
    constexpr float Reach = 1000;
    const auto distance = [this](Item item) { return glm::distance(item->worldPos(), centerWorldPos()); };
    const auto nearest = std::ranges::min_element(items, {}, distance);
    if (nearest != items.end() && distance(*nearest) < Reach)
        SetAndStickItem(**nearest);
}

void SnapScrollCtrl::StickToIndex(int index) {
    if (index >= 0 && index < std::ssize(items))
        SetAndStickItem(*items[index]);
}

void SnapScrollCtrl::SetAndStickItem(SnapScrollItem& item) {
    if (isSticking)
        return;
    SetCurShowItem(item);
    StickToSelectItem();
}

void SnapScrollCtrl::StickToSelectItem() {
    const float distance = glm::length(WayToCentre());
    if (distance < minStickSpeed) {
        SetContentPos(scrollRect->content->Position() + WayToCentre());
        // With the default limits, a distance of 0.5 glides normally but is left alone during a
        // rebound, while a distance of 3 glides in both cases.
        scrollRect->StopMovement();
    } else if (!isRebounding() || distance >= minStickDistance) {
        StartRoutine(*this, StickToPos());
    }
}

Routine SnapScrollCtrl::StickToPos() {
    scrollRect->StopMovement();
    isSticking = true;
    co_yield EndOfFrame();
    const Vec3 from = scrollRect->content->Position();
    const Vec3 to = from + WayToCentre();
    for (float time = 0; time < stickAnimCurve.End();) {
        time += Time::UnscaledDelta();
        SetContentPos(glm::mix(from, to, Clamp01(stickAnimCurve.At(time))));
        co_yield EndOfFrame();
    }
    // Lands exactly on the target even if the curve does not end at 1. The flag stays up for one
    // more frame end, so a scroll change reported before then does not start another stick.
    SetContentPos(to);
    scrollRect->StopMovement();
    co_yield EndOfFrame();
    isSticking = false;
}

} // namespace SnapTool
