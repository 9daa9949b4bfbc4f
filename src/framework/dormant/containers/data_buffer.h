// A process-wide store of values of any type under text keys.
#pragma once

#include "engine/core/arg.h"

#include <map>

namespace DiroDA {

class DataBuffer {
public:
    static DataBuffer& Instance() {
        static DataBuffer instance;
        return instance;
    }

    void SetData(const std::string& key, engine::Arg data) { BufferDict[key] = std::move(data); }
    // The default value when the key is missing or holds another type.
    template <class T>
    T GetData(const std::string& key) const {
        return ContainKey(key) ? BufferDict.at(key).Get<T>().value_or(T{}) : T{};
    }
    bool ContainKey(const std::string& key) const { return BufferDict.contains(key); }
    void RemoveData(const std::string& key) { BufferDict.erase(key); }

    std::map<std::string, engine::Arg> BufferDict;
};

} // namespace DiroDA
