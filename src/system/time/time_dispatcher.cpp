/*
 * Runs a pool of reusable timers from a per-frame component. Timer and TimerByFrame turn their
 * length into seconds or frames and arm a standby executor; Ticker counts the armed ones down, and
 * Discard returns them to standby. The object that drives Ticker comes from the first Instance()
 * call, not from registering a timer. All state sits in one static pool without locks, so calls
 * must stay on one thread.
 */
#include "system/time/time_dispatcher.h"

#include <deque>
#include <unordered_map>

#include "engine/scene/scene.h"
#include "framework/foundation/layers.h"

namespace DiroDA {
namespace {

constexpr int GameStartInitTimerCount = 8;
constexpr int TimerAddCount = 8;
constexpr std::uint32_t FirstIdBase = 100;

// The measure that a timer does not use stays too large ever to run out.
struct Length {
    float seconds = std::numeric_limits<float>::max();
    int frames = std::numeric_limits<int>::max();
};

// One pooled timer; its id is 0 while it stands by.
struct cTimeExcutor {
    std::uint32_t id = TimeDispatcher::ErrorUniqueTimerID;
    TimeDispatcher::TimerEvent handler;
    TimeDispatcher::Payload payload;
    bool loop = false;
    Length length;
    Length left;
};

// Between calls an executor is in either `standby` or `ticking`; both point into `timers`, which
// never shrinks.
struct TimerPool {
    std::deque<cTimeExcutor> timers; // keeps its addresses while handlers make it grow
    std::vector<cTimeExcutor*> standby;
    std::unordered_map<std::uint32_t, cTimeExcutor*> ticking;
    std::uint32_t lastId = FirstIdBase;
};

TimerPool& Pool() {
    static TimerPool pool;
    return pool;
}

void ReportTimerError(std::string_view reason, std::uint32_t id) {
    Log::Error("<<|Timer Error|>> --  < {0} ><TIMER ID :{1}><时间点 : {2}>", reason, id, Time::RealSinceStartup());
}

void CreateNewTimerExcutorInstance() {
    for (int i = 0; i < TimerAddCount; ++i)
        Pool().standby.push_back(&Pool().timers.emplace_back());
}

// The first id given out is 101. Ids wrap back to 100 before reaching the 32-bit maximum, so none
// is ever 0, the error id.
std::uint32_t TimerUniqueID() {
    std::uint32_t& id = Pool().lastId;
    id = id + 1 == std::numeric_limits<std::uint32_t>::max() ? FirstIdBase : id + 1;
    return id;
}

std::uint32_t Arm(TimeDispatcher::TimerEvent handler, const TimeDispatcher::Payload& payload, Length length,
                  bool loop) {
    if (!handler) {
        Log::Error("<<|Timer Error|>> --  < TIMER EVENT HANDLER是空值 >");
        return TimeDispatcher::ErrorUniqueTimerID;
    }
    if (Pool().standby.empty())
        CreateNewTimerExcutorInstance();
    const std::uint32_t id = TimerUniqueID();
    // After a wrap an id may still belong to a long-running timer. The executor leaves standby
    // only further down, so it is not lost when this fails.
    if (!Pool().ticking.emplace(id, Pool().standby.back()).second) {
        ReportTimerError("TIMER IS ALLREADY IN DICT", id);
        return TimeDispatcher::ErrorUniqueTimerID;
    }
    *Pool().standby.back() = {id, std::move(handler), payload, loop, length, length};
    Pool().standby.pop_back();
    if (payload) {
        payload->UniqueID = id;
        payload->IsLoop = loop;
    }
    return id;
}

void Tick(cTimeExcutor& timer, float delta) {
    timer.left.seconds -= delta;
    --timer.left.frames;
    // Only a value below zero fires: 1 second at 0.25 per tick stands at exactly 0 after four
    // ticks and fires on the fifth.
    if (timer.left.seconds >= 0 && timer.left.frames >= 0)
        return;
    // The handler may discard its own timer, which clears the executor. The copy keeps the running
    // function and its payload alive until the call ends.
    const cTimeExcutor fired = timer;
    const bool returned = Guard([&fired] { fired.handler(engine::Scene::Age(), fired.payload); });
    // The handler may have discarded this timer, and the executor may already carry another.
    if (timer.id != fired.id)
        return;
    // A loop starts again from its full length, so any overshoot is dropped and not carried into
    // the next round.
    if (returned && timer.loop)
        timer.left = timer.length;
    else
        TimeDispatcher::Discard(timer.id);
}

} // namespace

TimeDispatcher::TimeDispatcher() {
    const Ref<SceneObject> root = SceneObject::Create("TimerRoot");
    root->AddComponent<TimeDispatcherHelper>();
    EngineLayerAndTags::ProcessLogicSceneObjectSetting(root, root->Name());
}

TimeDispatcher& TimeDispatcher::Instance() {
    static TimeDispatcher instance;
    return instance;
}

// Eight batches of eight put 64 executors on standby. A further call adds 64 more.
void TimeDispatcher::Init() {
    for (int i = 0; i < GameStartInitTimerCount; ++i)
        CreateNewTimerExcutorInstance();
}

std::uint32_t TimeDispatcher::Timer(TimerEvent eventHandle, Payload timerEvent, Seconds length, bool loopMode) {
    const float seconds = std::max(0.0f, length.value);
    // Zero seconds would never drop below zero while the frame delta is 0, so such a timer counts
    // frames: a single shot fires on its first tick, a loop on every second one.
    const Length armed = seconds > 0 ? Length{.seconds = seconds} : Length{.frames = loopMode ? 1 : 0};
    const std::uint32_t id = Arm(std::move(eventHandle), timerEvent, armed, loopMode);
    if (timerEvent && id != ErrorUniqueTimerID)
        timerEvent->TimeTicker = seconds;
    return id;
}

std::uint32_t TimeDispatcher::TimerByFrame(TimerEvent eventHandle, Payload timerEvent, Frames length, bool loopMode) {
    const int frames = std::max(0, length.value);
    const std::uint32_t id = Arm(std::move(eventHandle), timerEvent, {.frames = frames}, loopMode);
    if (timerEvent && id != ErrorUniqueTimerID)
        timerEvent->FrameTicker = frames;
    return id;
}

TimeDispatcher::Payload TimeDispatcher::Discard(std::uint32_t uniqueID) {
    const auto entry = Pool().ticking.extract(uniqueID);
    if (!entry) {
        ReportTimerError(uniqueID == ErrorUniqueTimerID ? "TIMER UNQIUE ID INVALID" : "TIMER IS NOT IN DICT", uniqueID);
        return nullptr;
    }
    // Resetting the executor sets its id to 0, which makes Ticker skip it, and lets go of the
    // handler. The payload survives in `stopped` for the caller.
    const cTimeExcutor stopped = std::exchange(*entry.mapped(), {});
    Pool().standby.push_back(entry.mapped());
    return stopped.payload;
}

void TimeDispatcher::Ticker() {
    TimerPool& pool = Pool();
    const float delta = Time::Delta();
    // Goes by index and reads the size anew because handlers may add executors during the walk. A
    // timer armed in a later slot gets its first tick in this same pass, one in an earlier slot on
    // the next.
    for (std::size_t i = 0; !pool.ticking.empty() && i < pool.timers.size(); ++i)
        if (pool.timers[i].id != ErrorUniqueTimerID)
            Tick(pool.timers[i], delta);
}

std::size_t TimeDispatcher::ExecutorCount() {
    return Pool().timers.size();
}

} // namespace DiroDA
