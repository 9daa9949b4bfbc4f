#include "framework/logic/stage_machine.h"

#include <stdexcept>

namespace DiroDA {

void StageMachineCore::Assemble(StageEventPkg pkg) {
    const std::int64_t stage = pkg.Stage;
    packages_[stage] = std::make_shared<StageEventPkg>(std::move(pkg));
}

StageMachineCore::PkgPtr StageMachineCore::Obtain(std::int64_t stage) {
    if (allowsUnlisted_ && !packages_.contains(stage))
        Assemble({.Stage = stage});
    const auto found = packages_.find(stage);
    return found == packages_.end() ? nullptr : found->second;
}

std::int64_t StageMachineCore::Stage() const {
    if (!onWork_)
        throw std::logic_error("no stage of " + TypeName(*naming_.stageType) + " is on work");
    return onWork_->Stage;
}

void StageMachineCore::Transition(std::int64_t stage) {
    RunOnWork(&StageEventPkg::Exit);
    onWork_ = Obtain(stage);
    RunOnWork(&StageEventPkg::Enter);
}

void StageMachineCore::RunOnWork(StageAction StageEventPkg::* action) {
    const bool enters = action == &StageEventPkg::Enter;
    const PkgPtr pkg = onWork_;
    if (naming_.traced && BaseWidgetDebugTag::MiniFsmWidgetLogStageEvent) {
        const std::string stage =
            pkg ? Format("[StageToken: {0} ] ]", naming_.stages->NameOf(pkg->Stage)) : "[NO Stage Pkg On Work]]";
        Log::Error("[{0} {1}][StageT: {2} ]{3}", naming_.widget,
                   enters ? "Invoke OnEnter Action" : "Invoke OnExit Action", TypeName(*naming_.stageType), stage);
    }
    if (!pkg || !(*pkg.*action))
        return;
    Guard(*pkg.*action, [&](const std::exception& failure) {
        Log::Error("[{0} {1}][StageT: {2} ][StageToken: {3} ][Exception: {4} ]", naming_.widget,
                   enters ? "Invoke OnEnter Has Exception" : "Invoke OnExit Has Exception",
                   TypeName(*naming_.stageType), onWork_ ? naming_.stages->NameOf(onWork_->Stage) : "", failure);
    });
}

void StageMachineCore::DoTickTask(float deltaTime, float smoothDeltaTime) {
    if (const PkgPtr pkg = onWork_; pkg && pkg->Tick)
        pkg->Tick(deltaTime, smoothDeltaTime);
}

void StageMachineCore::Dispose() {
    allowsUnlisted_ = false;
    onWork_.reset();
    packages_.clear();
}

} // namespace DiroDA
