// What the three objects of an entity are built on: timers of their own, and for the actuator a stage machine. Both
// may be dropped by the very callback that they are running.
#pragma once

#include "framework/logic/stage_machine.h"
#include "framework/logic/timer_events.h"

namespace DiroDA {

class EntityTimerEventWidgetBasal {
public:
    struct EntityTimerEventMsgBase : TimerEventMsgBase {};
    using EntityTimerEventDepot = TimerEventBaseWidget<EntityTimerEventMsgBase>;
    static constexpr int InvalidTimerTokenVal = 0;
    static constexpr int InvalidTimerToken = 0;

    // The timer's token, or 0 for a missing callback or a negative length.
    int AddEntityTimeEvent(std::function<void()> event, TimerLength length, bool loop = false) {
        return timers_.AddTimeEvent(std::move(event), length, loop);
    }
    int AddEntityTimeEvent(EntityTimerEventDepot::Callback event, EntityTimerEventDepot::Message message,
                           TimerLength length, bool loop = false) {
        return timers_.AddTimeEvent(std::move(event), std::move(message), length, loop);
    }
    void EraseTgtTimerEvent(int token) { timers_.EraseTgtTimerEvent(token); }
    void EraseTimerWidget() { timers_.EraseTimerWidget(); }
    const EntityTimerEventDepot& OnAirEntityTimerEventDepot() const { return timers_; }

protected:
    void TickBasalTimerWidget() { timers_.TickPerFrame(); }

private:
    EntityTimerEventDepot timers_;
};

template <class StageT>
class EntityFsmWidgetBasal : public EntityTimerEventWidgetBasal {
public:
    void ReqTransitionStage(StageT stage) { EntityBehaviorActuator.ReqTransitionStage(stage); }
    // Throws once the entity has been disposed.
    StageT StageToken() const { return EntityBehaviorActuator.StageToken(); }

protected:
    void TickBasalFsmWidgetWidget(float deltaTime, float smoothDeltaTime) {
        TickBasalTimerWidget();
        EntityBehaviorActuator.DoTickTask(deltaTime, smoothDeltaTime);
    }
    void DisposeFsmWidget() {
        EntityBehaviorActuator.Dispose();
        EraseTimerWidget();
    }

    MiniFsmWidget<StageT> EntityBehaviorActuator;
};

} // namespace DiroDA
