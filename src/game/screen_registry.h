// Registers the game's screens. One that is not registered cannot be opened.
#pragma once

namespace DiroDA {

struct UiViewCreatorRegisterKit_Game {
    // Once, before the first screen opens.
    static void RegisterUiViewCreator();
    // Tells the content build which class drives which screen and tab.
    static void RegisterContracts();
};

} // namespace DiroDA
