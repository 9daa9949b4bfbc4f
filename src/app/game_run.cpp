/*
 * Brings the engine up for one run of the game and takes it down again. The constructor opens the
 * settings, the content and the store, then registers components and hooks, all before Start loads
 * the first scene. The destructor finishes background work, tells those who wait for the quit, and
 * closes the store at the very end.
 */
#include "app/game_run.h"

#include "app/component_registry.h"
#include "data/assets/asset_category.h"
#include "engine/assets/catalog.h"
#include "engine/audio/audio.h"
#include "engine/audio/audio_output.h"
#include "engine/core/guard.h"
#include "engine/core/records/value.h"
#include "engine/device/application.h"
#include "engine/device/device.h"
#include "engine/device/settings.h"
#include "engine/device/store/key_value_store.h"
#include "engine/device/workers.h"
#include "engine/scene/frame_loop.h"
#include "game/hooks.h"

namespace DiroDA {
namespace {

using namespace engine;
namespace fs = std::filesystem;

constexpr const char* FirstScene = "GameBootUp";
constexpr const char* RequiredSettings[] = {"table_password", "assembly_password", "archive_password",
                                            "archive_key_tail"};

// The program is in bin/, with its files in share/nivo/ when installed and beside bin/ in a build folder.
fs::path ChosenOrBundled(const fs::path& chosen, const char* name) {
    // A chosen path is taken as it is. Otherwise a program in /usr/bin has the prefix /usr, and
    // "content" becomes /usr/share/nivo/content if /usr/share/nivo exists, or else /usr/content.
    if (!chosen.empty())
        return chosen;
    const fs::path prefix = Device::ExecutableFolder().parent_path();
    return (fs::exists(prefix / "share/nivo") ? prefix / "share/nivo" : prefix) / name;
}

void LoadSettings(const fs::path& file) {
    Settings::Load(file);
    // Stops the start with the name of the file and of the setting, which the user can act on.
    for (const char* name : RequiredSettings)
        if (Settings::Text(name).empty())
            throw DataError(Format("In the settings file {0}, \"{1}\" is empty", file.string(), name));
}

// A table is read when first needed, which may be halfway through an operation: paid for, and not yet delivered.
void CheckTheTables() {
    const std::string folder = Format("{0}{1}", Catalog::AddressMark, AssetConst::VibPrefix);
    for (const std::string& key : Catalog::Keys())
        if (key.starts_with(folder))
            Catalog::FileOf(key);
}

} // namespace

GameRun::GameRun(const GameFolders& folders) {
    LoadSettings(ChosenOrBundled(folders.settings, "settings.json"));
    Catalog::Open(ChosenOrBundled(folders.content, "content"));
    // Goes through the keys of the catalogue, so the catalogue has to be open by now.
    CheckTheTables();
    KeyValueStore::Open(folders.data);
    Device::SetPersistentDataPath(folders.data);
    RegisterComponents();
    InstallGameHooks();
    Application::PauseChanged().Add(Audio::SetPaused);
}

GameRun::~GameRun() {
    Workers::FinishAll();
    // An exception that leaves a destructor ends the program, so the handlers run inside a guard.
    Guard([] { Application::Quitting().Invoke(); });
    FrameLoop::Shutdown();
    // A second time, for work that the quit handlers or the shutdown may have begun.
    Workers::FinishAll();
    Audio::SetOutput(nullptr);
    // Closed last, so that the store is still open for everything above.
    KeyValueStore::Close();
}

void GameRun::Start() {
    try {
        Catalog::LoadSceneNow(FirstScene);
    } catch (const std::exception& failure) {
        // Whatever fails while the scene loads is reported as a damaged pack, with the first
        // message kept inside.
        throw DataError(Format("The content pack is damaged: {0}", failure.what()));
    }
}

} // namespace DiroDA
