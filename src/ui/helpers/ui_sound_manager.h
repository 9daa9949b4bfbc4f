// The place for sounds that belong to whole screens. It plays none yet: screens post theirs to SoundActuator.
#pragma once

#include "system/quality/memory_monitor.h"

namespace DiroDA {

class UISoundManager : public iMemoryEventInterface {
public:
    static UISoundManager& Instance() {
        static UISoundManager manager;
        return manager;
    }

private:
    UISoundManager() { RegisterListenMemoryEvent(); }
};

} // namespace DiroDA
