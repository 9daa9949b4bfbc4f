/*
 * Edits a renderer's materials, sets a sound's spatial range, maps points between cameras and
 * saves part of the screen. The two conversions go through screen coordinates, and the second
 * corrects the depth of the first one's result. Capture changes the camera's depth for the length
 * of one picture.
 */
#include "framework/dormant/snap_tools/snap_rendering.h"

#include "engine/device/device.h"
#include "engine/render/picture.h"

namespace DiroDA::SnapTools {

using engine::Camera;

void AddMaterial(Ref<engine::Renderer> renderer, std::shared_ptr<engine::Material> material) {
    if (renderer && material)
        renderer->materials.push_back(std::move(material));
    else
        Log::Error("mat or ren is null -----  ");
}

// With `keepOne` a single material stays. An empty list is left alone either way.
void RemoveLastMaterial(Ref<engine::Renderer> renderer, bool keepOne) {
    if (renderer->materials.size() > (keepOne ? 1 : 0))
        renderer->materials.pop_back();
}

void SetAudioTo3D(Ref<engine::AudioSource> audio) {
    audio->spatialBlend = 1;
    audio->minDistance = 0.5f;
    audio->maxDistance = 10;
}

Vec3 ConvertPosByCam(Vec3 position, Ref<Camera> from, Ref<Camera> to) {
    return to->ScreenToWorldPoint(from->WorldToScreenPoint(position));
}

Vec3 ConvertPosByCamKeepDis(Vec3 position, Ref<Camera> from, Ref<Camera> to) {
    // The distance is measured along z alone. A point at z = 5 seen from z = -10 is 15 away, so a
    // target camera at z = -20 puts it at z = -5.
    const float distance = position.z - from->GetTransform().Position().z;
    return {Vec2(ConvertPosByCam(position, from, to)), to->GetTransform().Position().z + distance};
}

void Capture(Ref<Camera> camera, engine::Rect rect, const std::string& fileName) {
    // The enabled camera with the highest depth is the one that shows the world.
    const float depth = std::exchange(camera->depth, std::numeric_limits<float>::max());
    const engine::Bitmap picture = engine::CaptureScene();
    camera->depth = depth;

    const Vec2 size(picture.width, picture.height);
    // Cuts the area to the picture: 80 to 130 on a width of 100 leaves 20 pixels. The upper corner
    // is held at or above the lower one, so the size cannot be negative.
    const glm::ivec2 min = glm::clamp(rect.min, Vec2(0), size);
    const glm::ivec2 max = glm::clamp(rect.max, Vec2(min), size);
    // The area counts y from the bottom, the bitmap from the top. With a height of 100, an upper
    // edge at 30 starts at row 70.
    picture.Cropped(min.x, picture.height - max.y, max.x - min.x, max.y - min.y)
        .SavePng(engine::Device::PersistentDataPath() / fileName);
}

} // namespace DiroDA::SnapTools
