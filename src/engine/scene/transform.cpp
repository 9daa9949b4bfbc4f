/*
 * Keeps local placement and derives the world matrix from it only when asked. A setter that really
 * changes a value marks the transform and its descendants stale. LocalToWorld, Size and Version
 * then pass through EnsureFresh, which recomputes from the parent's matrix and counts the version
 * up. RectTransform overrides Recompute and LocalPosition, so its parent's rectangle feeds into
 * the same matrix.
 */
#include "engine/scene/transform.h"

#include "engine/scene/scene_object.h"

namespace engine {

// Rotations are cloned as they are; templates give them as angles on the node.
template <>
struct FieldTraits<Quat> {
    static void Read(Quat& field, const Value& value, const ReadContext&) { field = FromEuler(FromValue<Vec3>(value)); }
};

void Transform::SetLocalPosition(Vec3 position) {
    if (std::exchange(position_, position) != position)
        Invalidate();
}

void Transform::SetLocalRotation(Quat rotation) {
    if (std::exchange(rotation_, rotation) != rotation)
        Invalidate();
}

void Transform::SetLocalScale(Vec3 scale) {
    if (std::exchange(scale_, scale) != scale)
        Invalidate();
}

Vec3 Transform::Position() const {
    return LocalToWorld()[3];
}

void Transform::SetPosition(Vec3 position) {
    const Transform* parent = Parent();
    // This call is virtual: a RectTransform also takes off its anchor point.
    SetLocalPosition(parent ? parent->InverseTransformPoint(position) : position);
}

Quat Transform::Rotation() const {
    const Transform* parent = Parent();
    return parent ? parent->Rotation() * rotation_ : rotation_;
}

void Transform::SetRotation(Quat rotation) {
    const Transform* parent = Parent();
    // Normalizing keeps rounding errors from building up in the stored rotation.
    SetLocalRotation(parent ? glm::normalize(glm::inverse(parent->Rotation()) * rotation) : rotation);
}

Vec3 Transform::WorldScale() const {
    const Transform* parent = Parent();
    // Multiplied axis by axis, whatever rotations lie between.
    return parent ? parent->WorldScale() * scale_ : scale_;
}

Vec3 Transform::Up() const {
    return Rotation() * Vec3(0, 1, 0);
}

Vec3 Transform::Right() const {
    return Rotation() * Vec3(1, 0, 0);
}

void Transform::SetUp(Vec3 direction) {
    SetRotation(TurnUpTowards(direction));
}

const Mat4& Transform::LocalToWorld() const {
    EnsureFresh();
    return localToWorld_;
}

Vec3 Transform::TransformPoint(Vec3 local) const {
    return LocalToWorld() * Vec4(local, 1);
}

// Undoes one level at a time from the root down: position, then rotation, then scale. Under a root
// at x = 10 with scale 2, world 16 becomes (16 - 10) / 2 = 3. Inverting the matrix instead would
// fail for a scale of 0.
Vec3 Transform::InverseTransformPoint(Vec3 world) const {
    const Transform* parent = Parent();
    const Vec3 inParent = parent ? parent->InverseTransformPoint(world) : world;
    Vec3 local = glm::inverse(rotation_) * (inParent - LocalPosition());
    for (int axis = 0; axis < 3; ++axis)
        local[axis] = scale_[axis] != 0 ? local[axis] / scale_[axis] : 0;
    return local;
}

uint32_t Transform::Version() const {
    // Without this a pending change would go unnoticed. Several changes between two readings may
    // count as one.
    EnsureFresh();
    return version_;
}

Transform* Transform::Parent() const {
    const SceneObject* parent = Owner().parent_;
    return parent ? &parent->GetTransform() : nullptr;
}

void Transform::Describe(FieldList& fields) {
    fields("position", position_)("rotation", rotation_)("scale", scale_);
}

// Everything below a stale transform is stale too, so the walk can stop at one.
void Transform::Invalidate() {
    if (std::exchange(stale_, true))
        return;
    for (SceneObject* child : Owner().Children())
        child->GetTransform().Invalidate();
}

void Transform::EnsureFresh() const {
    if (!stale_)
        return;
    Recompute();
    // Recompute still runs with the flag set, so it must not ask this same transform for its
    // matrix or size, or it would recurse without end. It freshens the parent on the way, which is
    // what lets Invalidate stop early.
    stale_ = false;
    ++version_;
}

void Transform::Recompute() const {
    // Scaling the columns of the rotation applies scale first, then rotation; the fourth column
    // adds the position.
    Mat4 local = glm::mat4_cast(rotation_);
    for (int axis = 0; axis < 3; ++axis)
        local[axis] *= scale_[axis];
    local[3] = Vec4(LocalPosition(), 1);
    const Transform* parent = Parent();
    localToWorld_ = parent ? parent->LocalToWorld() * local : local;
}

void RectTransform::Change(Vec2& member, Vec2 value) {
    if (std::exchange(member, value) != value)
        Invalidate();
}

void RectTransform::SetAnchors(Vec2 min, Vec2 max) {
    Change(anchorMin_, min);
    Change(anchorMax_, max);
}

void RectTransform::SetPivot(Vec2 pivot) {
    Change(pivot_, pivot);
}

void RectTransform::SetAnchoredPosition(Vec2 position) {
    // Names the base version because the override would subtract the anchor point from a value
    // that is already relative to it.
    Transform::SetLocalPosition({position, position_.z});
}

void RectTransform::SetSizeDelta(Vec2 sizeDelta) {
    Change(sizeDelta_, sizeDelta);
}

Vec2 RectTransform::Size() const {
    EnsureFresh();
    return size_;
}

void RectTransform::SetSize(Vec2 size) {
    // Solves the sum in Recompute for the delta: with anchors 0 and 1 in a parent 200 wide, a size
    // of 150 needs -50.
    SetSizeDelta(size - ParentRect().Size() * (anchorMax_ - anchorMin_));
}

void RectTransform::SetOffsets(Vec2 min, Vec2 max) {
    SetSizeDelta(max - min);
    // Needs the new size delta, so it comes second. Offsets 10 and 110 with pivot 0.5 give a delta
    // of 100 and a position of 60.
    SetAnchoredPosition(min + sizeDelta_ * pivot_);
}

Rect RectTransform::GetRect() const {
    const Vec2 size = Size();
    return {-size * pivot_, size * (1.0f - pivot_)};
}

std::array<Vec3, 4> RectTransform::WorldCorners() const {
    const auto [min, max] = GetRect();
    return {TransformPoint({min, 0}), TransformPoint({min.x, max.y, 0}), TransformPoint({max, 0}),
            TransformPoint({max.x, min.y, 0})};
}

Rect RectTransform::WorldBounds() const {
    const auto corners = WorldCorners();
    Rect bounds{corners[0], corners[0]};
    for (const Vec2 corner : corners)
        bounds = {glm::min(bounds.min, corner), glm::max(bounds.max, corner)};
    return bounds;
}

Vec3 RectTransform::LocalPosition() const {
    return position_ + Vec3(AnchorPoint(), 0);
}

void RectTransform::SetLocalPosition(Vec3 position) {
    Transform::SetLocalPosition(position - Vec3(AnchorPoint(), 0));
}

void RectTransform::Describe(FieldList& fields) {
    Transform::Describe(fields);
    fields("anchorMin", anchorMin_)("anchorMax", anchorMax_)("pivot", pivot_)("sizeDelta", sizeDelta_);
}

void RectTransform::Recompute() const {
    size_ = ParentRect().Size() * (anchorMax_ - anchorMin_) + sizeDelta_;
    Transform::Recompute();
}

Rect RectTransform::ParentRect() const {
    Transform* parent = Parent();
    return parent && parent->AsRect() ? parent->AsRect()->GetRect() : Rect();
}

Vec2 RectTransform::AnchorPoint() const {
    const Rect parent = ParentRect();
    // The pivot picks the spot between the anchors: in a parent from -100 to 100, anchors 0 and 1
    // with pivot 0.25 give -50.
    return parent.min + parent.Size() * glm::mix(anchorMin_, anchorMax_, pivot_);
}

} // namespace engine
