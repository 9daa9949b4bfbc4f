/*
 * Adds the commands that move time along, set the state of the device and report on the run.
 * Settings such as the network, the store and the clock go straight to the engine's static device
 * classes, so they are not tied to the Driver passed in. Frames, sounds and allowed errors belong
 * to the Driver.
 */
#include "playtest/commands.h"

#include "engine/core/text.h"
#include "engine/device/device.h"
#include "engine/device/store/key_value_store.h"
#include "engine/device/wall_clock.h"
#include "engine/render/picture.h"
#include "engine/scene/scene.h"

#include <numeric>

namespace playtest {
namespace {

using namespace engine;

// Keeps four decimals, so 16.666667 becomes 16.6667.
double Rounded(double number) {
    return std::round(number * 10'000) / 10'000;
}

void PrintStats(Driver& driver, Arguments&) {
    const double residentMebibytes = static_cast<double>(Device::Memory().Resident) / (1024 * 1024);
    std::vector<float> times = driver.FrameTimes();
    std::ranges::sort(times);
    const double total = std::accumulate(times.begin(), times.end(), 0.0);
    // The scene is drawn into a list of its own just to count the draw calls.
    DrawList picture;
    DrawScene(picture);
    Print(
        WriteJson(Value::Map{{"frames", times.size()},
                             {"frame_ms_mean", times.empty() ? 0 : Rounded(total / static_cast<double>(times.size()))},
                             {"frame_ms_p99", times.empty() ? 0 : Rounded(times[times.size() * 99 / 100])},
                             {"draw_calls", picture.DrawCalls()},
                             {"scene_objects", Scene::ObjectCount()},
                             {"resident_mib", Rounded(residentMebibytes)}}));
}

void SetNetwork(Driver&, Arguments& arguments) {
    using enum NetworkReachability;
    Device::SetReachability(arguments.Choice({"on", "off"}) == "on" ? ViaLocalAreaNetwork : NotReachable);
}

void SetStore(Driver&, Arguments& arguments) {
    KeyValueStore::SetWritesFail(arguments.Choice({"ok", "fail"}) == "fail");
}

// Number accepts the plus sign of the usage, so "clock +86400" moves the wall clock on by one day
// without running any frames.
void MoveClock(Driver&, Arguments& arguments) {
    WallClock::Advance(TimeSpan::FromSeconds(arguments.Number()));
}

void AllowError(Driver& driver, Arguments& arguments) {
    // Text gives an empty string when nothing is left rather than failing, so the missing argument
    // is caught here.
    if (arguments.IsEmpty())
        throw Failure("the text is missing");
    driver.AllowError(arguments.Text());
}

void ExpectSounds(Driver& driver, Arguments& arguments) {
    const std::vector<std::string> heard = driver.TakeSounds();
    // Every name must have been heard at least once. Order, repeats and further sounds do not
    // matter.
    for (const auto& name : Split(arguments.Text(), ' '))
        if (std::ranges::count(heard, name) == 0)
            throw Failure("the sounds were: " + Join(heard, " "));
}

} // namespace

void AddDeviceCommands(Commands& commands) {
    commands.Add("frames N", [](Driver& driver, Arguments& arguments) { driver.RunFrames(arguments.Count()); });
    commands.Add("seconds S", [](Driver& driver, Arguments& arguments) { driver.RunSeconds(arguments.Number()); });
    commands.Add("clock +SECONDS", MoveClock);
    commands.Add("store ok|fail", SetStore);
    commands.Add("network on|off", SetNetwork);
    commands.Add("allow-error TEXT", AllowError);
    commands.Add("expect-sounds NAMES", ExpectSounds);
    commands.Add("print-sounds", [](Driver& driver, Arguments&) { Print(Join(driver.TakeSounds(), " ")); });
    commands.Add("print-stats", PrintStats);
}

} // namespace playtest
