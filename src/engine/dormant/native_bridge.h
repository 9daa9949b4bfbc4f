// The way to a phone's native side: classes and methods called by name. There is no such side here, so until another
// bridge is put in its place every class is missing.
#pragma once

#include "engine/core/arg.h"

#include <vector>

namespace engine {

class NoSuchNativeClass : public std::runtime_error {
public:
    explicit NoSuchNativeClass(const std::string& className) : std::runtime_error("no such class: " + className) {}
};

class NativeBridge {
public:
    using Args = std::vector<Arg>;

    virtual ~NativeBridge() = default;

    static NativeBridge& Current() { return *Slot(); }
    static void Replace(std::shared_ptr<NativeBridge> bridge) { Slot() = std::move(bridge); }

    virtual Arg CallStatic(const std::string& className, const std::string& /*method*/, const Args& = {}) {
        throw NoSuchNativeClass(className);
    }
    virtual Arg GetStatic(const std::string& className, const std::string& /*field*/) {
        throw NoSuchNativeClass(className);
    }
    // The result stands for the new object, and is what Call takes.
    virtual Arg Construct(const std::string& className, const Args& = {}) { throw NoSuchNativeClass(className); }
    virtual Arg Call(const Arg& object, const std::string& /*method*/, const Args& = {}) {
        throw NoSuchNativeClass(object.ToString());
    }

private:
    static std::shared_ptr<NativeBridge>& Slot() {
        static auto bridge = std::make_shared<NativeBridge>();
        return bridge;
    }
};

} // namespace engine
