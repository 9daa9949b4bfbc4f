/*
 * Turns the arguments of a failed notification into one error line.
 */
#include "framework/core/ent_monitor.h"

namespace DiroDA {

void ReportMonitorFailure(std::initializer_list<MonitorArgText> args) {
    std::string details = args.size() == 0 ? "]" : "";
    int position = 0;
    for (const MonitorArgText& arg : args) {
        // A lone argument gets no number, as in ArgT; two become ArgT1 and ArgT2.
        const std::string number = args.size() > 1 ? ToText(++position) : "";
        details += Format("[ArgT{0}: {1} ][ArgVal{0}: {2} ]", number, arg.type, arg.value);
    }
    Log::Error("[Notify Data Ent To Std Func Has Exception]{0}", details);
}

} // namespace DiroDA
