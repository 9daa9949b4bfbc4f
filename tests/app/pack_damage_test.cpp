// Changes to the content pack that keep every file's size. NIVO_PACK_CHANGES asks for more of them than the usual few.
#include "engine/assets/catalog.h"
#include "engine/audio/audio_output.h"
#include "engine/core/files.h"
#include "engine/core/format.h"
#include "engine/core/records/value.h"
#include "engine/device/application.h"
#include "support/engine_test.h"

#include <gmock/gmock.h>
#include <sys/inotify.h>
#include <sys/wait.h>
#include <unistd.h>

#include <iostream>
#include <random>

namespace engine {
namespace {

namespace fs = std::filesystem;
using testing::HasSubstr;

constexpr int UsualChanges = 16;

class PackDamage : public testing::Test {
protected:
    // Each test damages a copy of its own, so the shared pack stays intact and can serve for
    // repairs.
    PackDamage() { fs::copy(support::PackFolder(), pack_, fs::copy_options::recursive); }

    void FlipABit(const fs::path& file) {
        std::string bytes = ReadFile(file);
        // The remainder is taken before the shift, so exactly one of the eight bits flips: the
        // content always differs while the size stays. The file must not be empty.
        bytes[random_() % bytes.size()] ^= static_cast<char>(1 << random_() % 8);
        WriteFile(file, bytes);
    }

    // The command starts with a program's name. Tells whether it opened the file.
    bool Run(const std::string& command, const fs::path& watched) {
        // The watch has to exist before the program starts, or its opening of the file would be
        // missed. Being non-blocking, the later read returns at once when there was none.
        const int watch = inotify_init1(IN_NONBLOCK | IN_CLOEXEC);
        EXPECT_GE(inotify_add_watch(watch, watched.c_str(), IN_OPEN), 0);
        // Each run starts without a save. A program that hangs is ended after 120 seconds with
        // status 124, which matches neither of the statuses that the tests expect.
        const std::string line =
            Format("cd '{0}' && rm -rf save && SDL_VIDEODRIVER=dummy SDL_AUDIODRIVER=dummy timeout 120 '{1}'/bin/{2} "
                   "--content pack --data save >output 2>&1",
                   folder_.Path().string(), support::BuildFolder().string(), command);
        const int status = std::system(line.c_str());
        status_ = WIFEXITED(status) ? WEXITSTATUS(status) : -1;
        output_ = ReadFile(folder_ / "output");
        inotify_event event;
        // One event is proof enough. Events on a watched file carry no name, so the bare structure
        // has room for it.
        const bool opened = read(watch, &event, sizeof event) > 0;
        close(watch);
        return opened;
    }

    void ExpectEndedNaming(const fs::path& file) {
        EXPECT_EQ(status_, 1) << file;
        EXPECT_THAT(output_, HasSubstr(Format("cannot be used: '{0}'", file.lexically_relative(pack_).string())));
    }

    void Repair(const fs::path& file) {
        // Has to follow each change, or the next run could end at the previous file instead of its
        // own.
        WriteFile(file, ReadFile(support::PackFolder() / file.lexically_relative(pack_)));
    }

    support::TempFolder folder_;
    // Declared after the folder because it is initialised from it.
    const fs::path pack_ = folder_ / "pack";
    // The fixed seed makes every run of a test damage the same bits.
    std::mt19937 random_{1};
    int status_ = 0;
    std::string output_;
};

TEST_F(PackDamage, EndsTheRunWithTheNameOfTheFileUnlessThatIsNeverRead) {
    const std::string steps = (support::SourceFolder() / "tests/journeys/steps").string();
    WriteFile(folder_ / "script.play", Format("include {0}/log_in.play\nscreenshot home.png\n"
                                              "include {0}/to_battle.play\nseconds 3\nscreenshot battle.png\nfight\n",
                                              steps));
    // The index and each folder take turns, so that a few changes reach every kind of file.
    std::map<fs::path, std::vector<fs::path>> kinds;
    // Groups by the first part of the path: pages/battle_0.runs falls under pages, while a file at
    // the top, such as the index, is a group of its own.
    for (const fs::path& file : ListFiles(pack_))
        kinds[*file.lexically_relative(pack_).begin()].push_back(file);

    const char* asked = std::getenv("NIVO_PACK_CHANGES");
    const int changes = asked ? std::stoi(asked) : UsualChanges;
    int read = 0;
    for (int change = 0; change < changes; ++change) {
        // With 16 changes and, say, 6 groups, each group gets two turns and the first four a
        // third.
        const auto& files = std::next(kinds.begin(), change % std::ssize(kinds))->second;
        const fs::path& file = files[random_() % files.size()];
        FlipABit(file);
        // A damaged file that was opened must end the run under its own name; one that was not
        // opened must not disturb it.
        if (Run("playtest script.play", file)) {
            ++read;
            ExpectEndedNaming(file);
        } else {
            EXPECT_EQ(status_, 0) << output_;
        }
        Repair(file);
    }
    // Without this the test could pass on changes that no run ever came across.
    EXPECT_GT(read, 0);
    std::cout << read << " of " << changes << " changes were in files that the run read\n";
}

// The window reads pages as it draws, and libraries open the fonts and sounds. A table must be found out before an
// operation needs it.
TEST_F(PackDamage, EndsTheGameItself) {
    for (const char* name :
         {"pages/battle_0.runs", "fonts/Mplus2-ExtraBold.otf", "sound/title.wav", "tables/GachaPoolData.bin"}) {
        // One file for each way of reading, repaired before the next so that each run has a single
        // cause to name.
        FlipABit(pack_ / name);
        Run("nivo", pack_ / name);
        ExpectEndedNaming(pack_ / name);
        Repair(pack_ / name);
    }
}

TEST_F(PackDamage, AWrongTablePasswordEndsTheGameWithTheNameOfTheSetting) {
    Value settings = ParseJson(ReadFile(support::SourceFolder() / "config/settings.json"));
    settings.Set("table_password", "wrong");
    WriteFile(folder_ / "wrong.json", WriteJson(settings));
    // The pack is undamaged here, so the setting alone can end the game. Whether the pack was
    // opened does not matter.
    Run("nivo --settings wrong.json", pack_);
    EXPECT_EQ(status_, 1);
    EXPECT_THAT(output_, HasSubstr("nivo: The setting \"table_password\""));
}

// Playtest has no speakers, so its runs read no recording.
TEST_F(PackDamage, NoDamagedOrVanishedRecordingIsPlayed) {
    // Has to be set before the speakers are opened, so that the test needs no sound hardware.
    setenv("SDL_AUDIODRIVER", "dummy", 1);
    Catalog::Open(pack_);
    const auto speakers = OpenSpeakers();
    ASSERT_TRUE(speakers);
    const auto recordings = ListFiles(pack_, ".wav");
    for (const fs::path& file : recordings) {
        // One recording vanishes and the others get a flipped bit, so both kinds of loss go
        // through the same call.
        if (file == recordings.front())
            fs::remove(file);
        else
            FlipABit(file);
        speakers->PlayEffect(file.stem());
        EXPECT_EQ(support::TookFailure(file.filename().string()), 1);
    }
    // The first failure stays the fatal message, although each later recording reported its own.
    EXPECT_THAT(Application::FatalMessage(), testing::Optional(HasSubstr(recordings.front().filename().string())));
}

} // namespace
} // namespace engine
