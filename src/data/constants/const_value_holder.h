// Named constants of the const-value file, with one registry for each value type. A holder shows the value registered
// for its name, whether that arrives before or after the holder is made, and its own default until then.
#pragma once

#include <map>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "framework/core/containers/double_link.h"

namespace DiroDA {

// The registry and all holders of a name show the same list, not copies of it.
template <class T>
using ViSharedList = std::shared_ptr<std::vector<T>>;

template <class T>
class ViConstValueList {
public:
    // The last registration of a key wins.
    static void AddValue(const std::string& key, T value) {
        ValueList& slot = Values()[key];
        slot._value = std::move(value);
        slot._list.SetValue(*slot._value);
    }

    static void Attach(const std::string& key, ViDoubleLinkNode2<T>& node) {
        ValueList& slot = Values()[key];
        if (slot._value)
            node.Data = *slot._value;
        slot._list.PushBack(node);
    }

private:
    struct ValueList {
        std::optional<T> _value;
        ViDoubleLink2<T> _list;
    };

    static std::map<std::string, ValueList>& Values() {
        static std::map<std::string, ValueList> values;
        return values;
    }
};

template <class T>
class ViConstValue {
public:
    ViConstValue(const std::string& key, T defaultValue) : _node(std::move(defaultValue)) {
        ViConstValueList<T>::Attach(key, _node);
    }

    const T& Value() const { return _node.Data; }
    operator const T&() const { return _node.Data; }
    // Changes this holder only, until the next registration of its key.
    void SetValue(T value) { _node.Data = std::move(value); }

private:
    ViDoubleLinkNode2<T> _node;
};

} // namespace DiroDA
