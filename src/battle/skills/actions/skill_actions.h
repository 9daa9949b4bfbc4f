// The vocabulary of skill graphs. Each action's class, or row of a table, is private to the file that registers it, and
// its settings are the fields that it describes there.
#pragma once

namespace DiroDA {

// The actions that shoot, move or place an effect.
void RegisterLaunchActions();
// Exports, animations, sounds, shakes and stops.
void RegisterCommandActions();
// The actions that write what they find into variables, or branch on it.
void RegisterQueryActions();
void RegisterTimeActions();

} // namespace DiroDA
