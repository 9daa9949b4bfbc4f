#pragma once

#include <string>
#include <vector>

namespace DiroDA {

struct CombatStageData;
class LocalPlayerPropertyData;

// Holds an archive that has parsed against the tables, at login. What can be put right without taking progress from
// the player is mended; only what would have to be guessed is left to refuse the archive for.
struct ArchiveCheck {
    // The live data was mended and has not been saved since, so the save queue must not reload the archive over it.
    static inline bool MendsAwaitSave = false;

    // Gives one line for each change, which names the record.
    static std::vector<std::string> Mend(LocalPlayerPropertyData& player);
    // Of mended data. Gives one line for each value that the tables have no row for.
    static std::vector<std::string> FindUnservedValues(const LocalPlayerPropertyData& player);
    // Whether the main line has that very stage.
    static bool StageExists(const CombatStageData& stage);
};

} // namespace DiroDA
