/*
 * Boots the login service when the screen opens and shuts it off when it closes. The play button
 * starts the login task and passes it the switch to the home's loading, so the move happens
 * through the task and not on the tap.
 */
#include "screens/home/general/login_screen.h"

#include "player/login/player_login_actuator.h"
#include "publisher/mark_event_actuator.h"
#include "system/sound/sound_actuator.h"
#include "ui/screen_bases/game_flow.h"

namespace DiroDA {
namespace {

constexpr const char* BuildLine = "[Nivo]_[Native]_[1.0.58005779]_[1]_[2023.12.28.16.03]";

} // namespace

void UIViewContext_LoginMainUi::InitRunDataOnOpen() {
    PlayerLoginActuator::BootUp();
}

void UIViewContext_LoginMainUi::AddUiCtlEventListenerOnOpen() {
    OCX_PlayGame.OnClick([this] { RespondPlayGameBtnOnClickEnt(); });
}

void UIViewContext_LoginMainUi::UpdateUiCtlView() {
    // The text component may be absent, so it is tested before the build line is written. The
    // label is then hidden in either case.
    if (const auto version = OCX_Txt_Version_Text())
        version->text = BuildLine;
    OCX_Txt_Version.SetActive(false);
}

void UIViewContext_LoginMainUi::CleanRunDataOnClose() {
    PlayerLoginActuator::ShutOff();
}

void UIViewContext_LoginMainUi::RespondPlayGameBtnOnClickEnt() {
    PlayerLoginActuator::StartLoginTask(GameFlow::Hooks().SwitchLogicNodeToGameMainHomeLoadProcess);
    SoundActuator::ReqPlayGeneralUiSound(GeneralUiEventTag::start_game);
    VeltroMarkEventActuator::MarkEvent_EnterGame();
}

} // namespace DiroDA
