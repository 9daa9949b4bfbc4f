// Sound by named events. Banks say what an event does: play effects, change the music, or mute a group. Unknown banks,
// events, switches and states are ignored, and so is a missing object. Main thread only.
#pragma once

#include "engine/core/event.h"
#include "engine/scene/ref.h"

#include <memory>
#include <string>

namespace engine {

class AudioOutput;
class SceneObject;

namespace Audio {

void LoadBank(const std::string& bank);
void UnloadBank(const std::string& bank);
// Whether a loaded bank defines the event.
bool HasEvent(const std::string& event);

void PostEvent(const std::string& event, Ref<SceneObject> source);

// A switch belongs to one object and holds over the state of the same group, which belongs to all.
void SetSwitch(const std::string& group, const std::string& value, Ref<SceneObject> source);
void SetState(const std::string& group, const std::string& value);
// Empty when it was never set.
std::string StateOf(const std::string& group);

// Raised for every event posted on an object, known or not.
Event<const std::string&>& Posted();

// Null is silence, which is how the game starts.
void SetOutput(std::unique_ptr<AudioOutput> output);
void SetPaused(bool paused);

} // namespace Audio
} // namespace engine
