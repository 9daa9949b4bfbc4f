/*
 * Reads a JSON object of named texts into a map and looks settings up by name. Load fills a State
 * of its own and moves it into place at the end, so a failed load leaves the earlier settings
 * intact. Text returns references into the map, which a later Load makes invalid.
 */
#include "engine/device/settings.h"

#include "engine/core/files.h"
#include "engine/core/format.h"
#include "engine/core/records/value.h"

#include <map>

namespace engine::Settings {
namespace {

struct State {
    std::string file;
    // std::less<> lets find take a string_view without building a string.
    std::map<std::string, std::string, std::less<>> texts;
};

State& TheState() {
    static State state;
    return state;
}

} // namespace

void Load(const std::filesystem::path& file) {
    State loaded{.file = file.string()};
    try {
        const Value document = ParseJson(ReadFile(file));
        for (const auto& [name, value] : document.Members())
            loaded.texts[name] = value.Text();
    } catch (const std::filesystem::filesystem_error& error) {
        // The handler below does not catch this one, so the message is wrapped once.
        throw DataError(Format("The settings file {0} cannot be read: {1}", loaded.file, error.code().message()));
    } catch (const DataError& error) {
        throw DataError(Format("The settings file {0} is damaged: {1}", loaded.file, error.what()));
    }
    TheState() = std::move(loaded);
}

const std::string& Text(std::string_view name) {
    const auto found = TheState().texts.find(name);
    // Before Load the map is empty, so any name ends here.
    if (found == TheState().texts.end())
        throw DataError(Format("The settings file {0} has no \"{1}\"", TheState().file, name));
    return found->second;
}

} // namespace engine::Settings
