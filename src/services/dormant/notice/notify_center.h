// A bus that calls listeners by event type. Functions cannot be compared, so a listener is a shared pointer and is
// known by its address. Nothing in the game uses the bus yet.
#pragma once

#include "framework/foundation/vocabulary.h"

namespace DiroDA {

ENGINE_ENUM(IEventType, std::int8_t, None, TalkStart, TalkEnd, MoveToTrans, UpStar, BeginFight, HeroPlayEnd,
            BeastPlayEnd, TrialMesBack, Guide, LevelMessage);

struct IEvent {
    virtual ~IEvent() = default;

    IEventType itype = IEventType::None;
};

struct IEventTalkID : IEvent {
    explicit IEventTalkID(int talkId) : talkid(talkId) {}

    int talkid;
};

struct IEvento : IEvent {
    explicit IEvento(Arg payload) : data(std::move(payload)) {}

    std::string descript;
    int value = 0;
    Arg data;
};

class NotifyCenter {
public:
    using OnNotifyDelegate = std::function<void(const IEvent* note)>;
    using Listener = std::shared_ptr<const OnNotifyDelegate>;

    // A listener is held once for each type; registering it again moves it to the end.
    static void Register(IEventType type, const Listener& listener);
    static void UnRegister(IEventType type, const Listener& listener);
    static void UnRegisterTypeAll(IEventType type);
    // Calls those that were registered when it began.
    static void FireEvent(IEventType type, const IEvent* note = nullptr);
    // Stays true after the last listener has left, until `UnRegisterTypeAll`.
    static bool HasListener(IEventType type);
};

} // namespace DiroDA
