// One run of the content builder: where the sources are, what has been put into the pack, and what was refused. The
// steps in build_pack.cpp work on it in turn.
#pragma once

#include "build_content/art/atlases.h"
#include "build_content/source/pieces.h"
#include "engine/core/records/fields.h"

#include <filesystem>
#include <functional>
#include <set>

namespace engine {
class ObjectTemplate;
}

namespace content {

class TableSet;

// The context in which hand-written records are read: engine::FromValue<T>(value, Authored).
inline constexpr engine::ReadContext Authored{.authored = true};

class Build {
public:
    Build(std::filesystem::path sourceFolder, std::filesystem::path packFolder);

    const std::filesystem::path& SourceFolder() const { return sourceFolder_; }
    const std::filesystem::path& PackFolder() const { return packFolder_; }
    // The sources under a folder of content/, sorted.
    std::vector<std::filesystem::path> Sources(const std::filesystem::path& folder, std::string_view extension) const;

    // Puts a file into the pack. Files that no step writes or keeps are removed at the end.
    void Write(const std::string& file, std::string_view bytes);
    // Keeps a file of the last run; false when there is none.
    bool Keep(const std::string& file);
    // Lists a written file under a key. `kind` is the Kind of its engine::Asset class.
    void AddAsset(const std::string& key, std::string_view kind, const std::string& file);
    bool HasAsset(std::string_view key) const;

    // For slow work: what `make` returned in an earlier run for the same name and inputs, or else its result now.
    // Put a version number into `inputs` and raise it when the work itself changes.
    std::string Cached(const std::string& name, std::string_view inputs, const std::function<std::string()>& make);

    // Runs the work and notes an exception from it as a refusal, so that one run reports every bad file.
    bool Attempt(const std::function<void()>& work);
    const std::vector<std::string>& Refusals() const { return refusals_; }

    // Writes the index and opens the pack in engine::Catalog, for the steps that load what others have written.
    void OpenPack();
    void RemoveStaleFiles();

    Pieces pieces;
    // Every row and text, for checks. Null when there are no tables or they were refused.
    std::shared_ptr<const TableSet> tables;

    // The sources of the skeletons that were written, kept for their check.
    std::vector<engine::Value> skeletons;
    std::vector<ArtSprite> sprites;
    // Of all banks.
    std::set<std::string> soundEvents;

    // Every template by its key, for checks. The object is null for one that was refused.
    struct Template {
        engine::Value source;
        std::shared_ptr<engine::ObjectTemplate> object;
    };
    std::map<std::string, Template, std::less<>> templates;

private:
    std::filesystem::path sourceFolder_;
    std::filesystem::path packFolder_;
    std::map<std::string, engine::Value, std::less<>> assets_;
    std::set<std::filesystem::path> files_;
    std::vector<std::string> refusals_;
};

} // namespace content
