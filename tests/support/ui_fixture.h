// The UI framework over the game's own pack, with screens that a test writes itself.
#pragma once

#include "engine/core/geometry.h"
#include "support/game_data.h"

namespace support {

class UiFixture {
public:
    // `screens` maps template names, such as UIView_A, to their nodes, which may use the game's pieces. Boots the asset
    // loader, the tables, the texts and the view manager.
    explicit UiFixture(const std::string& screens);

private:
    TempFolder pack_;
};

// Presses and releases the pointer on the first active node of that name, and runs a frame.
void TapNode(std::string_view name);
// Ten steps, a frame apart; the pointer rests before it lets go, so that nothing is flung. Screen points, y up.
void DragPointer(engine::Vec2 from, engine::Vec2 to);

} // namespace support
