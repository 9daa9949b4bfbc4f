// Lends empty strings to build text in, and joins and formats texts.
#pragma once

#include "framework/foundation/object_pool.h"

namespace DiroDA::StringPool {

inline std::shared_ptr<std::string> Get() {
    return Hollowmere::Nivo::ContainerPool<std::string>::Get();
}

inline void Release(std::shared_ptr<std::string> builder) {
    Hollowmere::Nivo::ContainerPool<std::string>::Release(std::move(builder));
}

inline std::string Concat(std::string_view s1, std::string_view s2, std::string_view s3 = {}) {
    std::string text(s1);
    return text.append(s2).append(s3);
}

using engine::Format;

} // namespace DiroDA::StringPool
