/*
 * Checks sound events and mute settings, the local exception log, render quality, memory
 * listeners, pooled and linked objects, and id lists written as text. The code under test is
 * mostly static, so tests observe it through shared state: posted audio events, the key-value
 * store, log files, device facts and the list of reported failures. Managers and pools are booted
 * before use, and objects that follow others are checked after running frames. Several tests reuse
 * the state left by their earlier steps, so the order within a test matters.
 */
#include "engine/audio/audio.h"
#include "engine/core/files.h"
#include "engine/device/device.h"
#include "engine/device/store/key_value_store.h"
#include "support/game_data.h"
#include "system/dormant/components/object_links.h"
#include "system/dormant/helpers/utility_helper.h"
#include "system/log/system_log_module.h"
#include "system/quality/render_quality_manager.h"
#include "system/sound/sound_actuator.h"
#include "system/sound/sound_event_assistant.h"

#include <gmock/gmock.h>

namespace DiroDA {
namespace {

using namespace support;
using testing::ElementsAre;
using testing::HasSubstr;
namespace Store = engine::KeyValueStore;

class Sound : public testing::Test {
protected:
    // The assets come first, then the actuator. The listener is added last, so posted holds
    // nothing from the boot itself.
    Sound() {
        BootAssets();
        SoundActuator::BootUp();
        engine::Audio::Posted().Add([this](const std::string& event) { posted.push_back(event); });
    }

