// The SnapTools helpers that are not about the scene tree: odds, numbers, texts, materials, cameras and a text cipher.
#pragma once

#include "engine/audio/audio_source.h"
#include "engine/render/camera.h"
#include "engine/render/material.h"
#include "engine/scene/scene.h"
#include "framework/foundation/vocabulary.h"

namespace DiroDA::SnapTools {

// From a generator of its own, so the game's draws are not disturbed.
int GenerateSeed();
// `odds` is a percentage.
bool OddsByFloat(float odds);
// Picks a position by weight; 0 when no weight wins.
int Odds(const std::vector<float>& weights);
int Odds(const std::vector<int>& weights);
// Below `max`. With `roll` no number comes twice until all have come.
int GetRandomNum(int max, bool roll);
// Fills the list with `count` random positive numbers that add up to `sum`; empties it when there are none.
void SubsectionInt(std::vector<int>& list, int sum, int count);

// Halves go to the even digit; a negative number of decimals changes nothing.
float RoundToDecimal(float value, int decimals);
std::int64_t Fibonacci(int n);
std::int64_t FibonacciSum(int n);

// Reads "(1, 2.5, 3)"; throws for anything else.
Vec3 StringToVector3(std::string_view text);
// "01:02:03", with the days and a full stop in front when there are any.
std::string ConvertTimeToString(float seconds);
// "Type/Method", or "<null>".
std::string GetFuncName(const Arg& object, std::string_view method = {});
// Throws for an unknown name.
template <engine::NamedEnum T>
T StringToEnum(std::string_view name) {
    return Require(engine::ParseEnum<T>(name));
}
template <class T>
void AddRange(std::vector<T>& list, std::vector<T> more) {
    std::ranges::move(more, std::back_inserter(list));
}

template <class T>
std::vector<Ref<T>> FindActive() {
    std::vector<Ref<T>> found;
    for (const SceneObject* root : engine::Scene::Roots()) {
        if (root->IsActive()) {
            AddRange(found, root->GetComponentsInChildren<T>());
        }
    }
    return found;
}

void AddMaterial(Ref<engine::Renderer> renderer, std::shared_ptr<engine::Material> material);
void RemoveLastMaterial(Ref<engine::Renderer> renderer, bool keepOne);
void SetAudioTo3D(Ref<engine::AudioSource> audio);

// The point that `to` shows where `from` shows `position`: on the plane z = 0, or as far from the camera as before.
Vec3 ConvertPosByCam(Vec3 position, Ref<engine::Camera> from, Ref<engine::Camera> to);
Vec3 ConvertPosByCamKeepDis(Vec3 position, Ref<engine::Camera> from, Ref<engine::Camera> to);
// Writes that part of the picture, seen through the camera, as a PNG file in the data folder. Between frames only.
void Capture(Ref<engine::Camera> camera, engine::Rect rect, const std::string& fileName);

// DES with the key's first 8 bytes, as Base64. A failure is logged and gives nothing. These need OpenSSL.
std::optional<std::string> Encrypt(std::string_view text, std::string_view key);
std::optional<std::string> Decrypt(std::string_view text, std::string_view key);

} // namespace DiroDA::SnapTools
