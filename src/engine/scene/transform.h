// Where a scene object is: position, rotation and scale relative to its parent. A RectTransform adds a rectangle that
// is anchored in its parent's rectangle. World values are worked out on demand and kept until something above changes.
#pragma once

#include "engine/core/geometry.h"
#include "engine/scene/component.h"

namespace engine {

class RectTransform;

class Transform : public Component {
public:
    virtual Vec3 LocalPosition() const { return position_; }
    virtual void SetLocalPosition(Vec3 position);
    Quat LocalRotation() const { return rotation_; }
    void SetLocalRotation(Quat rotation);
    Vec3 LocalEulerAngles() const { return ToEuler(rotation_); }
    void SetLocalEulerAngles(Vec3 degrees) { SetLocalRotation(FromEuler(degrees)); }
    Vec3 LocalScale() const { return scale_; }
    void SetLocalScale(Vec3 scale);

    Vec3 Position() const;
    void SetPosition(Vec3 position);
    Quat Rotation() const;
    void SetRotation(Quat rotation);
    Vec3 EulerAngles() const { return ToEuler(Rotation()); }
    void SetEulerAngles(Vec3 degrees) { SetRotation(FromEuler(degrees)); }
    // The product of the scales from the root down.
    Vec3 WorldScale() const;

    Vec3 Up() const;
    Vec3 Right() const;
    // Turns about z only; the direction's z is ignored.
    void SetUp(Vec3 direction);

    const Mat4& LocalToWorld() const;
    Vec3 TransformPoint(Vec3 local) const;
    // An axis that is scaled to nothing gives 0.
    Vec3 InverseTransformPoint(Vec3 world) const;

    // Differs from its last reading whenever the world placement or the rectangle may have changed since.
    uint32_t Version() const;

    // Null for a root.
    Transform* Parent() const;
    // Null for a plain transform.
    virtual RectTransform* AsRect() { return nullptr; }

    void Describe(FieldList& fields) override;

protected:
    friend class SceneObject;

    // Forgets the world values here and below.
    void Invalidate();
    virtual void Recompute() const;
    void EnsureFresh() const;

    Vec3 position_;

private:
    Quat rotation_{1, 0, 0, 0};
    Vec3 scale_{1};
    mutable Mat4 localToWorld_{1};
    mutable uint32_t version_ = 0;
    mutable bool stale_ = true;
};

class RectTransform : public Transform {
public:
    // Anchors are fractions of the parent's rectangle, from its bottom left; the pivot is a fraction of the own one.
    Vec2 AnchorMin() const { return anchorMin_; }
    Vec2 AnchorMax() const { return anchorMax_; }
    void SetAnchors(Vec2 min, Vec2 max);
    Vec2 Pivot() const { return pivot_; }
    void SetPivot(Vec2 pivot);

    // The pivot's distance from its place between the anchors.
    Vec2 AnchoredPosition() const { return position_; }
    void SetAnchoredPosition(Vec2 position);
    // By how much the rectangle is larger than the space between its anchors.
    Vec2 SizeDelta() const { return sizeDelta_; }
    void SetSizeDelta(Vec2 sizeDelta);

    Vec2 Size() const;
    // Keeps the anchors.
    void SetSize(Vec2 size);

    // The distances of the bottom left and top right corners from their anchors.
    Vec2 OffsetMin() const { return AnchoredPosition() - sizeDelta_ * pivot_; }
    Vec2 OffsetMax() const { return OffsetMin() + sizeDelta_; }
    void SetOffsets(Vec2 min, Vec2 max);

    // In its own space, where the pivot is the origin.
    Rect GetRect() const;
    // Bottom left, top left, top right, bottom right.
    std::array<Vec3, 4> WorldCorners() const;
    // The upright box around the corners.
    Rect WorldBounds() const;

    Vec3 LocalPosition() const override;
    void SetLocalPosition(Vec3 position) override;
    RectTransform* AsRect() override { return this; }
    void Describe(FieldList& fields) override;

private:
    void Recompute() const override;
    void Change(Vec2& member, Vec2 value);
    // Empty under a plain transform.
    Rect ParentRect() const;
    Vec2 AnchorPoint() const;

    Vec2 anchorMin_{0.5f};
    Vec2 anchorMax_{0.5f};
    Vec2 pivot_{0.5f};
    Vec2 sizeDelta_{100};
    mutable Vec2 size_;
};

} // namespace engine
