/*
 * Covers the parts that reach outside the game or run on its clock: child processes, the native
 * bridge, text drawn to textures, camera shakes, log files, memory reports and sound bank lists.
 * Processes are polled with real sleeps until their files appear, while clips, graph actions and
 * log flushes advance through RunSeconds. Scenes come from small JSON templates, so the names in
 * them must match the components and actions they configure. The log and sound bank tests share
 * static state and depend on the order of their calls.
 */
#include "engine/assets/object_template.h"
#include "engine/core/files.h"
#include "engine/core/text.h"
#include "engine/device/application.h"
#include "engine/device/device.h"
#include "engine/dormant/native_bridge.h"
#include "engine/graph/graph.h"
#include "engine/render/images/bitmap.h"
#include "support/game_data.h"
#include "system/dormant/components/camera_shake.h"
#include "system/dormant/components/move_object_to_position.h"
#include "system/dormant/diagnostics/memory_state_trace.h"
#include "system/dormant/diagnostics/run_time_log_output.h"
#include "system/dormant/helpers/sound_proxy.h"
#include "system/dormant/helpers/time_util.h"
#include "system/dormant/shell/native_plugin.h"
#include "system/dormant/shell/process_kit.h"
#include "system/dormant/shell/text_to_texture.h"

#include <gmock/gmock.h>

