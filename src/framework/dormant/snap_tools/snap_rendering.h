// Helpers for a renderer's materials, a sound's place in space, and what cameras show.
#pragma once

#include "engine/dormant/audio_source.h"
#include "engine/dormant/material.h"
#include "engine/render/camera.h"
#include "framework/foundation/vocabulary.h"

namespace DiroDA::SnapTools {

void AddMaterial(Ref<engine::Renderer> renderer, std::shared_ptr<engine::Material> material);
void RemoveLastMaterial(Ref<engine::Renderer> renderer, bool keepOne);
void SetAudioTo3D(Ref<engine::AudioSource> audio);

// The point that `to` shows where `from` shows `position`: on the plane z = 0, or as far from the camera as before.
Vec3 ConvertPosByCam(Vec3 position, Ref<engine::Camera> from, Ref<engine::Camera> to);
Vec3 ConvertPosByCamKeepDis(Vec3 position, Ref<engine::Camera> from, Ref<engine::Camera> to);
// Writes that part of the picture, seen through the camera, as a PNG file in the data folder. Between frames only.
void Capture(Ref<engine::Camera> camera, engine::Rect rect, const std::string& fileName);

} // namespace DiroDA::SnapTools
