// Holds the parts of an avatar that is shown on a screen.
#pragma once

#include "engine/animation/skeleton/skeleton_renderer.h"
#include "framework/foundation/vocabulary.h"

namespace DiroDA {

class UiAvatarActuator : public Component {
public:
    Ref<SceneObject> Root() const { return Serial_Root; }
    Ref<Transform> RootTran() const { return Serial_RootTran; }
    Ref<engine::SkeletonRenderer> SG() const { return Serial_Sg; }

    void Describe(FieldList& fields) override;

private:
    Ref<SceneObject> Serial_Root;
    Ref<Transform> Serial_RootTran;
    Ref<engine::SkeletonRenderer> Serial_Sg;
};

} // namespace DiroDA
