// Reusable pieces of content, and the expansion of `use`, `each`, `if` and `$name` that docs/content.md describes.
// It works on any document, so nodes, graphs, clips and table rows can all be made of pieces.
#pragma once

#include "build_content/source/scope.h"
#include "engine/core/records/value.h"

#include <filesystem>
#include <map>

namespace content {

class Pieces {
public:
    // A map from names to pieces. All pieces share one name space.
    void Define(const engine::Value& definitions);
    // Every YAML file under the folder is such a map.
    void DefineFolder(const std::filesystem::path& folder);
    // Lets formulas use what the table sources in the folder name under `define`, and the facts of the code.
    void DefineTableNames(const std::filesystem::path& folder);

    // Throws engine::DataError.
    engine::Value Expand(const engine::Value& source) const;

private:
    class Expansion;

    std::map<std::string, engine::Value, std::less<>> pieces_;
    Scope tableNames_;
};

} // namespace content
