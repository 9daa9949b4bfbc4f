// The script command `restart`: the rest of the script runs in a new process on the same data folder, which is the only
// honest way to see what a player finds on coming back.
#pragma once

#include "playtest/driver.h"
#include "playtest/script.h"

namespace playtest {

// The option by which the new process is told that its script is a JSON list of the lines that were left.
constexpr const char* ResumeOption = "--resume";

// Returns the new process's exit status. This one must have let go of the store.
int ContinueInNewProcess(const Options& options, const std::vector<std::string>& allowedErrors, Script& script);

} // namespace playtest
