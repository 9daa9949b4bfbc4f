// A missing thing throws; it never crashes. Require stands wherever a value must be there, and Guard wherever the
// failure of one step must not stop the rest.
#pragma once

#include "engine/core/log.h"

#include <stdexcept>
#include <type_traits>
#include <typeinfo>

namespace engine {

class NullReference : public std::runtime_error {
public:
    explicit NullReference(const std::type_info& type);
};

// What a pointer, smart pointer, optional or Ref holds. Throws NullReference when it holds nothing.
template <class Pointer>
decltype(auto) Require(Pointer&& pointer) {
    if (!pointer)
        throw NullReference(typeid(std::remove_cvref_t<decltype(*pointer)>));
    if constexpr (std::is_rvalue_reference_v<decltype(*std::forward<Pointer>(pointer))>)
        return std::remove_cvref_t<decltype(*pointer)>(*std::forward<Pointer>(pointer)); // out of a temporary optional
    else
        return *pointer;
}

// How a guard's own report and the exception record follow each other in the log.
enum class GuardOrder { ReportFirst, RecordFirst, ReportOnly };

// Runs the action and tells whether it returned. When it throws, `report` is called with the exception, usually to
// write an error line that names the place, and the exception is logged.
template <class Action, class Report>
bool Guard(Action&& action, Report&& report, GuardOrder order = GuardOrder::ReportFirst) {
    const auto fail = [&](const std::exception& failure) {
        if (order == GuardOrder::RecordFirst)
            Log::Exception(failure);
        report(failure);
        if (order == GuardOrder::ReportFirst)
            Log::Exception(failure);
    };
    try {
        action();
        return true;
    } catch (const std::exception& failure) {
        fail(failure);
    } catch (...) {
        fail(std::bad_exception());
    }
    return false;
}

// The same with only the exception record.
template <class Action>
bool Guard(Action&& action) {
    return Guard(action, [](const std::exception&) {});
}

} // namespace engine
