#pragma once

#include <vector>

namespace engine {

// The enabled components of one kind, in the order of their enabling. They add themselves in OnEnable and leave in
// OnDisable.
template <class T>
std::vector<T*>& LiveList() {
    static std::vector<T*> live;
    return live;
}

} // namespace engine
