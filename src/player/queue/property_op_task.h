#pragma once

#include <functional>
#include <string>

#include "framework/foundation/vocabulary.h"

// The callbacks of the property-operation queue. The queue never calls a result action itself: it hands it to the task
// or monitor, and a task that calls it does so before the archive is saved.

namespace DiroDA {

class LocalPlayerPropertyData;

using OpResultAction = std::function<void(const Arg& result)>;

using PropertyOpTask = std::function<void(LocalPlayerPropertyData& propertyData, int opTaskToken, const Arg& opTaskArg,
                                          const OpResultAction& opTaskResultAction, const std::string& opTaskNote)>;

// Runs once, after the archive that holds the watched task's change has been stored.
using OpSaveArchiveSignalMonitorTask =
    std::function<void(int monitorToken, int opTaskToken, LocalPlayerPropertyData& propertyData,
                       const Arg& monitorTaskArg, const OpResultAction& taskResultAction)>;

// How error lines name a task's argument.
std::string OpArgText(const Arg& arg);

} // namespace DiroDA
