// The framework's small state machine: each value of a stage enumeration has an enter, a tick and an exit action. A
// transition happens at once, inside the call that asks for it, also when that call comes from a stage action.
//
//     machine.AssemblyStages({
//         {.Stage = Tag::Load, .Enter = [this] { DoEnter_Load(); }},
//         {.Stage = Tag::Run, .Tick = [this](float delta) { DoTick_Run(delta); }, .Exit = StopMusic},
//     });
//     machine.Recovery();
#pragma once

#include <concepts>
#include <cstdint>
#include <functional>
#include <map>
#include <memory>
#include <vector>

#include "framework/foundation/vocabulary.h"

namespace DiroDA {

struct BaseWidgetDebugTag {
    // Makes every MiniFsmWidget write a line on each stage exit and enter.
    static inline bool MiniFsmWidgetLogStageEvent = false;
};

using StageAction = std::function<void()>;

// A tick action takes the frame delta and the smoothed frame delta, only the first, or neither.
class StageTickAction : public std::function<void(float, float)> {
public:
    StageTickAction() = default;
    StageTickAction(std::nullptr_t) {}
    template <std::invocable<float, float> F>
    StageTickAction(F action) : function(std::move(action)) {}
    template <std::invocable<float> F>
    StageTickAction(F action) : function([action](float delta, float) mutable { action(delta); }) {}
    template <std::invocable F>
    StageTickAction(F action) : function([action](float, float) mutable { action(); }) {}
};

template <class StageT>
struct StageRow {
    StageT Stage{};
    StageAction Enter;
    StageTickAction Tick;
    StageAction Exit;
};

// The machine itself, with stages as plain numbers.
class StageMachineCore {
public:
    using StageEventPkg = StageRow<std::int64_t>;
    using PkgPtr = std::shared_ptr<const StageEventPkg>;

    // What the log lines call the machine and its stages.
    struct Naming {
        const char* widget;
        bool traced;
        const std::type_info* stageType;
        const engine::EnumTable* stages;
    };

    explicit StageMachineCore(Naming naming) : naming_(naming) {}

    // Null when no stage is on work.
    const PkgPtr& OnWorkStagePkg() const { return onWork_; }
    // Unlike enter and exit actions, a tick action that throws is not caught.
    void DoTickTask(float deltaTime, float smoothDeltaTime);
    // Forgets every stage without running an exit action. A running action may call it.
    void Dispose();

protected:
    void Assemble(StageEventPkg pkg);
    void AllowUnlistedStages() { allowsUnlisted_ = true; }
    PkgPtr Obtain(std::int64_t stage);
    void Transition(std::int64_t stage);
    std::int64_t Stage() const;

private:
    void RunOnWork(StageAction StageEventPkg::* action);

    Naming naming_;
    std::map<std::int64_t, PkgPtr> packages_;
    PkgPtr onWork_;
    bool allowsUnlisted_ = false;
};

template <class StageTokenT>
class MiniFsmWidget : public StageMachineCore {
public:
    using StageTable = std::vector<StageRow<StageTokenT>>;

    explicit MiniFsmWidget(const char* widgetName = "Mini Fsm Widget", bool traced = true)
        : StageMachineCore({widgetName, traced, &typeid(StageTokenT), &engine::EnumTableOf<StageTokenT>()}) {}

    // Registers the stages that have actions. Every other stage can be entered too, and does nothing.
    void AssemblyStages(StageTable table) {
        AllowUnlistedStages();
        for (StageRow<StageTokenT>& row : table)
            AssemblyStagePkg(row.Stage, std::move(row.Enter), std::move(row.Tick), std::move(row.Exit));
    }
    // Registers or replaces one stage. Going to a stage that was never registered leaves no stage on work.
    void AssemblyStagePkg(StageTokenT stage, StageAction onEnter, StageTickAction onTick, StageAction onExit) {
        Assemble({static_cast<std::int64_t>(stage), std::move(onEnter), std::move(onTick), std::move(onExit)});
    }
    PkgPtr ObtainStageEventPkg(StageTokenT stage) { return Obtain(static_cast<std::int64_t>(stage)); }

    void ReqTransitionStage(StageTokenT stage) { Transition(static_cast<std::int64_t>(stage)); }
    // Goes to stage 0, the stand-by stage.
    void Recovery() { Transition(0); }
    // Throws when no stage is on work.
    StageTokenT StageToken() const { return static_cast<StageTokenT>(Stage()); }
};

} // namespace DiroDA
