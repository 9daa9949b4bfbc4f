#include "playtest/commands.h"

#include "engine/core/text.h"
#include "playtest/nodes.h"

#include <nlohmann/json.hpp>

namespace playtest {
namespace {

using namespace engine;

constexpr int LongestBurst = 60;
// No screen holds a monkey for this many inputs unless there is no way out of it.
constexpr int InputsOfAStall = 1500;
// What the game logs, rightly, when the store refuses a save and when a battle is asked for during one.
constexpr const char* Refusals[] = {"[Player Archive Error]", "[Enter Combat Command Is Ignore]"};

// One is drawn before each burst. Store and network work again after it; the others last. The pauses let
// battles end, which a monkey would always leave.
constexpr const char* Mishaps[] = {
    "store fail",  "seconds 20",   "seconds 90", "clock +90", "clock +7200", "clock +90000",
    "clock -3600", "clock -90000", "ad reward",  "ad close",  "ad fail",     "ad none",
    "ad sheet",    "pay ok",       "pay fail",   "pay sheet", "network off",
};

void CheckHoldings(const std::string& document) {
    const auto archive = nlohmann::json::parse(document);
    for (const auto& holding : archive.at("OwnCurrencySet")) {
        if (!(holding.at("CurrencyAmount").get<double>() >= 0))
            throw Failure("the save holds " + holding.dump());
    }
}

void Storm(const Commands& commands, Driver& driver, int inputs) {
    for (const char* refusal : Refusals)
        driver.AllowError(refusal);
    std::set<std::string> seen;
    std::string lastState;
    int inputsWithoutChange = 0;
    while (inputs > 0) {
        const int burst = std::min(inputs, driver.Dice().Range(1, LongestBurst + 1));
        inputs -= burst;
        commands.Run(driver, {Mishaps[driver.Dice().Next() % std::size(Mishaps)], Format("monkey {0}", burst),
                              "store ok", "network on", "wait-idle"});

        const std::string document = StoredDocument();
        CheckHoldings(document);

        const std::vector<std::string> views = OpenViews();
        seen.insert(views.begin(), views.end());
        const std::string state = Join(views, " ");
        inputsWithoutChange = state == std::exchange(lastState, state) ? inputsWithoutChange + burst : 0;
        if (inputsWithoutChange > InputsOfAStall)
            throw Failure(Format("the screens have not changed in {0} inputs", inputsWithoutChange));
    }
    Print("The storm met " + Join(std::vector(seen.begin(), seen.end()), " "));
}

} // namespace

void AddStormCommands(Commands& commands) {
    commands.Add("storm N", [&commands](Driver& driver, Arguments& words) { Storm(commands, driver, words.Count()); });
}

} // namespace playtest
