// The banner for a skill's name, which is only ever hidden.
#pragma once

#include "engine/ui/graphic.h"
#include "engine/ui/label.h"
#include "framework/foundation/vocabulary.h"

namespace DiroDA {

class UiSkillNameEftProxy : public Component {
public:
    std::vector<engine::SpritePtr> EntryHeadIconSprite;
    Ref<engine::Image> EntryHeadIconCtl;
    Ref<engine::Label> SkillNameCtl;
    Ref<SceneObject> Self;

    void ReqPlaySkillNameEft(int32_t entryToken, const std::string& skillName);
    void Describe(FieldList& fields) override;
};

} // namespace DiroDA
