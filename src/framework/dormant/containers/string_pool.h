// Lends empty strings to build text in, and joins and formats texts.
#pragma once

#include "framework/dormant/containers/object_pool.h"

namespace DiroDA::StringPool {

// A released string keeps its text until it is lent again.
inline Hollowmere::Nivo::ObjectPool<std::string>& Pool() {
    static Hollowmere::Nivo::ObjectPool<std::string> pool([](std::string& builder) { builder.clear(); });
    return pool;
}

inline std::shared_ptr<std::string> Get() {
    return Pool().Get();
}

inline void Release(std::shared_ptr<std::string> builder) {
    Pool().Release(std::move(builder));
}

inline std::string Concat(std::string_view s1, std::string_view s2, std::string_view s3 = {}) {
    std::string text(s1);
    return text.append(s2).append(s3);
}

using engine::Format;

} // namespace DiroDA::StringPool
