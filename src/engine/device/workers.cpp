/*
 * Runs tasks one at a time, in the order given, on a background thread that starts with the first
 * of them. One mutex guards the state, and one condition variable wakes both sides: the thread
 * when it may take a task, FinishAll when none is left. The worker's destructor finishes what is
 * queued before it stops the thread.
 */
#include "engine/device/workers.h"

#include "engine/core/guard.h"
#include "engine/scene/frame_loop.h"

#include <condition_variable>
#include <deque>
#include <mutex>
#include <thread>

namespace engine::Workers {
namespace {

class Worker {
public:
    ~Worker() {
        FinishAll();
        Change([this] { stopping_ = true; });
        if (thread_.joinable())
            thread_.join();
    }

    void Run(std::function<void()> task) {
        Change([&] {
            tasks_.push_back(std::move(task));
            ++unfinished_;
            if (!thread_.joinable())
                thread_ = std::thread([this] { Work(); });
        });
    }

    void Hold() {
        Change([this] { held_ = true; });
    }

    // Must not be called from within a task, whose own count would keep it waiting for ever.
    void FinishAll() {
        std::unique_lock lock(mutex_);
        if (unfinished_ == 0)
            return;
        awaited_ = true;
        changed_.notify_all();
        changed_.wait(lock, [this] { return unfinished_ == 0; });
        awaited_ = false;
    }

private:
    template <class Action>
    void Change(Action action) {
        const std::lock_guard lock(mutex_);
        action();
        changed_.notify_all();
    }

    // Empty when it is time to stop.
    std::optional<std::function<void()>> NextTask() {
        std::unique_lock lock(mutex_);
        // Held tasks stay queued until FinishAll waits for them.
        changed_.wait(lock, [this] { return stopping_ || (!tasks_.empty() && (!held_ || awaited_)); });
        if (stopping_)
            return std::nullopt;
        auto task = std::move(tasks_.front());
        tasks_.pop_front();
        return task;
    }

    void Work() {
        while (auto task = NextTask()) {
            Guard(*task);
            task.reset(); // what it captured must be let go before it counts as ended
            Change([this] { --unfinished_; });
        }
    }

    std::mutex mutex_;
    std::condition_variable changed_;
    std::deque<std::function<void()>> tasks_;
    // Includes the task that is running, so an empty queue alone does not mean the end.
    int unfinished_ = 0;
    bool held_ = false;
    bool awaited_ = false;
    bool stopping_ = false;
    std::thread thread_;
};

Worker& TheWorker() {
    static Worker worker;
    return worker;
}

} // namespace

void Run(std::function<void()> task) {
    TheWorker().Run(std::move(task));
}

// Tasks then run only while the main loop waits in its Completions phase, or another caller in
// FinishAll.
void MakeRepeatable() {
    TheWorker().Hold();
    FrameLoop::AddSystem(Phase::Completions, FinishAll);
}

void FinishAll() {
    TheWorker().FinishAll();
}

} // namespace engine::Workers
