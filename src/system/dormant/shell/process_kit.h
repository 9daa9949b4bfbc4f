// Starts another program, directly and with this process's own rights, and does not wait for it.
#pragma once

#include "framework/foundation/vocabulary.h"

namespace DiroDA {

struct BootUpProcessKit {
    struct BootUpProcessDesc {
        std::string WorkDirectory;
        std::string Command;
        // Split at blanks outside double quotes before its placeholders are filled, so that no value can add or end
        // an argument. Quotes may also stand inside an argument. A backslash is special only before a quote, where \"
        // is a plain quote and \\ one backslash.
        std::string FormattedArgsText;
        // Without any, the text is used as it stands.
        std::vector<Arg> Args;
    };

    // A start that fails is logged.
    static void TryBootUpTgtProcess(const BootUpProcessDesc& process);
};

} // namespace DiroDA