namespace DiroDA {
namespace {

using testing::ElementsAre;

TEST(BootUpProcessKit, AnArgumentCannotChangeTheCommand) {
    const support::TempFolder folder;
    // The quoted words form one argument, and the value put in for {0} stays one argument too. The
    // result is a file named "c; touch d", whereas a shell would have split it into two commands.
    BootUpProcessKit::TryBootUpTgtProcess({folder.Path(), "touch", "\"a b\" {0}", {"c; touch d"}});
    ASSERT_TRUE(support::RunUntil([&] { return usleep(20000) == 0 && engine::ListFiles(folder.Path()).size() >= 2; }));
    EXPECT_THAT(engine::ListFiles(folder.Path()), ElementsAre(folder / "a b", folder / "c; touch d"));
    // A program that cannot be started must lead to reports, not to an exception in the caller.
    BootUpProcessKit::TryBootUpTgtProcess({.Command = "/no/such/program"});
    EXPECT_THAT(support::TakeFailures(), ElementsAre(testing::StartsWith("[Boot Process Has Exception]"), testing::_));
}

TEST(BootUpProcessKit, QuotesJoinAWordAndABackslashEscapesOnlyThem) {
    const support::TempFolder folder;
    // Each argument is printed between angle brackets, so empty ones and blanks show. The script
    // writes to part and renames it to done, so the poll never reads a half-written file.
    engine::WriteFile(folder / "print.sh", "printf '<%s>' \"$@\" > part && mv part done");
    const auto argumentsOf = [&folder](const std::string& text) {
        BootUpProcessKit::TryBootUpTgtProcess({folder.Path(), "sh", "print.sh " + text, {"x y"}});
        EXPECT_TRUE(support::RunUntil([&] { return usleep(5000) == 0 && exists(folder / "done"); }));
        const std::string printed = engine::ReadFile(folder / "done");
        // Removed so that the next call waits for its own output.
        remove(folder / "done");
        return printed;
    };
    // Quotes may start in the middle of a word, a double blank separates only once, and an empty
    // pair of quotes still counts as an argument.
    EXPECT_EQ(argumentsOf(R"(--name="a b"  --to={0} "")"), "<--name=a b><--to=x y><>");
    // A backslash before a letter or a blank stays as it is. Before the closing quote, two of them
    // give one backslash and the quote still closes; a single one gives a literal quote.
    EXPECT_EQ(argumentsOf(R"("C:\dir" C:\new\ "C:\a b\\" \"hi\")"), R"(<C:\dir><C:\new\><C:\a b\><"hi">)");
    // A quote that is never closed runs to the end of the text.
    EXPECT_EQ(argumentsOf(R"(one "two 2)"), "<one><two 2>");
}

TEST(AndroidNativePluginModule, AnswersDefaultsUntilThereIsANativeSide) {
    struct Phone : engine::NativeBridge {
        std::string calls;
        Arg Construct(const std::string& className, const Args&) override { return className; }
        // Returns the record of calls so far as the answer, so the value that comes back shows the
        // order: init first, then getIMSI.
        Arg Call(const Arg&, const std::string& method, const Args&) override { return calls += method + ";"; }
    };
    EXPECT_EQ(AndroidNativePluginModule::GetIMSI(), "Unknown");
    engine::NativeBridge::Replace(std::make_shared<Phone>());
    EXPECT_EQ(AndroidNativePluginModule::GetIMSI(), "init;getIMSI;");
}

TEST(TextToTexture, MeasuresAsItDraws) {
    support::BootAssets();
    engine::Font& font = engine::Font::Shared();
    const auto first = TextToTexture::CalculateTextSize(font, "Wy", {});
    // The second line is narrower, so the width stays that of "Wy" while the height doubles.
    const auto both = TextToTexture::CalculateTextSize(font, "Wy\ni i", {});
    EXPECT_EQ(both.width, first.width);
    EXPECT_EQ(both.height, 2 * both.singleLineHeight);
    EXPECT_FALSE(TextToTexture::GetTextTexture(font, "  ", {}));

    // Counts the pixels whose alpha is not zero, which allows drawings in frames of different size
    // to be compared.
    const auto inked = [&font](TextToTexture::Frame frame) {
        return std::ranges::count_if(TextToTexture::GetTextTexture(font, "Wy\ni i", {}, frame)->Pixels().pixels,
                                     &engine::Pixel::a);
    };
    // Moving the text inside a roomy frame loses no ink, while the small frame with negative
    // offsets must cut some off.
    EXPECT_EQ(inked({}), inked({300, 300, 50, 50}));
    EXPECT_LT(inked({20, 20, -5, -5}), inked({}));

    // A second font must get measurements and a texture of its own, not those kept for the shared
    // one.
    engine::Font other(engine::Font::FileKeys[1], engine::Font::FileKeys[0]);
    EXPECT_NE(TextToTexture::CalculateTextSize(other, "Wy", {}).width, first.width);
    EXPECT_NE(TextToTexture::GetFontTexture(other), TextToTexture::GetFontTexture(font));
}

TEST(CameraShake, PlaysTheTriggerClipOfThePlayerThatItsTemplateNames) {
    support::BootAssets();
    // The curve takes Lens from 0 to 4 within one second, so half a second after the trigger x is
    // near 2. The template points "CamerShakeAnimator" at the object's own player with ".".
    const engine::ObjectTemplate camera(engine::ParseJson(R"({
        "children": [{"name": "Lens"}],
        "ClipPlayer": {"clips": {"CameraShakeTrigger": {"Lens": {"x": {"0": 0, "1": 4}}}}},
        "CameraShake": {"CamerShakeAnimator": "."}})"));
    const auto object = camera.Instantiate();
    support::RunSeconds(1);
    object->GetComponent<CameraShake>()->ShakeCamera();
    support::RunSeconds(0.5f);
    EXPECT_NEAR(object->Child(0)->GetTransform().LocalPosition().x, 2, 0.2f);
}

TEST(ShellActions, MoveThenShakeAndNeverStall) {
    support::BootAssets();
    // Move reaches x = 4 in half a second, so x is near 2 after a quarter. The object has no clip
    // player, yet Shake must still send "Done", or Back would never be entered. A time of 0 makes
    // Back jump straight to its destination.
    const engine::ObjectTemplate mover(engine::ParseJson(R"({"Graph": {"states": {
        "Move": {"actions": [{"MoveObjectToPosition": {"destination": [4, 0], "time": 0.5}}], "on": {"FINISHED": "Shake"}},
        "Shake": {"actions": [{"CameraShakeByLocalAnimation": {"m_pfinishEvent": "Done"}}], "on": {"Done": "Back"}},
        "Back": {"actions": [{"MoveObjectToPosition": {"destination": [0, 1], "time": 0}}]}}}})"));
    const auto object = mover.Instantiate();
    support::RunSeconds(0.25f);
    EXPECT_NEAR(object->GetTransform().Position().x, 2, 0.2f);
    support::RunSeconds(0.5f);
    EXPECT_EQ(object->GetTransform().Position(), Vec3(0, 1, 0));
}

TEST(ShellActions, AShakeLastsAsLongAsItsClipAndAMissingClipIsReported) {
    support::BootAssets();
    // The first action names no clip and plays CamrTran1. At speed 2 its one second lasts half a
    // second: at 0.4 the graph is still shaking, and by 0.7 it has reported the absent clip and
    // moved on to Away.
    const engine::ObjectTemplate camera(engine::ParseJson(R"({
        "children": [{"name": "Lens"}],
        "ClipPlayer": {"clips": {"CamrTran1": {"Lens": {"x": {"0": 1, "1": 0}}}}},
        "Graph": {"states": {
            "Shake": {"actions": [{"CameraShakeByLocalAnimation": {"m_pfinishEvent": "Done", "m_fAnimationSpeed": 2}}],
                      "on": {"Done": "Again"}},
            "Again": {"actions": [{"CameraShakeByLocalAnimation": {"m_pfinishEvent": "Done",
                                                                   "m_strAnimationName": "Absent"}}],
                      "on": {"Done": "Away"}},
            "Away": {"actions": [{"MoveObjectToPosition": {"destination": [0, 1], "time": 0}}]}}}})"));
    const auto object = camera.Instantiate();
    support::RunSeconds(0.4f);
    EXPECT_EQ(support::TookFailure("Absent"), 0);
    support::RunSeconds(0.3f);
    EXPECT_EQ(support::TookFailure("Absent"), 1);
    EXPECT_EQ(object->GetTransform().Position(), Vec3(0, 1, 0));
}

TEST(RunTimeLogOutputKit, WritesInBatchesAndWhenTheProcessMayEnd) {
    EXPECT_FALSE(RunTimeLogOutputKit::ObtainLogProxy(RunTimeLogOutputKit::GenStdLogFormatDescInEditor("Trace", "")));
    const auto log = RunTimeLogOutputKit::ObtainLogProxy(RunTimeLogOutputKit::GenLogFormatDesc("Trace", "Battle"));
    const auto lines = [&log] { return engine::Split(engine::Trim(engine::ReadFile(log->TgtLogFileFullPath)), '\n'); };
    for (int i = 0; i < 31; ++i)
        log->WriteLog("hit");
    EXPECT_EQ(lines().back(), "[0000030]-hit");
    support::RunSeconds(61);
    EXPECT_EQ(lines().back(), "[0000031]-hit");
    log->WriteCommit("paused");
    // Pausing flushes at once, because a paused process may be ended without another chance to
    // write.
    engine::Application::SetPaused(true);
    EXPECT_EQ(lines().back(), " - paused");
    // 396 spaces are 99 tabs of four, so the requested 150 are capped.
    EXPECT_EQ(RunTimeLogOutputKit::GenLineLabelStr(1, {.LineTabQty = 150, .LineLabelIncludeLineIndex = false}),
              Format("{0} >: ", std::string(396, ' ')));
}

TEST(RunTimeLogOutputKit, EveryLogStaysInTheDataFolder) {
    // The path is given relative to the data folder, so an escape would show up as leading dots.
    // An absolute category is placed below the folder, and surplus parent steps stop at the folder
    // itself.
    const auto fileOf = [](const char* name, const char* category) {
        return RunTimeLogOutputKit::GenLogFilePath(name, category, false)
            .lexically_relative(engine::Device::PersistentDataPath());
    };
    EXPECT_EQ(fileOf("Trace", ""), "Trace.LOG");
    EXPECT_EQ(fileOf("Trace", "Battle/Board"), "Battle/Board/Trace.LOG");
    EXPECT_EQ(fileOf("Trace", "/tmp"), "tmp/Trace.LOG");
    EXPECT_EQ(fileOf("Trace", "Battle/../../.."), "Trace.LOG");
    EXPECT_EQ(fileOf("/tmp/Trace", "Battle"), "Battle/tmp/Trace.LOG");
    EXPECT_EQ(fileOf("../../Trace", "Battle"), "Trace.LOG");
}

TEST(RunTimeLogOutputKit, FlushesOnlyTheProxiesOnItsListAndNothingOfAnErasedOne) {
    using Kit = RunTimeLogOutputKit;
    Kit::TryBootUpActuator();
    const auto log = Kit::CreateLogOutputProxy({"Trace"});
    // Commits a line and runs past the flush interval, then returns the last line that reached the
    // disk.
    const auto lastLineAfter = [&log](const char* line) {
        log->WriteCommit(line);
        support::RunSeconds(61);
        return engine::Split(engine::Trim(engine::ReadFile(log->TgtLogFileFullPath)), '\n').back();
    };
    log->Open();
    Kit::AddLogOutputProxy(log);
    EXPECT_EQ(lastLineAfter("listed"), " - listed");
    Kit::RemoveLogOutputProxy(log);
    EXPECT_EQ(lastLineAfter("removed"), " - listed");
    Kit::AddLogOutputProxy(log);
    // Erasing the list comes before any flush, so the next line stays in memory although the proxy
    // had just been added again.
    Kit::EraseAllLogOutputProxy();
    EXPECT_EQ(lastLineAfter("left over"), " - listed");
    // Disposing writes what was still pending, which is why "left over" appears only now. A line
    // committed later no longer reaches the file, even with the proxy back on the list.
    Kit::DisposeLogProxy(log);
    Kit::AddLogOutputProxy(log);
    EXPECT_EQ(lastLineAfter("erased"), " - left over");
}

TEST(StickLogCapsule, KeepsEntriesUntilTheyAreEmitted) {
    StickLogCapsule capsule;
    // An entry of this type is dropped on arrival, so only the error is packed.
    capsule.AppendStickLog(StickLogCapsule::StickLogType::Unkown, "lost");
    capsule.StickLogError("late");
    EXPECT_THAT(capsule.PackStickLogToText(), ElementsAre("[ERROR] :  late"));
    // Packing leaves the entries in place, so the error can still be emitted; emitting is what
    // empties the capsule.
    capsule.EmitStickLogToConsole();
    EXPECT_THAT(support::TakeFailures(), ElementsAre("late"));
    EXPECT_FALSE(capsule.HasStickLog());
}

TEST(MemoryStateTrace, ItsColumnsLineUpWithTheHeader) {
    SceneObject::Create("Main");
    EXPECT_EQ(MemoryStateTraceModule::SceneRootInfo(), "[SceneRootInfo][ 1 ][(Main)]");
    // Ties the length of a log line to the header, where 120 further characters precede the
    // details. A column widened in one text must be widened in the other.
    EXPECT_EQ(MemoryStateTraceModule::MemoryStateLog().size() + 120,
              MemoryStateTraceModule::TipsMessage().find("[Detail"));
}

TEST(SoundBanksPreLoadAux, TakesNamesOnlyBeforeThePreload) {
    SoundBanksPreLoadAux::AddPreLoadSoundBank("A");
    // The preload closes the list, so "B" is ignored. Erease empties it and opens it again, which
    // leaves only "C".
    SoundBanksPreLoadAux::TryDoPreLoad();
    SoundBanksPreLoadAux::AddPreLoadSoundBank("B");
    EXPECT_THAT(SoundBanksPreLoadAux::SoundBankNameDict(), ElementsAre("A"));
    SoundBanksPreLoadAux::Erease();
    SoundBanksPreLoadAux::AddPreLoadSoundBank("C");
    EXPECT_THAT(SoundBanksPreLoadAux::SoundBankNameDict(), ElementsAre("C"));
}

TEST(TimeUtil, CountsFromTheEpoch) {
    // A day has 86,400,000 milliseconds, so one more gives 2 January and 1 millisecond.
    EXPECT_EQ(TimeUtil::FromUnixMilliseconds(86'400'001), engine::DateTime(1970, 1, 2, 0, 0, 0, 1));
}

} // namespace
} // namespace DiroDA
