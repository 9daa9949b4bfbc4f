// The programs as a user starts them: their output and their exit status.
#include "build_content/art/atlases.h"
#include "build_content/templates.h"
#include "engine/assets/pack_index.h"
#include "engine/core/files.h"
#include "engine/core/format.h"
#include "engine/device/store/key_value_store.h"
#include "engine/render/images/bitmap.h"
#include "support/child_process.h"
#include "support/engine_test.h"

#include <gmock/gmock.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>

namespace engine {
namespace {

using testing::HasSubstr;

// A pack of its own keeps the tests of playtest apart from the game's screens.
constexpr const char* DemoScene = R"(
GameBootUp:
  children:
    - name: UIView_Demo
      size: [720, 1280]
      Canvas: {sortingOrder: 1}
      children:
        - {name: Cell, rect: [0, 0, 200, 100], Label: {text: first}, Button: {}}
        - {name: Cell, rect: [0, 200, 200, 100], Label: {text: "second #2"}, Button: {}}
        - {name: Hidden, active: false}
        - name: Field
          rect: [0, 400, 400, 100]
          InputField: {label: Typed}
          children: [{name: Typed, Label: {}}]
    - name: UIView_Cover
      size: [720, 1280]
      Canvas: {sortingOrder: 2}
      children: [{name: Lid, rect: [0, 0, 200, 100], Button: {}}]
)";

// Every test has a folder of its own, which holds its inputs, its saves and the output of its last
// run.
class Programs : public testing::Test {
protected:
    struct Outcome {
        int status;
        std::string output;
    };

    // The command starts with a program's name, and runs in the test's folder without a display.
    Outcome Run(const std::string& command) {
        // Without these variables the program cannot find the display of whoever runs the tests.
        // The runtime folder is replaced as well, because a Wayland socket would be looked for
        // there.
        const std::string line = Format("cd '{0}' && env -u DISPLAY -u WAYLAND_DISPLAY -u SDL_VIDEODRIVER "
                                        "XDG_RUNTIME_DIR=\"$PWD\" '{1}'/bin/{2} >output 2>&1",
                                        folder_.Path().string(), support::BuildFolder().string(), command);
        const int status = std::system(line.c_str());
        // Each run overwrites the output, so it is read back at once.
        return {WIFEXITED(status) ? WEXITSTATUS(status) : -1, ReadFile(folder_ / "output")};
    }

    Outcome PlayDemo(const std::string& script, const std::string& options = "") {
        // The pack is built at the first call only, and a test that plays several scripts uses it
        // again.
        if (!std::filesystem::exists(folder_ / "demo")) {
            WriteFile(folder_ / "source/scenes/GameBootUp.yaml", DemoScene);
            content::Build build(folder_ / "source", folder_ / "demo");
            // The order matters: the sources are read before templates are written from them, and
            // the pack is opened after all three steps.
            for (const auto step : {content::ReadTemplateSources, content::CopyFonts, content::WriteTemplates})
                step(build);
            build.OpenPack();
        }
        WriteFile(folder_ / "script.play", script);
        // The script comes through standard input, which is why failures name it as "-".
        return Run("playtest --content demo " + options + " - <script.play");
    }

