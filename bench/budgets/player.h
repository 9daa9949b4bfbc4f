// Plays the game in its window by a list of steps, which are given first and then taken as the frames come. A step
// that cannot be finished ends the game with a fatal message.
#pragma once

#include "budgets/frame_clock.h"

#include <deque>
#include <string>
#include <vector>

namespace budgets {

class Player {
public:
    void Do(std::function<void()> action);
    void Rest(int frames);
    void AwaitView(std::string token);
    // Until the node is on show and takes taps.
    void Await(std::string node);
    // Awaits the node, and lets its screen come to rest first.
    void Tap(std::string node);
    // Taps the longest links until the result is there.
    void Fight();

    void PlayFrame(FrameTime last);
    // The milliseconds of the frames since the last tap on a node, in rising order.
    std::vector<double> FramesSinceTap() const;

private:
    struct Step {
        std::string name;
        std::function<bool()> isDone;
    };

    std::deque<Step> steps_;
    int framesInStep_ = 0;
    bool lastWasShown_ = false;
    std::vector<double> sinceTap_;
};

} // namespace budgets
