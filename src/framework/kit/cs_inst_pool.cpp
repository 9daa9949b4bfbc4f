#include "framework/kit/cs_inst_pool.h"

namespace DiroDA {
namespace {

// One list for each kind of function, in order of registration.
template <class Function>
std::vector<Function>& Registered() {
    static std::vector<Function> functions;
    return functions;
}

template <class Function>
void Register(Function function) {
    if (function && std::ranges::count(Registered<Function>(), function) == 0)
        Registered<Function>().push_back(function);
}

} // namespace

void PureCsClassInstPoolWidget::RegisterPoolEraseAction(void (*eraseAction)()) {
    Register(eraseAction);
}

void PureCsClassInstPoolWidget::RegisterPoolInfoAction(std::string (*infoFunc)()) {
    Register(infoFunc);
}

void PureCsClassInstPoolWidget::Erase() {
    const auto eraseActions = Registered<void (*)()>();
    for (const auto erase : eraseActions)
        erase();
}

void PureCsClassInstPoolWidget::BootUp() {
    BootUpActuator("PureCsInstPoolWidget");
}

void PureCsClassInstPoolWidget::ShutOff() {
    ShutOffActuator();
}

} // namespace DiroDA
