/*
 * Passes one Build through all steps in a fixed order: sources, pictures, sounds, tables,
 * templates, then the checks on the opened pack. Steps share data only through that object, so one
 * that reads a member must follow the one that fills it.
 */
#include "build_content/build_pack.h"

#include "app/component_registry.h"
#include "build_content/screens/screen_checks.h"
#include "build_content/skeletons/skeletons.h"
#include "build_content/sound/sounds.h"
#include "build_content/tables/tables.h"
#include "build_content/template_names.h"
#include "build_content/templates.h"

namespace content {

std::vector<std::string> BuildPack(const std::filesystem::path& sourceFolder, const std::filesystem::path& packFolder) {
    DiroDA::RegisterComponents();
    Build build(sourceFolder, packFolder);
    // An exception ends only the step it came from; the later ones still run and add their own
    // refusals.
    const auto run = [&build](void (*step)(Build&)) { build.Attempt([&] { step(build); }); };

    run(ReadTemplateSources);

    // Pictures
    run(CopyFonts);
    run(ReadDrawings);
    run(WriteSkeletons);
    run(WriteAtlases);

    // Sound
    run(BuildSounds);

    // Tables and texts
    run(WriteTables);

    run(WriteTemplates);

    // Checks, which load from the pack as the game does
    build.OpenPack();
    run(CheckTables);
    run(CheckSkeletons);
    run(CheckTemplates);
    run(CheckNamesInTemplates);
    run(CheckScreens);

    // A refused step may not have recorded its files, and those of the last run would then look
    // stale.
    if (build.Refusals().empty())
        build.RemoveStaleFiles();
    return build.Refusals();
}

} // namespace content
