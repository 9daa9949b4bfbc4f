// Tasks that run off the main thread, one at a time and in the order in which they were started. Nobody waits for a
// task: it leaves its result where the main thread polls for it. An exception that leaves a task is logged.
#pragma once

#include <functional>

namespace engine::Workers {

void Run(std::function<void()> task);

// From now on tasks wait for the start of the next frame, which in turn waits for them. A result is thus never there in
// the frame that asked for it and always in the next, and runs repeat exactly.
void MakeRepeatable();

// Returns when every task started so far has ended.
void FinishAll();

} // namespace engine::Workers
