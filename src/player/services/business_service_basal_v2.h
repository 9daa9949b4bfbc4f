#pragma once

#include "framework/foundation/vocabulary.h"

namespace DiroDA {

// The root of the feature services, which sit between the screens and the live player data. A service is held by
// `shared_ptr`, so that it can travel as the `Arg` of an operation task and outlive that task.
class BusinessServiceBasalV2 : public Object {
public:
    void NotifyBeginService() { OnBeginService(); }
    void NotifyUpdate(float deltaTime) { OnUpdate(deltaTime); }
    // Not virtual: each level hides it with one that also clears its own fields.
    void NotifyDispose() { OnDispose(); }

protected:
    BusinessServiceBasalV2() = default;

    virtual void OnBeginService() {}
    virtual void OnDispose() {}
    virtual void OnUpdate(float /*deltaTime*/) {}
};

} // namespace DiroDA