    support::TempFolder folder_;
};

TEST_F(Programs, TheGameAnswersBadInputWithOneLineAndAFailureStatus) {
    WriteFile(folder_ / "broken.json", "{\"table_password\": ");
    // Valid JSON that lacks a setting, unlike the file above, which breaks off in the middle.
    WriteFile(folder_ / "short.json", "{\"table_password\": \"x\"}");
    WriteFile(folder_ / "torn/catalog.json", "{\"assets\": {");
    WriteFile(folder_ / "damaged/store.db", "this was a saved game once");
    std::filesystem::copy(support::PackFolder(), folder_ / "cut", std::filesystem::copy_options::recursive);
    std::filesystem::resize_file(folder_ / "cut/sound/title.wav", 100);
    // The test itself holds this store open through all the cases, so a game started on the same
    // folder finds it taken.
    KeyValueStore::Open(folder_ / "busy");

    // Each case has one thing wrong. Most name a usable data folder, so that the message comes
    // from the option under test; the last has nothing wrong but the missing display. The path
    // below broken.json cannot be created, because that is a file and not a folder.
    const std::pair<const char*, const char*> cases[] = {{"--colour red", "--colour"},
                                                         {"--data ok --settings absent.json", "absent.json"},
                                                         {"--data ok --settings broken.json", "is damaged"},
                                                         {"--data ok --settings short.json", "assembly_password"},
                                                         {"--data ok --content absent", "content pack in absent"},
                                                         {"--data ok --content torn", "content pack in torn"},
                                                         {"--data ok --content cut", "title.wav"},
                                                         {"--data broken.json/save", "cannot be written"},
                                                         {"--data damaged", "left as it is"},
                                                         {"--data busy", "already running"},
                                                         {"--data ok", "no display"}};
    for (const auto& [options, message] : cases) {
        const Outcome outcome = Run(std::string("nivo ") + options);
        EXPECT_THAT(outcome.status, testing::AnyOf(1, 2)) << options;
        EXPECT_THAT(outcome.output, HasSubstr(message));
        // Exactly one line break: neither silence nor a trail of follow-up messages will do.
        EXPECT_EQ(std::ranges::count(outcome.output, '\n'), 1) << outcome.output;
    }
}

TEST_F(Programs, TheGameGoesOnWhenNobodyReadsItsOutputAnyMore) {
    int ends[2];
    ASSERT_EQ(pipe(ends), 0);
    // Closed before the fork, so neither process holds the reading end and any write to the pipe
    // fails.
    close(ends[0]);
    const std::string program = support::BuildFolder() / "bin/nivo";
    const pid_t game = fork();
    if (game == 0) {
        dup2(ends[1], STDERR_FILENO);
        execl(program.c_str(), program.c_str(), "--colour", nullptr);
        // Reached only if the program could not be started. It leaves without running the test's
        // own exit handlers, and its status differs from the expected 2.
        _exit(127);
    }
    close(ends[1]);
    int status = 0;
    waitpid(game, &status, 0);
    // A write to such a pipe raises SIGPIPE, which ends a process by default. A normal exit with
    // the status for a bad option shows that the game got past it.
    EXPECT_TRUE(WIFEXITED(status) && WEXITSTATUS(status) == 2) << status;
}

TEST_F(Programs, TheGameRecordsEveryErrorOfItsStartUpInTheExceptionLog) {
    std::filesystem::copy(support::PackFolder(), folder_ / "pack", std::filesystem::copy_options::recursive);
    std::string catalog = PackIndex::Unseal(ReadFile(folder_ / "pack/catalog.json"));
    // Puts the word in front of one asset's key, so that the asset can no longer be found under
    // its name. If the key is not in the catalog, the insertion throws and the test fails.
    catalog.insert(catalog.find("++/BasicWidget/SoundInit"), "mislaid");
    // Sealed anew, so that the index itself is accepted and the loss shows only when the asset is
    // asked for.
    WriteFile(folder_ / "pack/catalog.json", PackIndex::Seal(catalog));

    // With exec, timeout takes the place of the shell. The signal sent below therefore reaches
    // timeout, which passes it on to the game.
    support::ChildProcess game({"sh", "-c",
                                Format("cd '{0}' && SDL_VIDEODRIVER=dummy SDL_AUDIODRIVER=dummy exec timeout 120 "
                                       "'{1}'/bin/nivo --content pack --data save 2>&1",
                                       folder_.Path().string(), support::BuildFolder().string())});
    std::vector<std::string> printed;
    while (const auto line = game.TryReadLine()) {
        if (!line->starts_with("Error: ") && !line->starts_with("Exception: "))
            continue;
        // The first error is enough to stop the game, and the signal is sent only once. Reading
        // goes on, since errors printed until the end belong in the log too.
        if (printed.empty())
            kill(game.Id(), SIGTERM);
        // Drops the leading word, so "Error: x" is looked up as "x" and the log may introduce it
        // in its own way.
        printed.push_back(line->substr(line->find(' ') + 1));
    }

    // With nothing printed, the loop over the errors would prove nothing.
    ASSERT_THAT(printed, testing::Not(testing::IsEmpty()));
    const auto logs = ListFiles(folder_ / "save/ExceptionLog");
    ASSERT_EQ(logs.size(), 1);
    for (const std::string& error : printed)
        EXPECT_THAT(ReadFile(logs.front()), HasSubstr(error));
}

TEST_F(Programs, TheGameFailsWhenItsSaveIsGoneAtTheEndAndCannotBeWrittenAnew) {
    // Makes the name of the new store a folder with something in it, so no file can take its
    // place.
    WriteFile(folder_ / "save/store.db.new/in the way", "");
    // Waits until the exception log appears or the game has ended, then removes the store, stops
    // the game and passes on its status through wait. A semicolon follows cd because && would take
    // it into the background together with the game, and the later paths would miss the folder.
    const std::string line =
        Format("cd '{0}'; SDL_VIDEODRIVER=dummy SDL_AUDIODRIVER=dummy '{1}'/bin/nivo --data save >output 2>&1 & "
               "while kill -0 $! && ! [ -e save/ExceptionLog ]; do sleep 0.1; done; rm save/store.db; kill $!; wait $!",
               folder_.Path().string(), support::BuildFolder().string());
    const int status = std::system(line.c_str());
    EXPECT_TRUE(WIFEXITED(status) && WEXITSTATUS(status) == 1) << status;
    EXPECT_THAT(ReadFile(folder_ / "output"),
                testing::ContainsRegex("^nivo: The saved game .*save/store.db .* kept as .*save/store.db.rescued-1\n"));
    EXPECT_TRUE(std::filesystem::exists(folder_ / "save/store.db.rescued-1"));
}

TEST_F(Programs, PlaytestDrivesTheScreensAndGoesOnInASecondProcess) {
    // The inner include names its file without the folder, so it is resolved beside the script
    // that contains it. The text after # is a comment in the script.
    WriteFile(folder_ / "parts/write.play", "tap Demo/Field # focuses it\ninclude type.play\n");
    WriteFile(folder_ / "parts/type.play", "type hello\nframes 1\n");
    const Outcome outcome = PlayDemo(R"(
        wait-view Demo
        print-views
        expect-text Demo/Cell[1] "second #2"
        expect-inactive Demo/Hidden
        include parts/write.play
        print-text Demo/Field
        print-tree Cover
        monkey 50
        screenshot picture.png
        restart
        expect-text Demo/Field ""
        print-text Demo/Cell)");
    EXPECT_EQ(outcome.status, 0);
    // Only the print commands write anything. The last line is "first" because a name shared by
    // two cells, given without an index, means the first of them.
    EXPECT_EQ(outcome.output, "Demo Cover\nhello\nUIView_Cover [0, 0, 720, 1280]\n  Lid [0, 0, 200, 100]\nfirst\n");
    EXPECT_EQ(Bitmap::FromPng(ReadFile(folder_ / "picture.png")).height, 1280);
}

TEST_F(Programs, PlaytestStoresChecksAndPrintsTheSave) {
    WriteFile(folder_ / "save.json", R"({"Quest": {"QuestId": 4}, "Amount": 2.0})");
    // The stored 2.0 has to equal 2 when compared, yet be printed as 2.0. The last line is wrong
    // on purpose: it asks for 5 where the save holds 4, which gives status 1.
    const Outcome outcome =
        PlayDemo("restart\nexpect-save /Amount 2\nprint-save\nexpect-save /Quest/QuestId 5\n", "--save save.json");
    EXPECT_EQ(outcome.status, 1);
    EXPECT_THAT(outcome.output, HasSubstr(R"({"Quest":{"QuestId":4},"Amount":2.0})"));
    EXPECT_THAT(outcome.output, HasSubstr("the save holds 4 at /Quest/QuestId"));
}

TEST_F(Programs, PlaytestNamesTheLineThatFailedTheReasonAndTheOpenScreens) {
    // Cover is sorted above Demo, and its lid has the same rectangle as the first cell, so a tap
    // on that cell lands on the lid.
    const std::pair<const char*, const char*> cases[] = {{"tap Demo/Cell", "UIView_Cover/Lid takes the hit"},
                                                         {"tap Demo/Hidden", "is not active"},
                                                         {"expect-inactive Demo/Typo", "no node"},
                                                         {"expect-text Demo/Cell last", "the text is \"first\""},
                                                         {"wait-gone Cover 0.5", "within 0.5 s"},
                                                         {"frames many", "expected a number"},
                                                         {"dance", "no such command"}};
    for (const auto& [line, reason] : cases) {
        // The line under test is the second of the script, after the restart, hence the "-:2:"
        // expected below.
        const Outcome outcome = PlayDemo(Format("restart\n{0}\n", line));
        EXPECT_EQ(outcome.status, 1) << line;
        EXPECT_THAT(outcome.output, testing::AllOf(HasSubstr(Format("-:2: {0}", line)), HasSubstr(reason),
                                                   HasSubstr("open screens: Demo Cover")));
    }
}

} // namespace
} // namespace engine
