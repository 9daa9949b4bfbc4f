// The table that the budgets program prints: each figure beside its limit, as Markdown.
#pragma once

#include <string_view>

namespace budgets {

class Report {
public:
    Report();

    void AtMost(std::string_view what, double measured, double limit, std::string_view unit);
    void Between(std::string_view what, double measured, double least, double most, std::string_view unit);
    // A figure that has no limit, but explains one that has.
    void Aside(std::string_view what, double measured, std::string_view unit);

    bool AllHeld() const { return allHeld_; }

private:
    void Row(std::string_view what, double measured, std::string_view unit, std::string_view limit, bool held);

    bool allHeld_ = true;
};

} // namespace budgets
