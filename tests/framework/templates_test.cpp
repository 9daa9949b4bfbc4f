// A member of a template is compiled only where it is used. This file uses those that neither the game nor another test
// does, so that the build notices when one of them stops compiling.
#include "framework/core/containers/double_link.h"
#include "framework/core/data_set_assistant.h"
#include "framework/core/duration_effect_depot.h"
#include "framework/dormant/containers/mask.h"
#include "framework/dormant/containers/object_pool.h"
#include "framework/dormant/containers/singleton.h"
#include "framework/dormant/containers/token_singleton_depot.h"
#include "framework/dormant/containers/value_link.h"
#include "framework/dormant/logic/signal_emitter.h"
#include "framework/dormant/logic/state_node_machine.h"
#include "framework/dormant/snap_tools/snap_tools.h"
#include "framework/dormant/snap_tools/snap_values.h"
#include "framework/foundation/helpers/engine_extend.h"
#include "framework/foundation/helpers/extend_values.h"
#include "framework/kit/cs_inst_pool.h"
#include "framework/logic/fsm_actuators.h"
#include "framework/logic/main_logic_actuator.h"

#include "trace.h"

namespace DiroDA {
namespace sample {

// The enumerators keep their names at run time, which the lookup of "Run" in the last test relies
// on.
ENGINE_ENUM(Step, int32_t, Wait, Run);

struct Effect : Int32DurationEftInstBasal {};
struct Single : Hollowmere::Nivo::ComponentSingleton<Single> {};
struct Actuator : ActuatorBaseWidget<Actuator> {};
struct Flow : EnumTokenMainLogicActuatorBase<Flow, Step> {};
struct Task : TaskActuatorBasal<Task, Step> {
    // An empty table is enough, because the task serves as a type argument and no test here runs
    // it.
    static StageTable Stages() { return {}; }
};
struct Timed : SingletonTimerActuatorWidgetBasal<Timed> {};

} // namespace sample

// An explicit instantiation definition compiles every ordinary member of the class for these
// arguments, called or not. Member templates are not covered by it and have to be named one by
// one, as is done further down.
template class ViMaskOps<std::int64_t>;
template class ViTypedMask32<sample::Step>;
template class ViLinkRing<ViDoubleLinkNode2<int>>;
template class ViValueLink<int, ViDoubleLinkNode3<int>>;
template class DurationEftInstBasalWidget<int>;
template class DurationEftInstDepotWidget<sample::Effect, int>;
template class EntMonitorBaseWidget<int, int, int>;
// The emitter takes a variable list of payload types, so it is built once with an empty list and
// once with two entries.
template class SignalEmitter<sample::Step, true>;
template class SignalEmitter<sample::Step, true, int, int>;
template class TokenInstDepotWidget<sample::Effect>;
template class TokenInstSingletonDepotWidget<sample::Single, sample::Effect>;
template class ActuatorBaseWidget<sample::Actuator>;
template class EnumTokenMainLogicActuatorBase<sample::Flow, sample::Step>;
template class MiniFsmWidget<sample::Step>;
template class ClassStageMachine<sample::Step, sample::Task, true>;
template class TaskActuatorBasal<sample::Task, sample::Step>;
template class SingletonTimerActuatorWidgetBasal<sample::Timed>;
template class FsmStateNode<sample::Step>;
template class StateNodeMachine<sample::Step, sample::Single>;
template class ClassStateNodeMachine<sample::Step, sample::Single>;

// For function templates the arguments are deduced from the signature written here, so each line
// picks one overload. A changed parameter list makes the line stop compiling instead of silently
// matching something else.
template bool EngineExtend::IsNil(Ref<Component>);
template bool EngineExtend::nil(Ref<Component>);
template Vec3 EngineExtend::Min(Vec3, Vec3);
template Vec3 EngineExtend::Max(Vec3, Vec3);
template bool EngineExtend::IsSame(const Rows<int>&, const Rows<int>&);
template std::string DataSetAssistantBasal::Clone(const std::string&);
// Nothing in this signature mentions the type, so it cannot be deduced and has to be spelled out.
template bool PureCsClassInstPoolWidget::QueryEraseActionIsRegisterTag<int>();
template Ref<Component> SnapTools::FindInParents(Ref<SceneObject>);
template void SnapExtension::AddSafe(std::map<int, int>&, const int&, int);

} // namespace DiroDA

// These stand outside DiroDA because an explicit instantiation must be placed in a namespace that
// encloses the template's own.
template class Hollowmere::Nivo::ComponentSingleton<DiroDA::sample::Single>;
template class Hollowmere::Nivo::ObjectPool<int>;
template class Hollowmere::Nivo::ContainerPool<std::unordered_map<int, int>>;
template std::weak_ptr<engine::Object> engine::Object::WeakFrom(engine::Object*);

namespace DiroDA {
namespace {

using testing::ElementsAre;

TEST(TimedEffects, CountedOnesAreFoundByTheirStage) {
    IntStepDurationEftInstDepotWidget<sample::Effect> depot;
    decltype(depot)::InstSet effects, waiting, running, ended;
    // Three effects are set up: one step and not begun, three steps and begun, two steps and
    // begun.
    for (const auto& [steps, begin] : {std::pair(1, false), {3, true}, {2, true}}) {
        const auto effect = effects.emplace_back(std::make_shared<sample::Effect>());
        effect->ConferToken(depot.GenToken());
        effect->ConferDurationTime(steps);
        depot.ReqDepositDurationEftInst(effect, begin);
    }
    // Two steps pass. The first effect is not counted down while it waits, the second has 3 - 2 =
    // 1 step left and runs on, and the third reaches 2 - 2 = 0 and has ended.
    depot.TickDurationEftStep(2);
    depot.TryGetDurationEftSetAtWaitBeginStageInDepot(&waiting);
    depot.TryGetDurationEftSetAtOnImpStageInDepot(&running);
    depot.TryGetDurationEftSetAtImpEndStageInDepot(&ended);
    // The sets hold shared pointers, so this compares identity: the depot must hand back the very
    // effects it was given, not copies.
    EXPECT_THAT(waiting, ElementsAre(effects[0]));
    EXPECT_THAT(running, ElementsAre(effects[1]));
    EXPECT_THAT(ended, ElementsAre(effects[2]));
    // Removal covers all three stages, including the effect that has already ended.
    depot.RemoveAllDurationEftSetFromDepot();
    EXPECT_EQ(depot.Count(), 0);
}

TEST(ValueHelpers, MeasureRowsAndReadEnumerators) {
    // The rows have one and two elements. The expected 1 can only come from the shorter first row,
    // so for uneven rows the size does not tell the longest one.
    EXPECT_EQ(EngineExtend::GetSize(EngineExtend::Rows<int>{{1}, {2, 3}}), glm::ivec2(2, 1));
    EXPECT_EQ(SnapTools::StringToEnum<sample::Step>("Run"), sample::Step::Run);
    // An unknown name throws; it does not fall back to the first enumerator.
    EXPECT_ANY_THROW(SnapTools::StringToEnum<sample::Step>("Fly"));
}

} // namespace
} // namespace DiroDA
