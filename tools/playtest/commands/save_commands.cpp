/*
 * Waits for saves to finish and reads, checks or replaces the stored archive as JSON.
 * StoredDocument and StoreSave convert between archive text and document in opposite directions.
 * The checks look at the store and not at the live data, so a change shows up in them after its
 * save has run.
 */
#include "playtest/commands.h"

#include "engine/device/store/key_value_store.h"
#include "player/archive/archive_layers.h"
#include "player/archive/local_device_archive.h"
#include "player/data/local_player_property_data_widget.h"

#include <nlohmann/json.hpp>

namespace playtest {
namespace {

using namespace DiroDA;
using Json = nlohmann::json;
using OrderedJson = nlohmann::ordered_json;

constexpr double LongestSaveSeconds = 30;
// A screen polls its flag in the frame after the queue raised it, and may rebuild in the one after that.
constexpr int FramesForScreensToCatchUp = 2;

void WaitIdle(Driver& driver, Arguments&) {
    int idleFrames = 0;
    // Three idle looks in a row are needed, and a busy one starts the count again. RunUntil looks
    // before its first frame, so a game that is idle throughout runs 2 frames here.
    const auto hasSettled = [&idleFrames] {
        idleFrames = LocalPlayerPropertyDataWidget::PropertyTaskActuatorIsIdle() ? idleFrames + 1 : 0;
        return idleFrames > FramesForScreensToCatchUp;
    };
    driver.RunUntil(hasSettled, LongestSaveSeconds, "the end of the save");
}

// Numbers compare by value, so 2 matches 2.0.
void ExpectSave(Driver&, Arguments& arguments) {
    const std::string pointer = arguments.Word();
    const Json expected = Json::parse(arguments.Rest());
    // A pointer to nothing makes at() throw, so a missing value never passes for null.
    const Json stored = Json::parse(StoredDocument()).at(Json::json_pointer(pointer));
    if (stored != expected)
        throw Failure(Format("the save holds {0} at {1}", stored.dump(), pointer));
}

} // namespace

std::string StoredDocument() {
    if (!LocalDevicePlayerArchiveLoader::BackendHasPlayerPropertyArchive())
        throw Failure("no archive is stored");
    const std::string archiveText = engine::KeyValueStore::GetString(LocalPlayerAccountInfo::LocalPlayerArchiveUid());
    return PropertyDataProcessorBasal().ToJsonText(archiveText);
}

void StoreSave(const std::string& document) {
    LocalDevicePlayerArchiveSaver::ReqSavePlayArchiveToBackend(PropertyDataProcessorBasal().ToArchiveText(document));
    // The saver tells its outcome through this static stage, which has to be read before another
    // save changes it.
    if (LocalDevicePlayerArchiveSaver::SaveTaskStage != SaveArchiveStageTag::SaveSuccess)
        throw Failure("the document could not be stored");
}

void AddSaveCommands(Commands& commands) {
    commands.Add("wait-idle", WaitIdle);
    commands.Add("expect-save POINTER JSON", ExpectSave);
    // The ordered kind keeps the keys as stored; plain Json would sort them.
    commands.Add("print-save", [](Driver&, Arguments&) { Print(OrderedJson::parse(StoredDocument()).dump()); });
}

} // namespace playtest
