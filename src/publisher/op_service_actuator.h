// The base of the actuators that put an outside confirmation in front of an operation service. Each subclass has a
// cycle of its own, so an advert and a payment never block each other.
#pragma once

#include "framework/logic/fsm_actuators.h"
#include "publisher/op_service_cycle.h"

namespace DiroDA {

template <class T>
class OpServiceActuatorBasal : public SingletonTimerActuatorWidgetBasal<T> {
public:
    static bool HasOnImpOpService() { return Cycle().HasOnImpOpService(); }
    static void ReqCancelOpService() { Cycle().ReqCancelOpService(); }

protected:
    static OpServiceCycle& Cycle() {
        static OpServiceCycle cycle(TypeName<T>());
        return cycle;
    }
};

} // namespace DiroDA
