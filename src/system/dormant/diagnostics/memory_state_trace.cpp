/*
 * Builds the text columns of a memory trace. Each cell ends in a semicolon and is padded, so that
 * header and data lines stay aligned. The header, the time tag and the figures are put together
 * separately, so a change to the columns of one must be made in the other too.
 */
#include "system/dormant/diagnostics/memory_state_trace.h"

#include "engine/core/numbers.h"
#include "engine/core/time.h"
#include "engine/device/device.h"
#include "engine/device/wall_clock.h"
#include "engine/scene/scene.h"

namespace DiroDA {

using namespace engine;

namespace {

constexpr size_t TimeWidth = 15;
constexpr size_t EventWidth = 120;
constexpr size_t FigureWidth = 25;

std::string Column(std::string text, size_t width) {
    text += ';';
    // Text longer than the column is kept whole, and a width of 0 adds only the semicolon.
    text.resize(std::max(text.size(), width), ' ');
    return text;
}

std::string Figure(float megabytes) {
    return Column(ToText(megabytes, "F3"), FigureWidth);
}

float Megabytes(int64_t bytes) {
    return static_cast<float>(bytes) / (1024 * 1024);
}

} // namespace

const std::filesystem::path& MemoryStateTraceModule::LogFileFullPath() {
    static const auto file =
        Device::TemporaryCachePath() / Format("[内存跟踪日志]_[{0:yyyy_MM_dd_HH_mm_ss}].LOG", WallClock::LocalNow());
    return file;
}

std::string MemoryStateTraceModule::TipsMessage() {
    std::string line = Column("[TIME]", TimeWidth) + Column("[TIME MARK]", TimeWidth) + Column("[EVENT]", EventWidth);
    for (const char* figure : {"[UsedHeap]", "[DeltaHeap]", "[ManagedUsed]", "[DeltaManagedUsed]", "[ManagedHeap]",
                               "[DeltaManagedHeap]", "[AllocatedMem]", "[DeltaAllocatedMem]", "[TotalReservedMem]",
                               "[DeltaTotalReservedMem]", "[UnusedReservedMem]", "[ScriptMemory]"})
        line += Column(figure, FigureWidth);
    return line + Column("[Detail Info]", 0);
}

std::string MemoryStateTraceModule::LogTimeTag() {
    // 3725 seconds give "01.02.05".
    const int seconds = SaturatingCast<int>(Time::RealSinceStartup());
    return Column(Format("{0:D2}.{1:D2}.{2:D2}", seconds / 3600, seconds / 60 % 60, seconds % 60), TimeWidth) +
           Column(WallClock::LocalNow().ToString("HH.mm.ss.f"), TimeWidth);
}

std::string MemoryStateTraceModule::MemoryStateMarkInfo() {
    // Shared by all callers and zero at the start, so the first mark shows each full figure as its
    // own change.
    static std::array<float, 5> previous{};
    Device::Display().ProfilerEnabled = true;
    const MemoryFigures memory = Device::Memory();
    // The order must match the header: each entry fills two columns, the value and its change.
    const std::array now{memory.Resident, memory.HeapUsed, memory.HeapSize, memory.TotalAllocated,
                         memory.TotalReserved};

    std::string line;
    for (size_t i = 0; i < now.size(); ++i) {
        const float megabytes = Megabytes(now[i]);
        line += Figure(megabytes) + Figure(megabytes - previous[i]);
        previous[i] = megabytes;
    }
    // The last two columns have no change beside them, and the script memory column is always
    // written as zero.
    return line + Figure(Megabytes(memory.TotalUnusedReserved)) + Figure(0);
}

std::string MemoryStateTraceModule::SceneRootInfo() {
    std::string names;
    for (const SceneObject* root : Scene::Roots())
        names += "(" + root->Name() + ")";
    return Format("[SceneRootInfo][ {0} ][{1}]", Scene::Roots().size(), names);
}

} // namespace DiroDA
