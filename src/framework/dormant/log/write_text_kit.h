// Writes the single, optionally indented lines of the log files.
#pragma once

#include <ostream>
#include <string>
#include <string_view>

namespace DiroDA {

struct TextFormatAuxKit {
    static constexpr int MostTabs = 199;
    // Empty for a count out of range.
    static std::string ObtainTabText(int tabQty) {
        return std::string(tabQty > 0 && tabQty <= MostTabs ? tabQty : 0, '\t');
    }
};

struct WriteTextKit {
    // An empty text is written as one blank.
    static void WriteText(std::ostream& writer, std::string_view text, bool insertTab = false, int tabQty = 0) {
        writer << TextFormatAuxKit::ObtainTabText(insertTab ? tabQty : 0) << (text.empty() ? " " : text) << '\n';
    }
};

enum class DebugMessageType { LOG, WARNING, ERROR };

struct DebugMessageTypeText {
    static constexpr const char* Text(DebugMessageType type) {
        switch (type) {
        case DebugMessageType::ERROR:
            return "[<Error>  ]";
        case DebugMessageType::WARNING:
            return "[<Warning>]";
        default:
            return "[<Log>    ]";
        }
    }
};

} // namespace DiroDA
