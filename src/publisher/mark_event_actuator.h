// The game's analytics events. Screens send each one when the action has been asked for, whatever its outcome; nothing
// is stored and nothing comes back.
#pragma once

#include "engine/core/format.h"
#include "publisher/sdk/publisher_sdk.h"

namespace DiroDA {

class VeltroMarkEventActuator {
public:
    static void MarkEvent_EnterGame() { Send("EnterGame"); }
    static void MarkEvent_SignDay1() { Send("SignDay1"); }
    static void MarkEvent_SignDay2() { Send("SignDay2"); }
    static void MarkEvent_SignDay3() { Send("SignDay3"); }
    static void MarkEvent_FirstCharge() { Send("FirstCharge"); }
    static void MarkEvent_GaChaAds() { Send("GaChaAds"); }
    static void MarkEvent_GaCha1Time() { Send("GaCha1Time"); }
    static void MarkEvent_GaCha10Time() { Send("GaCha10Time"); }
    static void MarkEvent_GaCha30Time() { Send("GaCha30Time"); }

    static void MarkEvent_NormalLevel(int main, int sub) {
        Send("NormalLevel", {{"Level", engine::Format("{0}.{1}", main, sub)}});
    }
    static void MarkEvent_EnterDungeon(int difficulty) {
        Send("EnterDungeon", {{"Difficulty", engine::ToText(difficulty)}});
    }
    static void MarkEvent_WipeOutDungeon(int difficulty, int amount) {
        Send("WipeOutDungeon", {{"Difficulty", engine::ToText(difficulty)}, {"Amount", engine::ToText(amount)}});
    }
    // `stage` is the key of the stage's row.
    static void MarkEvent_CombatWin(int stage) { Send("CombatWin", {{"Level", engine::ToText(stage)}}); }
    static void MarkEvent_CombatLose(int stage) { Send("CombatLose", {{"Level", engine::ToText(stage)}}); }

private:
    static void Send(const std::string& name, const EventLabels& labels = {}) {
        VuraruDuzuruAndroid::Sdk().CustomEvent(name, labels);
    }
};

} // namespace DiroDA
