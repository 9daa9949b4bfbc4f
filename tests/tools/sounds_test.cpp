/*
 * Follows the game's sound from its description to the speakers: the recordings in the pack, the
 * builder that turns YAML into recordings and banks, the SDL output, and the events that choose
 * what is played. Tests of the output let SDL write to a file and read the samples back. Tests of
 * the events put Notes in place of the output, so that Post returns the calls its events led to;
 * the last test swaps in real speakers again.
 */
#include "build_content/sound/sounds.h"

#include "engine/assets/catalog.h"
#include "engine/audio/audio.h"
#include "engine/audio/audio_output.h"
#include "engine/audio/sound_bank.h"
#include "engine/core/files.h"
#include "engine/core/guard.h"
#include "engine/scene/scene_object.h"
#include "support/engine_test.h"

#include <gmock/gmock.h>

#include <chrono>
#include <cstring>
#include <fstream>
#include <thread>

namespace engine {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

std::vector<int16_t> ReadSamples(const std::filesystem::path& file) {
    constexpr size_t HeaderBytes = 44;
    // Takes everything after the header as 16-bit samples. For what SDL's disk driver wrote, this
    // merely drops the first 22 samples, which hardly matters in a count over whole recordings.
    const std::string bytes = ReadFile(file).substr(HeaderBytes);
    std::vector<int16_t> samples(bytes.size() / 2);
    std::memcpy(samples.data(), bytes.data(), bytes.size());
    return samples;
}

TEST(Recordings, AreAudibleWithoutClippingAndStartAndEndWithoutAClick) {
    const std::set<std::string> loops = {"title", "battle", "boss"};
    const auto files = ListFiles(support::PackFolder() / "sound", ".wav");
    // There must be more files than loops, so an empty folder cannot pass and at least one
    // recording goes through the checks for a silent start and end.
    ASSERT_GT(files.size(), loops.size());
    for (const auto& file : files) {
        SCOPED_TRACE(file);
        const auto samples = ReadSamples(file);
        const auto [lowest, highest] = std::ranges::minmax(samples);
        // The signs turn both values into int, which gives std::max two equal types and lets
        // -32768 become 32768 without overflow.
        EXPECT_THAT(std::max(-lowest, +highest), testing::AllOf(testing::Gt(2'000), testing::Lt(20'000)));
        if (!loops.contains(file.stem())) {
            EXPECT_EQ(samples.front(), 0);
            EXPECT_EQ(samples.back(), 0);
            continue;
        }
        // The step across the seam is no larger than those just before it.
        int largestStep = 0;
        // Looks at the last hundredth of a second only, as the step at the seam has to fit in with
        // the sound right there.
        for (size_t i = samples.size() - SoundSampleRate / 100; i < samples.size(); ++i)
            largestStep = std::max(largestStep, std::abs(samples[i] - samples[i - 1]));
        EXPECT_LE(std::abs(samples.front() - samples.back()), largestStep);
    }
}

// Writes all three sources anew, builds them and opens the pack, which the tests that play or load
// something afterwards need. A second call with the same folder acts as an edit of the sources.
std::vector<std::string> BuildSoundsFrom(const support::TempFolder& folder, const char* sounds, const char* bank) {
    WriteFile(folder / "source/sound/instruments.yaml", "beep: [{wave: sine}]");
    WriteFile(folder / "source/sound/sounds/all.yaml", sounds);
    WriteFile(folder / "source/sound/banks/Bank.yaml", bank);
    content::Build build(folder / "source", folder / "pack");
    content::BuildSounds(build);
    build.OpenPack();
    return build.Refusals();
}

TEST(SoundBuilder, PlaysTheWrittenPitchAndFollowsAnEdit) {
    const support::TempFolder folder;
    for (const auto& [sounds, hertz] : {std::pair("a: {tracks: [{instrument: beep, notes: A4}]}", 440),
                                        std::pair("a: {chords: Am, tracks: [{instrument: beep, notes: 10}]}", 523)}) {
        ASSERT_THAT(BuildSoundsFrom(folder, sounds, "{}"), IsEmpty());
        const auto samples = ReadSamples(folder / "pack/sound/a.wav");
        int cycles = 0;
        // Counts the rises through zero in the first quarter of a second, one for each cycle: 440
        // Hz gives about 110, times four is 440 again. The product moves in steps of 4, hence the
        // tolerance of 5.
        for (size_t i = 1; i < SoundSampleRate / 4; ++i)
            cycles += samples.at(i - 1) < 0 && samples.at(i) >= 0;
        EXPECT_NEAR(cycles * 4, hertz, 5);
    }
}

// SDL's disk driver writes to a file what the speakers would play.
void PlayInto(const std::filesystem::path& file) {
    // SDL reads these variables when the audio device is opened, so this must run before
    // OpenSpeakers.
    setenv("SDL_AUDIODRIVER", "disk", 1);
    setenv("SDL_DISKAUDIOFILE", file.c_str(), 1);
    // Waits a millisecond between two writes instead of the time a buffer takes to play, so the
    // file grows much faster than in real time.
    setenv("SDL_DISKAUDIODELAY", "1", 1);
}

// Returns only once the file has grown this far, so the speakers must be open and still writing.
// With no file there, file_size throws.
void WaitForSize(const std::filesystem::path& file, size_t bytes) {
    while (std::filesystem::file_size(file) < bytes)
        std::this_thread::sleep_for(std::chrono::milliseconds(5));
}

TEST(Speakers, RepeatOnlyTheMusicThatLoops) {
    const support::TempFolder folder;
    ASSERT_THAT(BuildSoundsFrom(folder, "a: {tracks: [{instrument: beep, notes: A4}]}", "{}"), IsEmpty());
    const auto recordingSize = std::filesystem::file_size(folder / "pack/sound/a.wav");
    const auto file = folder / "played.raw";
    PlayInto(file);

    // How many samples are heard in a time that holds the recording at least five times. In which format SDL writes
    // them depends on its version.
    const auto samplesHeard = [&](const auto& play) {
        auto speakers = OpenSpeakers();
        play(Require(speakers.get()));
        // Fifteen times the recording's bytes hold it five times as long as SDL's format takes up
        // to three times the bytes for the same stretch of sound.
        WaitForSize(file, std::filesystem::file_size(file) + 15 * recordingSize);
        // Closed before the file is read, so that it no longer grows.
        speakers.reset();
        return std::ranges::count_if(ReadSamples(file), [](int16_t sample) { return sample != 0; });
    };
    // A single playing of the effect is the measure for the other two, which makes the result
    // independent of the format: music without a loop comes to about 1, and music with one must
    // pass 3.
    const double once = samplesHeard([](AudioOutput& speakers) { speakers.PlayEffect("a"); });
    ASSERT_GT(once, 0);
    EXPECT_NEAR(samplesHeard([](AudioOutput& speakers) { speakers.PlayMusic("a", false, 0); }) / once, 1, 0.2);
    EXPECT_GT(samplesHeard([](AudioOutput& speakers) { speakers.PlayMusic("a", true, 0); }) / once, 3);
}

TEST(SoundBuilder, RefusesBadDescriptionsByPlaceAndValue) {
    const std::tuple<const char*, const char*, const char*> cases[] = {
        {"a: {tracks: [{instrument: harp, notes: C4}]}", "{}", "harp"},
        {"a: {tracks: [{instrument: beep, notes: C4 H4}]}", "{}", "'H4'"},
        {"a: {tracks: [{instrument: beep, notes: C4 D4 | E4}]}", "{}", "bar line"},
        {"a: {loop: true, tracks: [{instrument: beep, notes: C4}]}", "{}", "needs chords"},
        {"{}", "events: {Tap: {play: [ghost]}}", "ghost"}};
    for (const auto& [sounds, bank, reason] : cases) {
        EXPECT_THAT(BuildSoundsFrom(support::TempFolder(), sounds, bank),
                    ElementsAre(testing::AllOf(HasSubstr(".yaml:1"), HasSubstr(reason))));
    }
}

class AudioTest : public testing::Test {
protected:
    struct Notes : AudioOutput {
        explicit Notes(std::vector<std::string>& heard) : heard(heard) {}
        void PlayEffect(const std::string& sound) override { heard.push_back(sound); }
        // Leaves no note, and neither does SetPaused, so the lists that the tests expect do not
        // show these calls.
        void StopEffects() override {}
        void PlayMusic(const std::string& sound, bool loop, float) override {
            heard.push_back((loop ? "loop " : "once ") + sound);
        }
        void StopMusic(float) override { heard.push_back("stop"); }
        void SetPaused(bool) override {}

