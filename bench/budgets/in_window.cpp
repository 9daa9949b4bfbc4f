/*
 * Starts this program again as probes and measures them from outside, by the lines that they print
 * and by what the kernel says of them under /proc. A launch lasts until the first line of a probe.
 * The numbers after it have no labels, so they must be read in the order in which the probe prints
 * them. The empty window is measured before the players, since its memory is subtracted from
 * theirs.
 */
#include "budgets/in_window.h"

#include "budgets/report.h"
#include "budgets/visits.h"
#include "engine/core/format.h"
#include "support/child_process.h"
#include "support/engine_test.h"

#include <chrono>
#include <fstream>
#include <iterator>
#include <thread>
#include <unistd.h>

namespace budgets {
namespace {

using namespace engine;
using namespace std::chrono_literals;
using support::ChildProcess;
using Clock = std::chrono::steady_clock;

// The kernel's link to the running binary, so the probes are of the same build as their parent.
constexpr const char* ThisProgram = "/proc/self/exe";
constexpr int Launches = 5;

double SecondsSince(Clock::time_point start) {
    return std::chrono::duration<double>(Clock::now() - start).count();
}

// Splits the file at white space. A file that cannot be opened gives an empty list, at which the
// at() of the callers throws.
std::vector<std::string> ProcFields(const ChildProcess& probe, std::string_view file) {
    std::ifstream stream(Format("/proc/{0}/{1}", probe.Id(), file));
    return {std::istream_iterator<std::string>(stream), {}};
}

// `name` is "VmRSS:" for the resident memory of now, or "VmHWM:" for the most that the kernel has ever counted.
double Mebibytes(const ChildProcess& probe, std::string_view name) {
    const std::vector<std::string> fields = ProcFields(probe, "status");
    // The value follows its name and is in KiB: "VmRSS:" and then "51200" gives 50. If the name is
    // missing, the index lies beyond the end and at() throws.
    return std::stod(fields.at(std::ranges::find(fields, name) - fields.begin() + 1)) / 1024;
}

double ReadNumber(ChildProcess& probe) {
    return std::stod(probe.ReadLine());
}

// The share of one processor, in per cent, that the probe takes while `wait` runs. `file` is its own "stat" or a
// thread's.
double ProcessorShare(const ChildProcess& probe, std::string_view file, const std::function<void()>& wait) {
    const auto usedSeconds = [&] {
        // Indices from 0, for the 14th and 15th fields of the stat file. They hold as long as the
        // program's name, the second field, has no space in it.
        constexpr size_t UserTime = 13;
        constexpr size_t SystemTime = 14;
        const std::vector<std::string> fields = ProcFields(probe, file);
        // Both fields count clock ticks: 150 and 50 of them at 100 a second make 2 seconds.
        return (std::stod(fields.at(UserTime)) + std::stod(fields.at(SystemTime))) /
               static_cast<double>(sysconf(_SC_CLK_TCK));
    };
    const auto start = Clock::now();
    const double before = usedSeconds();
    wait();
    // 3 seconds of work in 4 seconds of waiting give 75. For a whole process the share can pass
    // 100, as its threads add up.
    return 100 * (usedSeconds() - before) / SecondsSince(start);
}

// A probe with a data folder of its own, which has said that it is ready.
struct Launch {
    explicit Launch(const char* option) : probe({ThisProgram, option, data.Path()}) {
        probe.ReadLine();
        seconds = SecondsSince(start);
    }

