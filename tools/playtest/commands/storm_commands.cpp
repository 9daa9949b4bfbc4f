#include "playtest/commands.h"

#include "engine/core/text.h"
#include "playtest/commands/spending_audit.h"
#include "playtest/nodes.h"
#include "publisher/ads_actuator.h"
#include "publisher/payment_actuator.h"

namespace playtest {
namespace {

using namespace engine;

constexpr int LongestBurst = 60;
// No screen holds a monkey for this many inputs unless there is no way out of it.
constexpr int InputsOfAStall = 1500;
// What the game logs, rightly, when the store refuses a save, when a battle is asked for during one, and when a late
// purchase has its dialog closed while the scene changes.
constexpr const char* Refusals[] = {"[Player Archive Error]", "[Enter Combat Command Is Ignore]",
                                    "[NO Opened Normal UI View][UiViewName: ShopItemPurchaseOpView ]"};

// One is drawn before each burst. Store and network work again after it; the others last. The pauses let
// battles end, which a monkey would always leave.
constexpr const char* Mishaps[] = {
    "store fail",  "seconds 20",   "seconds 90", "clock +90", "clock +7200", "clock +90000",
    "clock -3600", "clock -90000", "ad reward",  "ad close",  "ad fail",     "ad none",
    "ad sheet",    "pay ok",       "pay fail",   "pay sheet", "network off",
};

// What holds up the saves during a spree. The first has all but one request refused, the second has them queue up.
constexpr const char* Hindrances[] = {"store fail", "network off"};

// The ways to pay or spend, from the hub and back to it. A monkey hardly ever walks one twice before a save.
// A star marks a stepper, which is tapped to its end.
constexpr const char* Sprees[] = {
    "OCX_BTNShopOff WidgetCtlLayer2_Real_CurrencySeller OCX_BTNConfirm OCX_BTNItemClose OCX_Shop_BGClose",
    "OCX_BTNShopOff WidgetCtlLayer2_ADSeller OCX_BTNConfirm OCX_BTNItemClose OCX_Shop_BGClose",
    "OCX_BTNShopOff WidgetCtlLayer2_Virtual_CurrencySeller OCX_BTNConfirm OCX_BTNItemClose OCX_Shop_BGClose",
    ("OCX_BTNDungeonOff OCX_Dungeon_Protype_Gold OCX_BTN_DifficultyReduce OCX_BTN_WipeOut OCX_BTN_WipeTimeAdd* "
     "OCX_BTN_WipeOutConfirm OCX_BTNItemClose OCX_CloseBtn OCX_BTN_Entry"),
    "OCX_BTNGachaOff OCX_Gacha_BTN10TImes OCX_CloseBTN OCX_Gacha_BTNFreeAds OCX_CloseBTN",
    "OCX_BTNPanelClose OCX_BtnFirstCharge OCX_BtnBuy OCX_BTNItemClose OCX_CloseBtn",
    "OCX_BTNPanelClose OCX_BtnExpedition OCX_BTN_SetOut OCX_BTN_Skip OCX_BTN_FreeADs OCX_Btn_Expedition_Completed",
    "OCX_BTNPanelClose OCX_BtnTask",
};
constexpr int BurstsPerSpree = 2;
constexpr int RoundsOfASpree = 2;
constexpr int TapsOnAStepper = 50;

void TapIfReachable(Driver& driver, const std::string& step) {
    const std::string name = step.substr(0, step.find('*'));
    for (const std::string& view : OpenViews()) {
        if (const Ref<SceneObject> node = FindNode(view + "/" + name); node && TapObstacle(*node).empty()) {
            for (int taps = name == step ? 1 : TapsOnAStepper; taps > 0; --taps)
                driver.Tap(CenterOf(*node));
            return driver.RunSeconds(0.6);
        }
    }
}

void GoOnASpree(const Commands& commands, Driver& driver) {
    const std::vector<std::string> answers = PublisherSettingLines();
    commands.Run(driver, {Hindrances[driver.Dice().Next() % std::size(Hindrances)], "pay ok", "ad reward"});
    const std::string_view route = Sprees[driver.Dice().Next() % std::size(Sprees)];
    for (int round = 0; round < RoundsOfASpree; ++round)
        for (const std::string& step : Split(route, ' '))
            TapIfReachable(driver, step);
    commands.Run(driver, {"store ok", "network on", "wait-idle"});
    if (FindNode("BattleFieldMainUi"))
        commands.Run(driver, "fight");
    for (const std::string& answer : answers)
        commands.Run(driver, answer);
}

// With the clock put back under it, a purchase is rightly refused for the limit of the day before.
std::string_view DrawMishap(Driver& driver) {
    const std::string_view mishap = Mishaps[driver.Dice().Next() % std::size(Mishaps)];
    const bool buying = DiroDA::VeltroPaymentOpServiceActuator::HasOnImpOpService() ||
                        DiroDA::VeltroAdsOpServiceActuator::HasOnImpOpService();
    return buying && mishap.starts_with("clock -") ? "store fail" : mishap;
}

void Storm(const Commands& commands, Driver& driver, int inputs) {
    for (const char* refusal : Refusals)
        driver.AllowError(refusal);
    SpendingAudit audit(driver);
    std::set<std::string> seen;
    std::string lastState;
    int inputsWithoutChange = 0;
    while (inputs > 0) {
        const int burst = std::min(inputs, driver.Dice().Range(1, LongestBurst + 1));
        inputs -= burst;
        if (FindNode("HomeMainUiV2") && driver.Dice().Range(0, BurstsPerSpree) == 0)
            GoOnASpree(commands, driver);
        commands.Run(driver, {DrawMishap(driver), Format("monkey {0}", burst), "store ok", "network on", "wait-idle"});
        StoredDocument(); // fails when the archive cannot be read

        const std::vector<std::string> views = OpenViews();
        seen.insert(views.begin(), views.end());
        const std::string state = Join(views, " ");
        inputsWithoutChange = state == std::exchange(lastState, state) ? inputsWithoutChange + burst : 0;
        if (inputsWithoutChange > InputsOfAStall)
            throw Failure(Format("the screens have not changed in {0} inputs", inputsWithoutChange));
    }
    Print("The storm met " + Join(std::vector(seen.begin(), seen.end()), " "));
    Print("It checked " + audit.Summary());
}

} // namespace

void AddStormCommands(Commands& commands) {
    commands.Add("storm N", [&commands](Driver& driver, Arguments& words) { Storm(commands, driver, words.Count()); });
}

} // namespace playtest
