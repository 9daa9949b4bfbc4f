/*
 * Holds the state of one builder run and puts its output into the pack folder. Files that steps
 * write or keep go into one set of paths, which decides both what the index lists and what is
 * removed as stale. So OpenPack has to come after the steps that write, and RemoveStaleFiles after
 * everything. Inside Attempt an exception becomes a refusal text, and the run goes on.
 */
#include "build_content/build.h"

#include "engine/assets/catalog.h"
#include "engine/assets/pack_index.h"
#include "engine/core/files.h"

namespace content {

namespace fs = std::filesystem;
using engine::Value;

// Appending an empty part and taking the parent drops a trailing slash: `out` and `out/` both end
// in `out`, so that Cached can lengthen the name to the sibling folder `out-cache`.
Build::Build(fs::path sourceFolder, fs::path packFolder)
    : sourceFolder_(std::move(sourceFolder)),
      packFolder_(fs::absolute(packFolder / "").lexically_normal().parent_path()) {
    // Stale files are removed from the pack, so it must never be a folder that holds anything else.
    if (!engine::ListFiles(packFolder_).empty() && !fs::exists(packFolder_ / engine::Catalog::IndexFile))
        throw engine::DataError(packFolder_.string() + " is neither empty nor a content pack");
    // Written at once, so that a run that stops halfway leaves a folder which the next run still
    // accepts as a pack.
    if (!Keep(std::string(engine::Catalog::IndexFile)))
        Write(std::string(engine::Catalog::IndexFile), "{}");
}

std::vector<fs::path> Build::Sources(const fs::path& folder, std::string_view extension) const {
    return engine::ListFiles(sourceFolder_ / folder, extension);
}

// Leaves a file with the same bytes untouched. Keep goes first, since it records the path and
// tells whether there is anything to read.
void Build::Write(const std::string& file, std::string_view bytes) {
    if (!Keep(file) || engine::ReadFile(packFolder_ / file) != bytes)
        engine::WriteFile(packFolder_ / file, bytes);
}

// Records the path even when the file does not exist yet; a second call for the same path adds
// nothing.
bool Build::Keep(const std::string& file) {
    return fs::exists(*files_.insert(packFolder_ / file).first);
}

void Build::AddAsset(const std::string& key, std::string_view kind, const std::string& file) {
    if (!assets_.emplace(key, Value::Map{{"kind", std::string(kind)}, {"file", file}}).second)
        throw engine::DataError(engine::Format("two assets have the key '{0}'", key));
}

bool Build::HasAsset(std::string_view key) const {
    return assets_.contains(key);
}

// There is one file per name, holding the result and then a hash of its inputs, so new inputs
// replace the old result. It lies outside the pack, where RemoveStaleFiles does not look.
std::string Build::Cached(const std::string& name, std::string_view inputs, const std::function<std::string()>& make) {
    const fs::path file = fs::path(packFolder_).concat("-cache") / name;
    const std::string stamp = engine::Format("{0:x16}", std::hash<std::string_view>()(inputs));
    if (fs::exists(file)) {
        // The stamp stands last, so that a file cut short by an interrupted run does not count.
        if (const std::string kept = engine::ReadFile(file); kept.ends_with(stamp))
            return kept.substr(0, kept.size() - stamp.size());
    }
    std::string made = make();
    engine::WriteFile(file, made + stamp);
    return made;
}

// What the work did before it threw stays done.
bool Build::Attempt(const std::function<void()>& work) {
    try {
        work();
        return true;
    } catch (const std::exception& failure) {
        // A bad piece fails every template that uses it in the same words.
        if (std::ranges::count(refusals_, failure.what()) == 0)
            refusals_.emplace_back(failure.what());
        return false;
    }
}

void Build::OpenPack() {
    Value::Map listing;
    for (const auto& [key, asset] : assets_)
        listing.push_back({key, asset});
    Value::Map files;
    // Keep may have recorded a path that nobody wrote, hence the test for existence. The index is
    // left out because it cannot contain its own checksum.
    for (const fs::path& file : files_) {
        if (file != packFolder_ / engine::Catalog::IndexFile && fs::exists(file)) {
            const Value::Map facts{{"size", fs::file_size(file)},
                                   {"checksum", engine::PackIndex::ChecksumOfFile(file)}};
            files.push_back({file.lexically_relative(packFolder_), facts});
        }
    }
    const Value index = Value::Map{{"assets", std::move(listing)}, {"files", std::move(files)}};
    Write(std::string(engine::Catalog::IndexFile), engine::PackIndex::Seal(engine::WriteJson(index)));
    engine::Catalog::Open(packFolder_);
}

void Build::RemoveStaleFiles() {
    for (const fs::path& file : engine::ListFiles(packFolder_))
        if (!files_.contains(file))
            fs::remove(file);
}

} // namespace content
