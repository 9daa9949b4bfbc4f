/*
 * Registers the component's three private references, each under the name of its member.
 */
#include "widgets/dormant/ui_avatar_actuator.h"

namespace DiroDA {

void UiAvatarActuator::Describe(FieldList& fields) {
    fields("Serial_Root", Serial_Root);
    fields("Serial_RootTran", Serial_RootTran);
    fields("Serial_Sg", Serial_Sg);
}

} // namespace DiroDA
