/*
 * Instantiates the game's own pieces and checks what they draw, and tries the cutter for SVG
 * drawings on parts it must refuse. Tests with the fixture hand a line of YAML to Make, which
 * expands the pieces in it and instantiates the result; they then count draw calls, capture the
 * picture or let time run. Both the count and the picture take in the whole scene, so whatever an
 * earlier step put there has to be gone first.
 */
#include "app/component_registry.h"
#include "build_content/skeletons/cutout.h"
#include "build_content/source/pieces.h"
#include "build_content/source/yaml.h"
#include "engine/animation/skeleton/skeleton_renderer.h"
#include "engine/assets/object_template.h"
#include "engine/render/picture.h"
#include "support/engine_test.h"

#include <gtest/gtest.h>

using namespace engine;
using namespace support;

namespace {

class MotionContent : public testing::Test {
protected:
    // Make relies on this: the components must be registered before a template names them, and the
    // pieces defined before one is used.
    MotionContent() {
        DiroDA::RegisterComponents();
        Catalog::Open(PackFolder());
        pieces_.DefineFolder(SourceFolder() / "content/pieces");
    }

    Ref<SceneObject> Make(const std::string& yaml) {
        return ObjectTemplate(pieces_.Expand(content::ParseYaml(yaml, "test"))).Instantiate();
    }

    static int DrawCalls() {
        DrawList list;
        DrawScene(list);
        return list.DrawCalls();
    }

private:
    content::Pieces pieces_;
};

TEST_F(MotionContent, EveryCreatureHasWhatTheBattleAsksForAndIsGoneAfterItsDeath) {
    Make("{Camera: {}}");
    const Value creatures = content::ReadYaml(SourceFolder() / "content/skeletons/creatures.yaml");
    for (const auto& [id, source] : creatures.Members()) {
        SCOPED_TRACE(id);
        const auto figure = Make("{use: creature, id: " + id + "}")->GetComponent<SkeletonRenderer>();
        EXPECT_TRUE(FindSprite("Portraits[" + id + "]"));
        EXPECT_EQ(figure->CurrentAnimation(), "Idle");
        EXPECT_GT(DrawCalls(), 0);
        for (const char* animation : {"SkillNormal", "SkillSpec", "OnHit", "DeathEndLoop"})
            EXPECT_TRUE(figure->Data()->FindAnimation(animation)) << animation;
        const auto height = [&](const char* bone) { return figure->BonePosition(figure->FindBone(bone).value()).y; };
        EXPECT_GT(height("top"), height("aim"));
        EXPECT_GT(height("shot01"), 0);
        // The test does not remove the figure. The next creature's draw calls count for that
        // creature alone because this one must have stopped drawing after its death.
        figure->SetAnimation("Dead", false);
        RunSeconds(1.05f);
        EXPECT_EQ(DrawCalls(), 0);
    }
}

TEST_F(MotionContent, ACreatureLooksTheSameInTheWorldAndInACanvas) {
    const std::string still = "id: Emberkit, SkeletonRenderer: {animation: ''}";
    const auto world = Make("{Camera: {}, children: [{use: creature, " + still + "}]}");
    const Bitmap inWorld = CaptureScene();
    // Otherwise the first figure would show in the second picture too.
    world->SetActive(false);
    Make("{size: [720, 1280], Canvas: {}, children: [{use: ui_creature, " + still + "}]}");
    const Bitmap inCanvas = CaptureScene();

    // This point is 20 pixels right of and 110 above (360, 640). Its colour proves that a creature
    // is in the picture, since two empty pictures would match as well.
    const Pixel brow = inWorld.At(360 + 20, 640 - 110);
    EXPECT_GT(brow.r, brow.b + 80);
    int differing = 0;
    for (size_t i = 0; i < inWorld.pixels.size(); ++i)
        differing += std::abs(inWorld.pixels[i].r - inCanvas.pixels[i].r) > 16;
    EXPECT_LT(differing, 50);
}

TEST_F(MotionContent, TheEffectPiecesDrawInTheWorldAndInACanvas) {
    for (const char* stage : {"Camera: {}", "size: [720, 1280], Canvas: {}"}) {
        for (const char* piece : {"fx_burst", "fx_sparkle", "fx_ring", "fx_trail"}) {
            const auto root = Make(std::string("{") + stage + ", children: [{use: " + piece + "}]}");
            RunSeconds(0.2f);
            EXPECT_GT(DrawCalls(), 0) << piece << " under " << stage;
            // Its draw calls would otherwise count for the next piece.
            root->SetActive(false);
        }
    }
}

TEST(Cutout, RefusesPartsThatCannotBeCut) {
    const auto cut = [](const std::string& parts) {
        return content::Cutout("<svg viewBox='-50 -50 100 100'>" + parts + "</svg>").Parts().size();
    };
    const std::string head = "<g id='head' data-pivot='0 0'><circle r='20'/></g>";
    // The valid head shows that each refusal below comes from its one difference: an id used
    // twice, no pivot, or a radius of 60 in a view box that ends at 50.
    EXPECT_EQ(cut(head), 1u);
    for (const std::string& parts : {head + head, std::string("<g id='head'><circle r='20'/></g>"),
                                     std::string("<g id='head' data-pivot='0 0'><circle r='60'/></g>")})
        EXPECT_THROW(cut(parts), DataError) << parts;
}

} // namespace
