/*
 * Turns a std::type_info into readable names. The first request for a type builds both forms and
 * stores them in a table behind a mutex; later requests of either kind return references into that
 * table.
 */
#include "engine/core/records/type_name.h"

#include "engine/core/text.h"

#include <cxxabi.h>
#include <memory>
#include <mutex>
#include <typeindex>
#include <unordered_map>

namespace engine {
namespace {

struct Names {
    std::string brief;
    std::string full;
};

// Depth rises before the test and falls after it, so both brackets go as well: "A<B<int>>::C"
// gives "A::C".
std::string WithoutTemplateArguments(std::string_view name) {
    std::string result;
    int depth = 0;
    for (const char c : name) {
        depth += c == '<';
        if (depth == 0)
            result += c;
        depth -= c == '>';
    }
    return result;
}

Names MakeNames(const std::type_info& type) {
    if (type == typeid(std::string))
        return {"string", "std.string"};
    // __cxa_demangle allocates with malloc, hence std::free. It gives null on failure, and the raw
    // name is used then.
    const std::unique_ptr<char, void (*)(void*)> readable(abi::__cxa_demangle(type.name(), nullptr, nullptr, nullptr),
                                                          std::free);
    std::string full = WithoutTemplateArguments(readable ? readable.get() : type.name());
    full = ReplaceAll(ReplaceAll(full, "(anonymous namespace)::", ""), "::", ".");
    return {full.substr(full.rfind('.') + 1), full};
}

const Names& NamesOf(const std::type_info& type) {
    static std::mutex mutex; // workers name the exceptions that they log
    static std::unordered_map<std::type_index, Names> known;
    const std::lock_guard lock(mutex);
    auto found = known.find(type);
    if (found == known.end())
        found = known.emplace(type, MakeNames(type)).first;
    // The reference stays valid after unlocking, because entries are never erased and an
    // unordered_map does not move its elements when it grows.
    return found->second;
}

} // namespace

const std::string& TypeName(const std::type_info& type) {
    return NamesOf(type).brief;
}

const std::string& FullTypeName(const std::type_info& type) {
    return NamesOf(type).full;
}

} // namespace engine