    // The order of these members matters. The folder must exist before the probe is given its
    // path, and the clock must start before the process does. In destruction the probe goes before
    // its folder.
    support::TempFolder data;
    Clock::time_point start = Clock::now();
    ChildProcess probe;
    double seconds = 0;
};

// Takes a copy, which it may sort. Of 5 values it gives the third; the list must not be empty.
double Median(std::vector<double> values) {
    std::ranges::sort(values);
    return values[values.size() / 2];
}

// They take turns, so that whatever else the machine does slows both alike.
void MeasureLaunch(Report& report) {
    std::vector<double> empty;
    std::vector<double> game;
    for (int launch = 0; launch < Launches; ++launch) {
        // The Launch is a temporary that ends with this statement, so no two probes run side by
        // side here.
        empty.push_back(Launch(EmptyProbeOption).seconds);
        game.push_back(Launch(NewPlayerProbeOption).seconds);
    }
    report.Aside("Launch to an empty window", Median(empty), "s");
    // The limit is a ratio, which depends less on the machine: 0.9 s against 0.5 s is 1.8 and
    // holds.
    report.AtMost("Launch to a login screen that takes input", Median(game) / Median(empty), 2, "times that");
}

double EmptyWindowMebibytes() {
    const Launch launch(EmptyProbeOption);
    std::this_thread::sleep_for(1s);
    return Mebibytes(launch.probe, "VmRSS:");
}

void MeasureBattle(Report& report, ChildProcess& probe, std::string_view stage) {
    report.Aside(Format("Longest frame on the way into {0}", stage), ReadNumber(probe), "ms");
    const double firstFrame = ReadNumber(probe);
    const auto start = Clock::now();
    double lastFrame = 0;
    // The wait is the read of the frame count that the probe prints when the battle ends, so the
    // share covers the battle. The main thread has the same id as its process, which makes this
    // the stat of that thread alone.
    const double busy =
        ProcessorShare(probe, Format("task/{0}/stat", probe.Id()), [&] { lastFrame = ReadNumber(probe); });
    // Counts of 600 and 1800 that come 20 seconds apart give 60 a second.
    report.Between("Frames in it", (lastFrame - firstFrame) / SecondsSince(start), 59, 61, "a second");
    report.AtMost("Main thread at work in it", busy, 75, "%");
    report.Aside("Its median frame", ReadNumber(probe), "ms");
    report.Aside("Longest frame on the way home", ReadNumber(probe), "ms");
}

void MeasureNewPlayer(Report& report, double emptyWindow) {
    Launch launch(NewPlayerProbeOption);
    ChildProcess& probe = launch.probe;
    MeasureBattle(report, probe, "the first stage");
    // VmHWM does not fall again, so this peak takes in the launch and the battle alike.
    report.AtMost("Peak memory of a new player, above the empty window", Mebibytes(probe, "VmHWM:") - emptyWindow, 56,
                  "MiB");

    // The anchors make the pattern match the whole title. With --sync the command returns once the
    // window is minimised.
    ChildProcess({"xdotool", "search", "--onlyvisible", "--name", "^Nivo$", "windowminimize", "--sync"}).Wait();
    std::this_thread::sleep_for(1s);
    // Here the stat is that of the process, so all its threads count.
    report.AtMost("Processor time while minimised",
                  ProcessorShare(probe, "stat", [] { std::this_thread::sleep_for(4s); }), 2, "%");
}

void MeasureLatePlayer(Report& report, double emptyWindow) {
    Launch launch(LatePlayerProbeOption);
    ChildProcess& probe = launch.probe;
    // The probe goes through the same array and prints two numbers a visit. All must be read
    // before those of the battle.
    for (const Visit& visit : Visits) {
        report.Aside(Format("Longest frame in first opening the {0}", visit.name), ReadNumber(probe), "ms");
        report.Aside("The same after its pages were dropped", ReadNumber(probe), "ms");
    }
    report.Aside("Peak memory of a late player so far, above the empty window",
                 Mebibytes(probe, "VmHWM:") - emptyWindow, "MiB");
    MeasureBattle(report, probe, "a boss stage");
    report.AtMost("Peak memory of a late player, above the empty window", Mebibytes(probe, "VmHWM:") - emptyWindow, 64,
                  "MiB");
}

} // namespace

void MeasureInWindow(Report& report) {
    ChildProcess windowManager({"openbox", "--sm-disable", "--startup", "echo ready"});
    // Openbox runs the startup command when it is up. Until then a window would have nobody to
    // manage or minimise it, so lines before that word are skipped.
    while (windowManager.ReadLine() != "ready") {
    }

    MeasureLaunch(report);
    const double emptyWindow = EmptyWindowMebibytes();
    report.Aside("Resident memory of an empty window", emptyWindow, "MiB");
    MeasureNewPlayer(report, emptyWindow);
    MeasureLatePlayer(report, emptyWindow);
}

} // namespace budgets