    std::vector<std::string> posted;
};

template <class TagT>
void ExpectEveryEventOf(const std::string& prefix = {}) {
    // Tags that name no sound are skipped. The prefix completes tags that are only part of an
    // event name: "hit_by_" and blade make "hit_by_blade". A new enumerator without an event in
    // the banks fails here under its own name.
    for (const TagT tag : engine::EnumValues<TagT>())
        EXPECT_TRUE(!NamesSound(tag) || engine::Audio::HasEvent(prefix + EnumName(tag))) << EnumName(tag);
}

TEST_F(Sound, TheBanksDefineEveryTag) {
    SoundActuator::TryLoadBank();
    ExpectEveryEventOf<BattleEventTag>();
    ExpectEveryEventOf<MusicEventTag>();
    ExpectEveryEventOf<GeneralUiEventTag>();
    ExpectEveryEventOf<HitSoundSuffixTag>("hit_by_");
}

// The first load finds no settings and stores the unmuted defaults. The second replaces the
// unreadable sound value with the default but keeps the valid music value. Each load posts both
// groups, sound before music, which makes four events.
TEST_F(Sound, MuteSettingsAreStoredAndApplied) {
    SoundActuator::TryLoadMuteSetting();
    EXPECT_EQ(Store::GetString("__@@SoundMuteSettingTagKey@@__"), "UnMute_SE");
    Store::SetString("__@@SoundMuteSettingTagKey@@__", "nonsense");
    Store::SetString("__@@MusicMuteSettingTagKey@@__", "Mute_Music");
    SoundActuator::TryLoadMuteSetting();
    EXPECT_THAT(posted, ElementsAre("UnMute_SE", "UnMute_Music", "UnMute_SE", "Mute_Music"));
}

TEST_F(Sound, MutingOneGroupIsAppliedAtOnceAndOutlastsTheRun) {
    SoundActuator::SetSoundMuteTag(true);
    SoundActuator::SetMusicMuteTag(true);
    SoundActuator::SetSoundMuteTag(false);
    // Three calls post six events, because changing one group posts the current state of both.
    EXPECT_THAT(posted, ElementsAre("Mute_SE", "UnMute_Music", "Mute_SE", "Mute_Music", "UnMute_SE", "Mute_Music"));
    // Swapping the values in memory imitates a run that starts with the wrong state; loading must
    // restore both from the store.
    std::swap(SoundActuator::SoundMuteTagVal, SoundActuator::MusicMuteTagVal);
    SoundActuator::TryLoadMuteSetting();
    EXPECT_TRUE(!SoundActuator::SoundMuteTagVal && SoundActuator::MusicMuteTagVal);
}

TEST_F(Sound, HitNamesAreBuiltAndBadTagsPlayNothing) {
    using enum HitSoundSuffixSltTag;
    // The last argument chooses between the tag and the input string as suffix. The true in the
    // second call leaves out "wood_", which gives "hit_by_x".
    SoundActuator::ReqPlayHitSound("wood", HitSoundSuffixTag::blade, "x", false, UseHitSoundSuffixTag);
    SoundActuator::ReqPlayHitSound("wood", HitSoundSuffixTag::blade, "x", true, UseInputString);
    SoundActuator::ReqPlayHitSound("wood", HitSoundSuffixTag::NULL_);
    SoundActuator::ReqPlayHitSound("wood", " ");
    // 99 lies outside the enumeration, so no name can be found and the request is reported instead
    // of posted.
    SoundActuator::ReqPlayMusic(static_cast<MusicEventTag>(99));
    EXPECT_THAT(posted, ElementsAre("wood_hit_by_blade", "hit_by_x"));
    EXPECT_THAT(TakeFailures(), ElementsAre(HasSubstr("[Prefix: wood ][NULL]"), HasSubstr("Suffix Is NULL"),
                                            HasSubstr("Full Tag Is NULL")));
}

TEST_F(Sound, AnAssistantPostsEachTimeItIsEnabled) {
    const auto object = SceneObject::Create("Chime");
    const auto assistant = object->AddComponent<SoundEventAssistant>();
    // Adding the component already enables it, before a tag can be set, so one report names the
    // object.
    EXPECT_EQ(TookFailure("[Sound Tag Is Illegal][Custom][Chime]"), 1);
    assistant->EventSltTag = SoundEventSltTag::GeneralUI;
    assistant->GeneralUiEvent = GeneralUiEventTag::Reward;
    // Setting the fields posts nothing by itself; the component has to be switched off and on
    // again.
    object->SetActive(false);
    object->SetActive(true);
    EXPECT_THAT(posted, ElementsAre("Reward"));
}

TEST(ExceptionLog, KeepsTenFilesAndRecordsOnlyFailures) {
    const auto folder = SystemLogModule::LogFileStorePath();
    const auto oldFile = [&](int day) { return folder / Format("[本地异常日志]_[2020_01_{0:D2}_00_00_00].LOG", day); };
    for (int day = 1; day <= 12; ++day)
        engine::WriteFile(oldFile(day), "old");
    engine::WriteFile(folder / "notes.txt", "not ours");
    SystemLogModule::StartLocalSysLogModule();
    // Ten logs and the foreign notes.txt remain. The new log takes one of the ten places, so old
    // days 4 to 12 stay and days 1 to 3 go.
    EXPECT_EQ(engine::ListFiles(folder).size(), 11u);
    EXPECT_TRUE(!std::filesystem::exists(oldFile(3)) && std::filesystem::exists(oldFile(4)));

    // 3725.5 seconds are 1 hour, 2 minutes and 5.5 seconds, which the entry shows as 01.02.05 and
    // 3725.5000.
    Time::Advance(3725.5f);
    Log::Warning("unrecorded");
    Log::Error("recorded");
    const std::string text = engine::ReadFile(SystemLogModule::LogFileFullPath());
    EXPECT_THAT(text, testing::StartsWith("\xEF\xBB\xBF本地系统日志\n时间: "));
    EXPECT_THAT(text, HasSubstr(" ][ RenderLevel : *[MIDDLEEND]* ][ MachineLevel : *[LOWEND]* ][ MemoryLevel : *[LOW]* "
                                "]]#[ [ManagedHeapSize: "));
    // Entry 000001 follows the header directly, which shows that the warning was neither written
    // nor numbered.
    EXPECT_THAT(text, HasSubstr(" MB] ]#\n \n \n[[ 000001 ]-[ 01.02.05 | 1 | 3725.5000 ][ "));
    // Expects at least three stack frames of the form name+0xhex, then a rule of 79 dashes that
    // ends the file.
    EXPECT_THAT(text, testing::ContainsRegex(
                          " ]]  \t\r-\\[ ERROR ]-  \t\rrecorded  \t\r([^ ]+\\+0x[0-9a-f]+ ){3,} \t\r-{79}  \t\r\n$"));
    // Empty arguments are replaced by the placeholders [Condition] and [StackTrace].
    SystemLogModule::ReportException("", "", engine::LogKind::Exception);
    EXPECT_THAT(engine::ReadFile(SystemLogModule::LogFileFullPath()), HasSubstr("[Condition]  \t\r[StackTrace]  \t\r"));

    // With the folder gone the entry cannot be stored, yet the error still reaches the normal log
    // and the missing folder adds no failure of its own.
    std::filesystem::remove_all(folder);
    Log::Error("dropped");
    EXPECT_THAT(TakeFailures(), ElementsAre("recorded", "dropped"));
}

TEST(ExceptionLog, CrashReportsMoveIntoTheHeader) {
    // The report must be waiting before the module starts, since it is written into the header.
    // The list is emptied afterwards, so a later start does not export it again.
    engine::Device::CrashReports().push_back({engine::DateTime(2024, 2, 10, 15, 30, 0), "crashed"});
    SystemLogModule::StartLocalSysLogModule();
    EXPECT_THAT(engine::ReadFile(SystemLogModule::LogFileFullPath()),
                testing::EndsWith(">>[EXPORT CRASH REPORTS][NUM: 1 ]<<\n \n2024_02_10_15_30_00\ncrashed\n \n"
                                  ">>[CRASH REPORTS EXPROT END]<<\n"));
    EXPECT_TRUE(engine::Device::CrashReports().empty());
}

TEST(RenderQuality, TheStoredLevelHoldsUnlessItIsMissingOrInvalid) {
    using Quality = RenderQualityManager;
    using enum Quality::RenderLevel;
    // Each case holds the stored value, the level after the preset and the level after the start.
    // Nothing stored must come first, because the later cases write the key. An invalid 7 behaves
    // like a missing value: low at first, then high, and the start stores what it chose.
    const std::tuple<std::optional<int>, Quality::RenderLevel, Quality::RenderLevel> cases[] = {
        {std::nullopt, LOWEND, HIGHEDN}, {1, MIDDLEEND, MIDDLEEND}, {7, LOWEND, HIGHEDN}};
    for (const auto& [stored, preset, started] : cases) {
        if (stored)
            Store::SetInt(Quality::RenderLevelSettingKey, *stored);
        Quality::PreSetRenderQuality();
        EXPECT_EQ(Quality::Level, preset);
        Quality::StartRenderQuality();
        EXPECT_EQ(Quality::Level, started);
        EXPECT_EQ(Quality::LevelSetting(), started);
    }
}

TEST(RenderQuality, RatesTheMemoryAtItsTwoThresholds) {
    // The pairs straddle the two limits: 1034 is low and 1035 middle, 2058 is middle and 2059
    // high.
    for (const auto& [megabytes, level] :
         {std::pair(1034, "*[LOW]*"), {1035, "*[MIDDLE]*"}, {2058, "*[MIDDLE]*"}, {2059, "*[HIGH]*"}}) {
        engine::Device::Facts().SystemMemoryMegabytes = megabytes;
        RenderQualityManager::StartRenderQuality();
        EXPECT_EQ(RenderQualityManager::MemoryLevelMessage(), level) << megabytes;
        EXPECT_EQ(RenderQualityManager::IsLowMemoryMachine(), megabytes == 1034);
    }
}

TEST(MemoryListeners, KeepTheirIdAndLeaveWhenDestroyed) {
    {
        iMemoryEventInterface listener;
        listener.RegisterListenMemoryEvent();
        listener.UnregisterListenMemoryEvent();
        listener.RegisterListenMemoryEvent();
        // Registering again after leaving results in a single entry under key 2, not a second one
        // beside it.
        EXPECT_THAT(cMemoryMonitor::MemoryEventListenerDict(), ElementsAre(testing::Key(2u)));
    }
    // The listener was still registered when its scope ended, so its destructor must have removed
    // the entry.
    EXPECT_TRUE(cMemoryMonitor::MemoryEventListenerDict().empty());
}

TEST(HelperObjects, ANewDelayReplacesTheOldAndNoHelperIsLentTwice) {
    CommonHelperObjectManager::BootUp();
    auto& pool = CommonHelperObjectManager::Instance();
    const auto helper = pool.GetInstance();
    const auto agent = helper->GetComponent<CommonHelperObjectAgent>();
    // The second delay starts at 1 second and ends at 3. At 2.9 the helper is still in use,
    // although the first delay would have ended at 2; at 3.1 it is gone.
    for (const float wait : {1.0f, 1.9f}) {
        agent->DelayDiscard(Seconds(2));
        RunSeconds(wait);
    }
    EXPECT_TRUE(agent->Used);
    RunSeconds(0.2f);
    EXPECT_FALSE(helper->IsActive());

    // The delay has already returned this helper. A second return must not list it twice, or the
    // next two requests would both get it.
    pool.Discard(helper);
    EXPECT_EQ(pool.GetInstance(), helper);
    EXPECT_NE(pool.GetInstance(), helper);
}

TEST(ObjectLinks, ALinkDoesNotReturnADummyThatWasLentAgain) {
    DummyObjectModuleManager::BootUp();
    auto& pool = DummyObjectModuleManager::Instance();
    const auto dummy = pool.GetInstance();
    const auto link = SceneObject::Create()->AddComponent<LinkToDummyObject>();
    link->LinkTo(dummy);
    link->GetTransform().SetPosition({1, 2, 3});
    RunFrames(2);
    EXPECT_EQ(dummy->Position(), Vec3(1, 2, 3));

    // The pool takes the dummy back behind the link's back and lends it out again. With two idle
    // frames the link can notice; with none it cannot, and Unlink must still leave the new
    // borrower's dummy alone.
    for (const int framesIdle : {2, 0}) {
        link->LinkTo(dummy);
        pool.Discard(dummy);
        RunFrames(framesIdle);
        EXPECT_EQ(pool.GetInstance(), dummy);
        link->Unlink();
        EXPECT_TRUE(dummy->IsValid()) << framesIdle;
    }

    // Here the direction is reversed: the follower takes the dummy's position at once, without a
    // frame, and gives the dummy back when deactivated.
    const auto follower = SceneObject::Create()->AddComponent<LinkByDummyObject>();
    follower->LinkBy(dummy);
    EXPECT_EQ(follower->GetTransform().Position(), Vec3(1, 2, 3));
    follower->Owner().SetActive(false);
    EXPECT_FALSE(dummy->IsValid());
}

TEST(ObjectLinks, SlavesFollowOnEvenFramesAndLeaveAltogether) {
    const auto master = SceneObject::Create();
    const auto slave = SceneObject::Create();
    // Linked twice on purpose: a single unbind further down must be enough to stop the following.
    NodeLinkManager::LinkObject(master, slave);
    NodeLinkManager::LinkObject(master, slave);
    master->GetTransform().SetPosition({5, 0, 0});
    RunFrames();
    // The first frame leaves the slave in place, and the second moves it to 5.
    EXPECT_EQ(slave->GetTransform().Position().x, 0);
    RunFrames();
    EXPECT_EQ(slave->GetTransform().Position().x, 5);

    slave->GetComponent<NodeLinkSlave>()->UnbindFromMaster(master->GetComponent<NodeLinkMaster>());
    master->GetTransform().SetPosition({7, 0, 0});
    RunFrames(2);
    EXPECT_EQ(slave->GetTransform().Position().x, 5);

    NodeLinkManager::LinkObject(master, slave);
    // A destroyed slave is dropped during the next frame, and a master with no slaves left
    // disables itself.
    slave->Destroy();
    RunFrames();
    EXPECT_TRUE(master->GetComponent<NodeLinkMaster>()->Slaves().empty());
    EXPECT_FALSE(master->GetComponent<NodeLinkMaster>()->IsEnabled());
}

TEST(UtilityHelper, IdListsAsText) {
    EXPECT_EQ(UtilityHelper::ArrayToString(std::array{3, 0, -1, 5}, false), "3|0|-1|5");
    // The flag leaves out values that are not above zero, here 0 and -1.
    EXPECT_EQ(UtilityHelper::ArrayToString(std::array{3, 0, -1, 5}, true), "3|5");
    // Leading blanks and a plus sign are accepted. Entries that are empty, not numeric, followed
    // by other characters or too large for an int are skipped without stopping the rest.
    EXPECT_THAT(UtilityHelper::StringToArray("4|x| +7|9z|99999999999|"), ElementsAre(4, 7));
    // The pair with a zero as its second number is left out.
    EXPECT_EQ(UtilityHelper::S2IntToString(std::array{S2Int{1, 5}, S2Int{2, 0}}, true), "1=5");
}

} // namespace
} // namespace DiroDA
