/*
 * Builds the placement that takes world points to picture pixels, and undoes it for the way back.
 * Enabled cameras enter a shared list, which Main searches.
 */
#include "engine/render/camera.h"

#include "engine/render/draw_list.h"
#include "engine/render/live_list.h"
#include "engine/scene/transform.h"

namespace engine {

Ref<Camera> Camera::Main() {
    Camera* main = nullptr;
    // Among equal depths the camera later in the list wins.
    for (Camera* camera : LiveList<Camera>())
        if (!camera->forUi && (!main || camera->depth >= main->depth))
            main = camera;
    return main;
}

Affine Camera::WorldToPicture() const {
    if (forUi)
        return {};
    const Vec2 centre = Vec2(PictureWidth, PictureHeight) * 0.5f;
    const Vec2 eye = Vec2(GetTransform().Position()) + viewOffset;
    // Read from the right: the eye goes to the origin, then the world is turned against the
    // camera, scaled and centred. A size of 6.4 gives 640 / 6.4 = 100 pixels a unit.
    return Affine::Place(centre, -GetTransform().EulerAngles().z, Vec2(centre.y / orthographicSize)) *
           Affine::Move(-eye);
}

Vec3 Camera::ScreenToWorldPoint(Vec2 screen) const {
    return {WorldToPicture().Undo(screen).value_or(Vec2(0)), 0};
}

void Camera::Describe(FieldList& fields) {
    fields("orthographicSize", orthographicSize)("depth", depth)("forUi", forUi);
}

void Camera::OnEnable() {
    LiveList<Camera>().push_back(this);
}
void Camera::OnDisable() {
    std::erase(LiveList<Camera>(), this);
}

} // namespace engine
