// Scratch strings to build text in, and a search over collections of texts.
#pragma once

#include "engine/core/text.h"
#include "framework/dormant/containers/object_pool.h"

namespace Hollowmere::Nivo::StringUtility {

inline std::shared_ptr<std::string> GetStringBuilder() {
    return ContainerPool<std::string>::Get();
}

inline void ReleaseStringBuilder(std::shared_ptr<std::string> builder) {
    ContainerPool<std::string>::Release(std::move(builder));
}

// Only the ASCII letters have a case to ignore.
bool StringListContains(const auto& searchList, std::string_view text, bool ignoreCase) {
    return std::ranges::any_of(searchList, [&](std::string_view each) {
        return ignoreCase ? engine::ToLower(each) == engine::ToLower(text) : each == text;
    });
}

} // namespace Hollowmere::Nivo::StringUtility
