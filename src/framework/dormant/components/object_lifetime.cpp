#include "framework/dormant/components/object_lifetime.h"

#include "framework/dormant/helpers/extend_routines.h"

namespace DiroDA {

void AutoDeActiveDelayTime::Describe(FieldList& fields) {
    fields("DelayTime", DelayTime);
}

void AutoDeActiveDelayTime::OnStart() {
    // The routine ends with its host.
    EngineExtend::Invoke(this, [this] { DeacitveSelf(); }, Seconds(DelayTime));
}

} // namespace DiroDA
