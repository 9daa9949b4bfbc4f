// One run of the game, from its files being opened to the engine being shut down. The game's own program and playtest
// both start it this way, and differ only in where frames, input and the picture come from.
#pragma once

#include <filesystem>

namespace DiroDA {

struct GameFolders {
    std::filesystem::path data;
    // Where empty, those that were built or installed with the program.
    std::filesystem::path content;
    std::filesystem::path settings;
};

class GameRun {
public:
    // Opens the settings, the content pack and the store. Throws with a message for the user.
    explicit GameRun(const GameFolders& folders);
    GameRun(const GameRun&) = delete;
    GameRun& operator=(const GameRun&) = delete;
    ~GameRun();

    // Loads the first scene, which boots the game as frames are run.
    void Start();
};

} // namespace DiroDA
