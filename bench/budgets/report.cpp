/*
 * Prints each figure as a table row as soon as it is known, and remembers whether a limit was
 * missed.
 */
#include "budgets/report.h"

#include "playtest/commands.h"

namespace budgets {

using engine::Format;

Report::Report() {
    playtest::Print("| What | Measured | Limit | |\n|---|--:|--:|---|");
}

void Report::AtMost(std::string_view what, double measured, double limit, std::string_view unit) {
    // A figure equal to its limit holds.
    Row(what, measured, unit, Format("{0}", limit), measured <= limit);
}

void Report::Between(std::string_view what, double measured, double least, double most, std::string_view unit) {
    Row(what, measured, unit, Format("{0} to {1}", least, most), least <= measured && measured <= most);
}

void Report::Aside(std::string_view what, double measured, std::string_view unit) {
    Row(what, measured, unit, "", true);
}

void Report::Row(std::string_view what, double measured, std::string_view unit, std::string_view limit, bool held) {
    // One miss stays, whatever follows.
    allHeld_ = allHeld_ && held;
    // Larger figures get fewer decimals: 0.1234 becomes 0.123, 2.346 becomes 2.35 and 59.94
    // becomes 59.9. The limit was compared with the unrounded figure.
    const std::string figure = Format(measured < 1 ? "{0:0.###}" : measured < 10 ? "{0:0.##}" : "{0:0.#}", measured);
    playtest::Print(Format("| {0} ({1}) | {2} | {3} | {4} |", what, unit, figure, limit, held ? "" : "**missed**"));
}

} // namespace budgets
