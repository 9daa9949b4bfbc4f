/*
 * Turns a request into an actor that can execute it: the tag picks the command, and a cast
 * confirms the message class before the actor takes its share of the request.
 */
#include "player/dormant/backend/business_op_commands.h"

namespace BusinessOperation {

using DiroDA::BusinessOpWorkHandle;

std::shared_ptr<BusinessOpWorkHandle>
OpSvrImpActorCreator::AssemblyOpImpActor(const std::shared_ptr<DiroDA::OpRequestArgHandle>& opReqArg) {
    if (!opReqArg)
        return nullptr;
    const auto assemble = [&opReqArg]<class CommandT>(CommandT) -> std::shared_ptr<BusinessOpWorkHandle> {
        // OpSvrCmdTag is a plain public int, so it may disagree with the object's real class.
        const auto request = std::dynamic_pointer_cast<typename CommandT::OpReqArg>(opReqArg);
        if (!request)
            return nullptr;
        const auto actor = std::make_shared<typename CommandT::OpImpActor>();
        actor->ConferOpReqArg(request);
        return actor;
    };
    return MakeForCommand<BusinessOpWorkHandle>(opReqArg->OpSvrCmdTag, assemble);
}

} // namespace BusinessOperation
