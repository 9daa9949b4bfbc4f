/*
 * Without arguments it measures everything and exits with 0 if all limits held, else with 1. With
 * a probe option it is the child process that MeasureInWindow starts.
 */
#include "budgets/headless.h"
#include "budgets/in_window.h"
#include "budgets/report.h"

#include <iostream>

int main(int argc, char** argv) {
    using namespace budgets;
    const std::vector<std::string> words(argv + 1, argv + argc);
    try {
        if (words.empty()) {
            Report report;
            MeasureInWindow(report);
            MeasureHeadless(report);
            return report.AllHeld() ? 0 : 1;
        }
        if (words[0] == NewPlayerProbeOption)
            ProbeNewPlayer(words.at(1));
        else if (words[0] == LatePlayerProbeOption)
            ProbeLatePlayer(words.at(1));
        else if (words[0] == EmptyProbeOption)
            ProbeEmptyWindow();
        else
            throw std::runtime_error("it takes no arguments");
    } catch (const std::exception& failure) {
        // Standard output belongs to the table and to the probes' lines, so failures go elsewhere.
        std::cerr << "nivo_budgets: " << failure.what() << '\n';
        return 1;
    }
}
