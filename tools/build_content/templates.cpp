/*
 * Turns the YAML sources of object templates into JSON assets in three steps that share
 * build.templates, a map from address to source. ReadTemplateSources fills it, WriteTemplates
 * replaces each source with its expanded form and writes that out, and CheckTemplates builds
 * engine objects from the expanded form, so the steps must run in this order. A template that
 * fails to be written has its source set to null, which makes the check pass over it.
 */
#include "build_content/templates.h"

#include "build_content/source/yaml.h"
#include "engine/assets/object_template.h"

namespace content {
namespace {

using engine::Value;

struct TemplateFolder {
    std::string_view folder;
    std::string_view prefix;
};

// A file belongs to the first of these that holds it.
constexpr TemplateFolder TemplateFolders[] = {{"screens/items/", "++/UI/DynamicUITemplate/"},
                                              {"screens/", "++/UI/UIView/"},
                                              {"scenes/backgrounds/", "++/Scene/SceneBg/"},
                                              {"scenes/basic/", "++/BasicWidget/"},
                                              {"scenes/", "++/Scene/Scene/"},
                                              {"avatars/", "++/Entity/EntityAvatar/"},
                                              {"effects/attack/", "++/Effect/AttackEffect/"},
                                              {"effects/", "++/Effect/NormalEffect/"},
                                              {"skills/", "++/GameLogic/SkillLogic/"}};

// These are loaded by their bare names, not by an address.
constexpr std::string_view BuiltInTemplates[] = {"GameBootUp", "UIRoot"};

// The root member "pieces" goes to the shared pieces instead of becoming a template. On a
// duplicate key emplace keeps the first definition, and the later node fails with the place of the
// first.
void AddTemplateFile(Build& build, const std::filesystem::path& file, std::string_view prefix) {
    const Value document = ReadYaml(file);
    for (const auto& [name, node] : document.Members()) {
        if (name == "pieces") {
            build.pieces.Define(node);
            continue;
        }
        // With the prefix "++/BasicWidget/", a template named Foo gets the key
        // "++/BasicWidget/Foo", while UIRoot stays "UIRoot" in whatever folder it is found.
        const std::string key = std::ranges::count(BuiltInTemplates, name) ? name : std::string(prefix) + name;
        if (const auto [entry, added] = build.templates.emplace(key, Build::Template{node}); !added)
            node.Fail(engine::Format("'{0}' is already defined at {1}", name, entry->second.source.place));
    }
}

} // namespace

void ReadTemplateSources(Build& build) {
    build.pieces.DefineFolder(build.SourceFolder() / "pieces");
    build.pieces.DefineFolder(build.SourceFolder() / "widgets");
    build.Attempt([&build] { build.pieces.DefineTableNames(build.SourceFolder() / "tables"); });
    // Folders in the table overlap, as "screens/items/" lies inside "screens/". A file is added
    // under the first folder that lists it, so the narrower folder must come first.
    std::set<std::filesystem::path> taken;
    for (const auto& [folder, prefix] : TemplateFolders) {
        for (const auto& file : build.Sources(folder, ".yaml"))
            if (taken.insert(file).second)
                build.Attempt([&, prefix = prefix] { AddTemplateFile(build, file, prefix); });
    }
}

void WriteTemplates(Build& build) {
    for (auto& entry : build.templates) {
        const std::string& key = entry.first;
        Value& source = entry.second.source;
        const bool written = build.Attempt([&] {
            source = build.pieces.Expand(source);
            source.Set("name", key.substr(key.rfind('/') + 1));
            // "++/UI/UIView/Shop" gives the name "Shop" and the file
            // "templates/UI/UIView/Shop.json". A bare key has no slash, and npos + 1 wraps to 0,
            // so the whole key is kept: "templates/UIRoot.json".
            const std::string file = "templates/" + key.substr(key.find('/') + 1) + ".json";
            build.Write(file, engine::WriteJson(source));
            build.AddAsset(key, engine::ObjectTemplate::Kind, file);
        });
        if (!written)
            source = {};
    }
}

void CheckTemplates(Build& build) {
    for (auto& entry : build.templates) {
        Build::Template& checked = entry.second;
        if (!checked.source.IsNull())
            build.Attempt([&checked] { checked.object = std::make_shared<engine::ObjectTemplate>(checked.source); });
    }
}

} // namespace content
