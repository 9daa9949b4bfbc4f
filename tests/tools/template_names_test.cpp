/*
 * Checks that CheckNamesInTemplates refuses a misspelt layer, effect or sound name and names its
 * line, by giving four settings one known and one unknown value each.
 */
#include "build_content/template_names.h"

#include "build_content/source/yaml.h"
#include "framework/foundation/layers.h"
#include "support/engine_test.h"

#include <gmock/gmock.h>

namespace content {
namespace {

TEST(TemplateNames, UnknownLayersEffectsAndSoundsAreRefusedWithTheirLine) {
    struct Case {
        const char* setting;
        const char* good;
        const char* bad;
    };
    const Case cases[] = {{"sortingLayer", "SL_VfxLayer", "SL_Vfx"},
                          {"StdEftName", "Puff", "Puf"},
                          {"SoundEvent", "warming", "warning"},
                          {"SuffixTag", "fire", "whip"}};
    DiroDA::EngineLayerAndTags::DefineProjectLayers();
    const support::TempFolder folder;
    for (const auto& [setting, good, bad] : cases) {
        SCOPED_TRACE(setting);
        Build build(folder / "content", folder / "pack");
        // Of these two events, body_hit_by_fire is the one that contains fire, and neither
        // contains whip; the SuffixTag case rests on that.
        build.soundEvents = {"warming", "body_hit_by_fire"};
        build.Write("puff.json", "{}");
        build.AddAsset("++/Effect/NormalEffect/Puff", "template", "puff.json");
        build.templates["Skill"].source =
            ParseYaml(engine::Format("children:\n  - {0}: {1}\n  - {0}: {2}\n", setting, good, bad), "skill.yaml");

        CheckNamesInTemplates(build);

        EXPECT_THAT(build.Refusals(), testing::ElementsAre(testing::HasSubstr("skill.yaml:3")));
    }
}

} // namespace
} // namespace content
