// The lines of a memory trace for developers: a header, a time tag, the memory figures with their change since the
// last mark, and the scene's roots. Recording is switched off, so only the texts are made.
#pragma once

#include <filesystem>
#include <string>

namespace DiroDA {

struct MemoryStateTraceModule {
    static constexpr bool EnableMemoryStateTraceAction = false;
    static constexpr bool NeedMarkMemoryState = false;
    static constexpr const char* LineEndRet = "  \t\r";

    struct MemAssetDetail {
        std::string AssetName;
        float SizeKB = 0;
        float TotalSizeMB = 0;
        int32_t AssetInstanceID = 0;
        int64_t AssetNativeID = 0;

        // The largest first.
        static bool Compare(const MemAssetDetail& a, const MemAssetDetail& b) { return a.SizeKB > b.SizeKB; }
        static bool CompareTotalSize(const MemAssetDetail& a, const MemAssetDetail& b) {
            return a.TotalSizeMB > b.TotalSizeMB;
        }
    };

    // Fixed at its first use.
    static const std::filesystem::path& LogFileFullPath();
    static std::string TipsMessage();
    static std::string LogTimeTag();
    // Each call is a mark.
    static std::string MemoryStateMarkInfo();
    static std::string MemoryStateLog() { return LogTimeTag() + MemoryStateMarkInfo(); }
    static std::string SceneRootInfo();
};

} // namespace DiroDA
