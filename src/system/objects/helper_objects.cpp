/*
 * Lends pooled scene objects and takes them back. Both GetInstance methods get an agent from Lend,
 * and a helper's Discard passes it back to its manager's pool, at once or from a delayed routine.
 */
#include "system/objects/helper_objects.h"

#include "engine/scene/routine.h"

namespace DiroDA {
namespace {

engine::Routine DiscardAfter(Ref<CommonHelperObjectAgent> agent, Seconds delay) {
    co_yield delay;
    agent->Discard();
}

} // namespace

void CopyWorldPlacement(const Transform& from, Transform& to) {
    to.SetPosition(from.Position());
    to.SetRotation(from.Rotation());
}

void CommonHelperObjectAgent::Discard() {
    CommonHelperObjectManager::Instance().Discard(Ref(this));
}

void CommonHelperObjectAgent::DelayDiscard(Seconds delayTime) {
    // An agent already back in the pool starts no delay, which could otherwise end during its next
    // loan.
    if (delayTime.value > 0 && Used) {
        engine::StopAllRoutines(*this);
        engine::StartRoutine(*this, DiscardAfter(this, delayTime));
    }
}

Ref<SceneObject> CommonHelperObjectManager::GetInstance() {
    const Ref<CommonHelperObjectAgent> agent = Lend();
    // A delay from the helper's last use must not take it from its new holder.
    engine::StopAllRoutines(*agent);
    agent->Owner().SetActive(true);
    return agent->Owner();
}

Ref<DummyObjectAgent> DummyObjectModuleManager::GetInstance() {
    const Ref<DummyObjectAgent> agent = Lend();
    // Raised on every loan, so a holder that remembered the old count can see that the dummy has
    // moved on.
    ++agent->LoanCount;
    return agent;
}

} // namespace DiroDA
