#pragma once

#include <array>
#include <string>

#include "framework/foundation/vocabulary.h"
#include "system/quality/memory_monitor.h"

namespace DiroDA {

// Keeps the render level in the device store and rates the device's memory. The battle's effects ask `IsLowLevel`, and
// the exception log prints the three level texts.
class RenderQualityManager : public iMemoryEventInterface {
public:
    enum class RenderLevel { LOWEND, MIDDLEEND, HIGHEDN, RenderLevel_MAX };
    enum class MemeoryLevel { LOW, MIDDLE, HIGH, MemeoryLevel_MAX };

    static constexpr const char* RenderLevelSettingKey = "__RenderLevelSettingKey_ProjectNivo_20190710__";
    static constexpr int SystemMemorySizeMax_LowMemoryLevel_Android = 1034;
    static constexpr int SystemMemorySizeMax_MiddleMemoryLevel_Android = 2058;
    static constexpr int HighEnd_FrameLimit = 60;

    static inline RenderLevel Level = RenderLevel::MIDDLEEND;

    // Takes the stored level, or the lowest when there is no valid one.
    static void PreSetRenderQuality();
    // Rates the device, and on a first run chooses and stores the highest level.
    static void StartRenderQuality();

    static MemeoryLevel EvaluateMemeoryLevel();
    static RenderLevel EvaluateRenderLevel() { return RenderLevel::HIGHEDN; }
    static int EvaluateRenderFrameLimit() { return HighEnd_FrameLimit; }

    static RenderLevel LevelSetting();
    static void SetLevelSetting(RenderLevel level);
    static MemeoryLevel Memory() { return memoryLevel_; }
    static RenderLevel MachineLevel() { return machineLevel_; }
    // In megabytes.
    static int MachineMemorySize();

    static bool IsLowMemoryMachine() { return Memory() == MemeoryLevel::LOW; }
    static bool IsLowEndMachine() { return MachineLevel() == RenderLevel::LOWEND; }
    static bool IsHighEndMachine() { return !IsLowEndMachine(); }
    static bool IsLowLevel() { return Level == RenderLevel::LOWEND; }
    static bool IsHighLevel() { return Level == RenderLevel::HIGHEDN; }

    static int RenderLevelNum(RenderLevel level) { return ToUnderlying(level); }
    static RenderLevel RenderLevelEnum(int num);
    static std::string RenderLevelText(RenderLevel level);
    static std::string MemoryLevelText(MemeoryLevel level);
    static std::string RenderLevelMessage() { return RenderLevelText(Level); }
    static std::string MachineLevelMessage() { return RenderLevelText(MachineLevel()); }
    static std::string MemoryLevelMessage() { return MemoryLevelText(Memory()); }

    // The renderer has no shaders, so a shader is known by its name only.
    static constexpr const char* EntityModeCharacterShader() { return "Toon/Basic Outline Distance"; }
    static constexpr const char* LowEndRenderLevelCharacterShader() { return "Toon/Basic Rim No Toon"; }

private:
    static inline MemeoryLevel memoryLevel_ = MemeoryLevel::LOW;
    static inline RenderLevel machineLevel_ = RenderLevel::LOWEND;
};

// A base for components that trim their resources.
class ResOptimizeInterface : public Component {
public:
    virtual void Optimize() {}
    virtual void Destory() {}
    void OnDestroy() override { Destory(); }
};

} // namespace DiroDA
