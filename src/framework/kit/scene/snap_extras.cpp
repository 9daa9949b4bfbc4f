#include "framework/kit/scene/snap_extras.h"

#include "engine/core/random.h"
#include "engine/core/text.h"
#include "engine/device/device.h"
#include "engine/render/picture.h"
#include "framework/kit/random_sources.h"

#include <charconv>
#include <numbers>
#include <numeric>

namespace DiroDA::SnapTools {
namespace {

using engine::Camera;
using engine::Random;

constexpr int Percent = 100;

float ParseFloat(std::string_view text) {
    text = engine::Trim(text);
    float value = 0;
    const auto [stop, error] = std::from_chars(text.data(), text.data() + text.size(), value);
    if (error != std::errc() || stop != text.data() + text.size()) {
        throw std::invalid_argument("not a number: " + std::string(text));
    }
    return value;
}

} // namespace

int GenerateSeed() {
    constexpr int SeedGeneratorSeed = 1337;
    static Random seedGenerator(SeedGeneratorSeed);
    return seedGenerator.Range(std::numeric_limits<int>::min(), std::numeric_limits<int>::max());
}

bool OddsByFloat(float odds) {
    return odds >= Percent || (odds > 0 && odds * Percent > Random::Shared().Range(0, Percent * Percent));
}

int Odds(const std::vector<float>& weights) {
    const float total = std::accumulate(weights.begin(), weights.end(), 0.0f);
    double draw = Random::Shared().Range(0, SaturatingCast<int>(total * Percent));
    const auto winner = std::ranges::find_if(weights, [&draw](float weight) { return (draw -= weight * Percent) < 0; });
    return winner == weights.end() ? 0 : static_cast<int>(winner - weights.begin());
}

int Odds(const std::vector<int>& weights) {
    return Odds(std::vector<float>(weights.begin(), weights.end()));
}

int GetRandomNum(int max, bool roll) {
    if (!roll || max < 1) {
        return Random::Shared().Range(0, max);
    }
    static std::vector<int> randomNumPool;
    std::erase_if(randomNumPool, [max](int number) { return number >= max; });
    if (randomNumPool.empty()) {
        randomNumPool.resize(max);
        std::iota(randomNumPool.begin(), randomNumPool.end(), 0);
        RandomDefine::SortArray(randomNumPool);
    }
    const int number = randomNumPool.back();
    randomNumPool.pop_back();
    return number;
}

void SubsectionInt(std::vector<int>& list, int sum, int count) {
    list.clear();
    if (count < 1 || sum < count) {
        Log::Warning("cannot split {0} into {1} parts", sum, count);
        Log::Error("ranMax is error");
        return;
    }
    for (int partsLeft = count - 1; partsLeft > 0; --partsLeft) {
        list.push_back(1 + Random::Shared().Range(0, sum - partsLeft));
        sum -= list.back();
    }
    list.push_back(sum);
}

float RoundToDecimal(float value, int decimals) {
    const double scale = std::pow(10.0, decimals);
    return decimals < 0 ? value : static_cast<float>(std::nearbyint(value * scale) / scale);
}

std::int64_t Fibonacci(int n) {
    return RoundToInt<std::int64_t>(std::pow(std::numbers::phi, n) / std::sqrt(5.0));
}

std::int64_t FibonacciSum(int n) {
    return Fibonacci(n + 2) - 1;
}

Vec3 StringToVector3(std::string_view text) {
    const auto numbers = engine::Split(text.substr(1, text.size() - 2), ',');
    return {ParseFloat(numbers.at(0)), ParseFloat(numbers.at(1)), ParseFloat(numbers.at(2))};
}

std::string ConvertTimeToString(float seconds) {
    const auto span = engine::TimeSpan::FromSeconds(std::trunc(std::abs(seconds)));
    return Format("{0}{1}{2:D2}:{3:D2}:{4:D2}", seconds <= -1 ? "-" : "",
                  span.Days() > 0 ? Format("{0}.", span.Days()) : "", span.Hours(), span.Minutes(), span.Seconds());
}

std::string GetFuncName(const Arg& object, std::string_view method) {
    if (!object.HasValue()) {
        return "<null>";
    }
    return method.empty() ? TypeName(object.Type()) : Format("{0}/{1}", TypeName(object.Type()), method);
}

void AddMaterial(Ref<engine::Renderer> renderer, std::shared_ptr<engine::Material> material) {
    if (renderer && material) {
        renderer->materials.push_back(std::move(material));
    } else {
        Log::Error("mat or ren is null -----  ");
    }
}

void RemoveLastMaterial(Ref<engine::Renderer> renderer, bool keepOne) {
    if (renderer->materials.size() > (keepOne ? 1 : 0)) {
        renderer->materials.pop_back();
    }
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
    const float distance = position.z - from->GetTransform().Position().z;
    return {Vec2(ConvertPosByCam(position, from, to)), to->GetTransform().Position().z + distance};
}

void Capture(Ref<Camera> camera, engine::Rect rect, const std::string& fileName) {
    // The enabled camera with the highest depth is the one that shows the world.
    const float depth = std::exchange(camera->depth, std::numeric_limits<float>::max());
    const engine::Bitmap picture = engine::CaptureScene();
    camera->depth = depth;

    const Vec2 size(picture.width, picture.height);
    const glm::ivec2 min = glm::clamp(rect.min, Vec2(0), size);
    const glm::ivec2 max = glm::clamp(rect.max, Vec2(min), size);
    picture.Cropped(min.x, picture.height - max.y, max.x - min.x, max.y - min.y)
        .SavePng(engine::Device::PersistentDataPath() / fileName);
}

} // namespace DiroDA::SnapTools
