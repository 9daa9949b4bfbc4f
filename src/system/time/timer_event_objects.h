#pragma once

#include <functional>
#include <string>

#include "engine/device/date_time.h"
#include "framework/foundation/vocabulary.h"

// The payloads that callers hand to the timer dispatcher and get back in their handlers.

namespace DiroDA {

class BaseEventObject : public Object {
public:
    Arg eventValue;

    BaseEventObject() = default;
    BaseEventObject(std::string eventName, Arg ev) : eventValue(std::move(ev)), name_(std::move(eventName)) {}

    // The full name of the object's class, unless another was given.
    std::string EventName() const { return name_.value_or(FullTypeName(typeid(*this))); }

private:
    std::optional<std::string> name_;
};

// The dispatcher fills these fields when the timer is registered.
struct TimerEventObject : BaseEventObject {
    float TimeTicker = 1;
    std::uint32_t FrameTicker = 0;
    bool IsLoop = false;
    std::uint32_t UniqueID = 0;

    virtual void Reset() {
        TimeTicker = 1;
        FrameTicker = 0;
        IsLoop = false;
        UniqueID = 0;
    }
};

struct DummyDiscardEventObject : TimerEventObject {
    Ref<SceneObject> DiscardObject;

    static std::shared_ptr<DummyDiscardEventObject> GetInstance() {
        return std::make_shared<DummyDiscardEventObject>();
    }

    void Reset() override {
        DiscardObject = nullptr;
        TimerEventObject::Reset();
    }
};

struct SkillTimerEvent : TimerEventObject {
    float _mTimerStartTime = 0;
    float _mTimerDeltaStartTime = 0;
};

struct SkillTimerEvent_WithIntPar : SkillTimerEvent {
    int _mIntParamter = 0;
};

struct SkillTimerEvent_WithStringPar : SkillTimerEvent {
    std::string _mStringParamter;
};

struct TimestampEventObject : BaseEventObject {
    std::uint32_t uniqueID = 0;
    engine::DateTime dateTimeOffset;
    std::function<void()> callback;
};

} // namespace DiroDA