        std::vector<std::string>& heard;
    };

    AudioTest() {
        Catalog::Open(support::PackFolder());
        for (const char* bank : {"Music", "GeneralUI", "Battle", "Unknown"})
            Audio::LoadBank(bank);
        Audio::SetOutput(std::make_unique<Notes>(heard_));
    }
    // The output holds a reference to heard_, which is destroyed after this body; Audio must let
    // go of it first.
    ~AudioTest() override { Audio::SetOutput(nullptr); }

    std::vector<std::string> Post(std::initializer_list<const char*> events) {
        for (const char* event : events)
            Audio::PostEvent(event, source_);
        // Empties the list as it hands it over, so each call returns only what its own events
        // caused.
        return std::exchange(heard_, {});
    }

    std::vector<std::string> heard_;
    Ref<SceneObject> source_ = SceneObject::Create();
};

TEST_F(AudioTest, MusicReplacesMusicButALoopIsNotRestarted) {
    // MainTitle loops and is started once for two events; Victory does not loop and is started for
    // each.
    EXPECT_THAT(Post({"UnMute_Music", "PlayMusic", "MainTitle", "MainTitle", "Stage_1", "Victory", "Victory"}),
                ElementsAre("loop title", "loop battle", "once victory", "once victory"));
    EXPECT_THAT(Post({"MainTitle", "StopMusic", "MainTitle"}), ElementsAre("loop title", "stop", "loop title"));
}

TEST_F(AudioTest, EachGroupIsMutedOnItsOwn) {
    // The boss music is asked for while music is muted and makes no sound, but it is remembered:
    // UnMute_Music starts it below. Effects are still heard until Mute_SE.
    EXPECT_THAT(Post({"Mute_Music", "Stage_1_Boss", "slime_hit_by_fire", "no_such_event"}),
                ElementsAre("stop", "fire", "on_slime"));
    EXPECT_THAT(Post({"Mute_SE", "button_click", "UnMute_Music"}), ElementsAre("loop boss"));
}

TEST_F(AudioTest, ASwitchHoldsOverAState) {
    const support::TempFolder folder;
    // One recording under three names, since only the name that is heard matters. Step plays a
    // until the group Floor has a value; in the end the state still says wood, but the switch on
    // the source says ice and wins.
    BuildSoundsFrom(folder, "{a: &s {tracks: [{instrument: beep, notes: x}]}, b: *s, c: *s}",
                    "events: {Step: {play: [a], group: Floor, cases: {wood: [b], ice: [c]}}}");
    Audio::LoadBank("Bank");
    EXPECT_THAT(Post({"Step"}), ElementsAre("a"));
    Audio::SetState("Floor", "wood");
    EXPECT_THAT(Post({"Step"}), ElementsAre("b"));
    Audio::SetSwitch("Floor", "ice", source_);
    EXPECT_THAT(Post({"Step"}), ElementsAre("c"));
}

TEST_F(AudioTest, TheMixerTakesEveryKindOfEvent) {
    const support::TempFolder folder;
    const auto file = folder / "played.raw";
    PlayInto(file);
    auto speakers = OpenSpeakers();
    ASSERT_TRUE(speakers);
    Audio::SetOutput(std::move(speakers));

    // Reads on in what is played, from where it last stopped, until a whole second is silent or one is not. Fades and
    // loading go by the real clock, so it is not known how many seconds come first.
    std::ifstream played(file, std::ios::binary);
    // A block counts as silent only if all its bytes are zero. After 200 blocks without the wanted
    // outcome it gives up and returns false.
    const auto comesTo = [&](bool sound) {
        constexpr int Patience = 200;
        std::string second(SoundSampleRate * sizeof(int16_t), '\0');
        for (int i = 0; i < Patience; ++i) {
            // The whole block must be written before it is read: a read past the end would set the
            // stream's fail state, and tellg would return -1 from then on.
            WaitForSize(file, static_cast<size_t>(played.tellg()) + second.size());
            played.read(second.data(), std::ssize(second));
            if ((second.find_first_not_of('\0') != second.npos) == sound)
                return true;
        }
        return false;
    };
    // The order matters: UnMute_Music brings back the music that Mute_Music silenced in the pair
    // before it.
    const std::pair<const char*, const char*> startAndEnd[] = {
        {"Reward", "Mute_SE"}, {"MainTitle", "StopMusic"}, {"Stage_1", "Mute_Music"}, {"UnMute_Music", "Defeat"}};
    for (const auto& [start, end] : startAndEnd) {
        // Passes over what was written before the event, so that earlier sound cannot count as its
        // effect.
        played.seekg(0, std::ios::end);
        Post({start});
        ASSERT_TRUE(comesTo(true)) << start;
        Post({end});
        ASSERT_TRUE(comesTo(false)) << end;
    }
    EXPECT_THAT(support::TakeMessages(), IsEmpty());
}

} // namespace
} // namespace engine
