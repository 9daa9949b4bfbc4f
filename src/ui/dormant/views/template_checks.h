// Repairs that an authoring tool can run over a screen. Each writes one warning for every component that it changes.
#pragma once

#include "framework/foundation/vocabulary.h"

namespace engine {
class Label;
}

namespace DiroDA {

struct UiTemplateChecks {
    static void CheckAll(SceneObject& root);

    static void ReplaceTextToRichText(SceneObject& root);
    // Labels neither obey tags nor stop taps.
    static void CheckRichText(SceneObject& root);
    static void CheckText(engine::Label& label);
    // Only the images of buttons stop taps.
    static void CheckImage(SceneObject& root);
    static void CheckButton(SceneObject& root);
};

} // namespace DiroDA
