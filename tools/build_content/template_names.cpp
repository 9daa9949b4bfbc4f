/*
 * Walks the source of each template and looks up the names found under certain keys: sorting
 * layers in the engine, effects among the build's assets, sounds among its sound events. The
 * tables, assets and sound events must therefore be in the build before this runs. NameCheck
 * collects the materials once, and the same object then serves all templates.
 */
#include "build_content/template_names.h"

#include "build_content/tables/table_set.h"
#include "data/assets/asset_category.h"
#include "data/rows/combat_entry_info.h"
#include "engine/scene/scene.h"

namespace content {
namespace {

using DiroDA::AssetCategoryTag;
using engine::Value;

class NameCheck {
public:
    // The set starts with the material that a default CombatEntryInfo carries, so that one is
    // checked even when there are no tables. Materials shared by several enemies are kept once.
    explicit NameCheck(const Build& build) : build_(build), materials_{DiroDA::CombatEntryInfo().MaterialTag} {
        if (!build.tables)
            return;
        for (const auto& [key, enemy] : build.tables->RowsOf("EnemyData"))
            materials_.insert(enemy.At("MaterialType").Text());
    }

    // Goes depth first through lists and maps. The key decides which check applies, so only texts
    // that are direct members of a map are looked up; other plain values end the descent.
    void Walk(const Value& node) const {
        if (node.IsList()) {
            for (const Value& item : node.Items())
                Walk(item);
        } else if (node.IsMap()) {
            for (const auto& [key, member] : node.Members()) {
                if (member.IsText())
                    CheckName(key, member);
                Walk(member);
            }
        }
    }

private:
    void CheckName(std::string_view key, const Value& name) const {
        // "Default" is accepted without a lookup; for other names a negative id means that the
        // layer does not exist.
        if (key == "sortingLayer" && name.Text() != "Default" && engine::Layers::SortingIdOf(name.Text()) < 0)
            name.Fail("no such sorting layer");
        if (key == "StdEftName")
            CheckEffect(name, AssetCategoryTag::ACT_StdEft);
        if (key == "AtkEftName")
            CheckEffect(name, AssetCategoryTag::ACT_AtkEft);
        if (key == "SoundEvent")
            CheckSound(name, name.Text());
        // These hold only the end of an event name, so one event must exist for each material:
        // "wood" and "arrow" need "wood_hit_by_arrow".
        if (key == "SuffixTag" || key == "SuffixStrVal")
            for (const std::string& material : materials_)
                CheckSound(name, material + "_hit_by_" + name.Text());
    }

    void CheckEffect(const Value& name, AssetCategoryTag category) const {
        if (!build_.HasAsset(DiroDA::AssetSignatureAuxKit::TryObtainAssetSignature(category, name.Text())))
            name.Fail("no such effect");
    }

    // `where` is the value to blame, passed separately because `event` may be a composed name that
    // appears nowhere in the template.
    void CheckSound(const Value& where, const std::string& event) const {
        if (!build_.soundEvents.contains(event))
            where.Fail(engine::Format("no bank has the sound event '{0}'", event));
    }

    const Build& build_;
    // Any shot may hit anybody.
    std::set<std::string> materials_;
};

} // namespace

void CheckNamesInTemplates(Build& build) {
    const NameCheck check(build);
    // Each template has its own Attempt, so a bad name ends the walk of that template and not of
    // the others.
    for (const auto& entry : build.templates)
        build.Attempt([&] { check.Walk(entry.second.source); });
}

} // namespace content
