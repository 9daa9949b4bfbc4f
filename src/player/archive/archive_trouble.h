#pragma once

#include <functional>
#include <string>

#include "framework/foundation/vocabulary.h"

namespace DiroDA {

ENGINE_ENUM(ArchiveTroubleTag, int,
            CannotLoad,   // at login; the archive is left as it is and the player may try again
            CannotCreate, // at a first login; the player may try again
            CannotSave,   // during play; the change is kept and the save is retried
            Rewritten);   // during play the stored archive was unreadable; it is written anew from the live data

// Tells the log and the player that the login or the save queue has run into trouble.
struct ArchiveTrouble {
    using Tip = std::function<void(ArchiveTroubleTag)>;

    // The game shows its tip through this hook.
    static void SetTip(Tip tip);
    // One error line, which names the folder that holds the archive, and one tip.
    static void Report(ArchiveTroubleTag trouble, const std::string& stageName);
    // The tip alone.
    static void ShowTip(ArchiveTroubleTag trouble);
};

} // namespace DiroDA
