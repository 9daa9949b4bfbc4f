/*
 * Chooses the render level and rates the device's memory. PreSetRenderQuality reads the stored
 * level, and StartRenderQuality must follow it, filling in the ratings and a level where none is
 * stored.
 */
#include "system/quality/render_quality_manager.h"

#include "engine/device/device.h"
#include "engine/device/store/key_value_store.h"

namespace DiroDA {
namespace {

namespace Store = engine::KeyValueStore;
using Quality = RenderQualityManager;

// A level outside the three names gives the fallback text instead of reading past the array.
std::string LevelText(int level, const std::array<const char*, 3>& names) {
    return Format("*[{0}]*", level >= 0 && level < std::ssize(names) ? names[level] : "UNKWON");
}

} // namespace

void Quality::PreSetRenderQuality() {
    Level = RenderLevel::LOWEND;
    const int stored = Store::GetInt(RenderLevelSettingKey, RenderLevelNum(Level));
    // Deleting an invalid value also makes StartRenderQuality see a first run and store a fresh
    // level.
    if (stored < 0 || stored >= RenderLevelNum(RenderLevel::RenderLevel_MAX))
        Store::DeleteKey(RenderLevelSettingKey);
    else
        Level = RenderLevelEnum(stored);
}

void Quality::StartRenderQuality() {
    memoryLevel_ = EvaluateMemeoryLevel();
    machineLevel_ = EvaluateRenderLevel();
    if (!Store::HasKey(RenderLevelSettingKey)) {
        Level = machineLevel_;
        SetLevelSetting(Level);
    }
}

// Both limits belong to the lower level: 1034 MB is LOW, 1035 to 2058 is MIDDLE, and 2059 is HIGH.
Quality::MemeoryLevel Quality::EvaluateMemeoryLevel() {
    const int megabytes = MachineMemorySize();
    if (megabytes <= SystemMemorySizeMax_LowMemoryLevel_Android)
        return MemeoryLevel::LOW;
    return megabytes > SystemMemorySizeMax_MiddleMemoryLevel_Android ? MemeoryLevel::HIGH : MemeoryLevel::MIDDLE;
}

Quality::RenderLevel Quality::LevelSetting() {
    return RenderLevelEnum(Store::GetInt(RenderLevelSettingKey));
}

void Quality::SetLevelSetting(RenderLevel level) {
    Store::SetInt(RenderLevelSettingKey, RenderLevelNum(level));
}

int Quality::MachineMemorySize() {
    return engine::Device::Facts().SystemMemoryMegabytes;
}

// Any number other than the two lower levels becomes HIGHEDN, so callers that care about bad
// values must check the range first, as PreSetRenderQuality does.
Quality::RenderLevel Quality::RenderLevelEnum(int num) {
    const auto level = static_cast<RenderLevel>(num);
    return level == RenderLevel::LOWEND || level == RenderLevel::MIDDLEEND ? level : RenderLevel::HIGHEDN;
}

std::string Quality::RenderLevelText(RenderLevel level) {
    return LevelText(ToUnderlying(level), {"LOWEND", "MIDDLEEND", "HIGHEDN"});
}

std::string Quality::MemoryLevelText(MemeoryLevel level) {
    return LevelText(ToUnderlying(level), {"LOW", "MIDDLE", "HIGH"});
}

} // namespace DiroDA
