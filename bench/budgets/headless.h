// What a frame costs, measured while a late player goes through the real game without a window.
#pragma once

namespace budgets {

class Report;

// Runs the game in this process, so it can be called once.
void MeasureHeadless(Report& report);

} // namespace budgets
