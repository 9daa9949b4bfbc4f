#include "budgets/in_window.h"

#include "budgets/report.h"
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

constexpr const char* ThisProgram = "/proc/self/exe";
constexpr int Launches = 5;
constexpr int BattleTaps = 24;

double SecondsSince(Clock::time_point start) {
    return std::chrono::duration<double>(Clock::now() - start).count();
}

std::vector<std::string> ProcFields(const ChildProcess& probe, std::string_view file) {
    std::ifstream stream(Format("/proc/{0}/{1}", probe.Id(), file));
    return {std::istream_iterator<std::string>(stream), {}};
}

double ResidentMebibytes(const ChildProcess& probe) {
    return std::stod(ProcFields(probe, "statm").at(1)) * getpagesize() / (1024 * 1024);
}

// The share of one processor, in per cent, that the probe takes while `wait` runs. `file` is its own "stat" or a
// thread's.
double ProcessorShare(const ChildProcess& probe, std::string_view file, const std::function<void()>& wait) {
    const auto usedSeconds = [&] {
        constexpr size_t UserTime = 13;
        constexpr size_t SystemTime = 14;
        const std::vector<std::string> fields = ProcFields(probe, file);
        return (std::stod(fields.at(UserTime)) + std::stod(fields.at(SystemTime))) /
               static_cast<double>(sysconf(_SC_CLK_TCK));
    };
    const auto start = Clock::now();
    const double before = usedSeconds();
    wait();
    return 100 * (usedSeconds() - before) / SecondsSince(start);
}

double MedianLaunchSeconds(const char* probeOption) {
    std::vector<double> seconds;
    for (int launch = 0; launch < Launches; ++launch) {
        const support::TempFolder data;
        const auto start = Clock::now();
        ChildProcess probe({ThisProgram, probeOption, data.Path()});
        probe.ReadLine();
        seconds.push_back(SecondsSince(start));
    }
    std::ranges::sort(seconds);
    return seconds[Launches / 2];
}

double EmptyWindowMebibytes() {
    ChildProcess probe({ThisProgram, EmptyProbeOption});
    probe.ReadLine();
    std::this_thread::sleep_for(1s);
    return ResidentMebibytes(probe);
}

void MeasureBattle(Report& report) {
    const double emptyWindow = EmptyWindowMebibytes();
    const support::TempFolder data;
    ChildProcess probe({ThisProgram, GameProbeOption, data.Path()});
    probe.ReadLine();

    const int firstFrame = std::stoi(probe.ReadLine());
    int lastFrame = firstFrame;
    double mostMemory = 0;
    const auto start = Clock::now();
    const double busy = ProcessorShare(probe, Format("task/{0}/stat", probe.Id()), [&] {
        for (int tap = 0; tap < BattleTaps; ++tap) {
            lastFrame = std::stoi(probe.ReadLine());
            mostMemory = std::max(mostMemory, ResidentMebibytes(probe));
        }
    });
    report.Between("Frames in battle", (lastFrame - firstFrame) / SecondsSince(start), 59, 61, "a second");
    report.AtMost("Main thread at work in battle", busy, 75, "%");
    report.Aside("Resident memory of an empty window", emptyWindow, "MiB");
    report.AtMost("Resident memory in battle, above that", mostMemory - emptyWindow, 48, "MiB");

    // With no window manager to minimise it, the window is unmapped, which SDL reports in the same way.
    ChildProcess({"xdotool", "search", "--onlyvisible", "--name", "^Nivo$", "windowunmap", "--sync"}).Wait();
    std::this_thread::sleep_for(1s);
    report.AtMost("Processor time while minimised",
                  ProcessorShare(probe, "stat", [] { std::this_thread::sleep_for(4s); }), 2, "%");
}

} // namespace

void MeasureInWindow(Report& report) {
    report.Aside("Launch to an empty window", MedianLaunchSeconds(EmptyProbeOption), "s");
    report.AtMost("Launch to a login screen that takes input", MedianLaunchSeconds(GameProbeOption), 0.4, "s");
    MeasureBattle(report);
}

} // namespace budgets
