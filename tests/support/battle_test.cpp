/*
 * Takes a battle from login to its end by stepping frames and watching the dispatcher's stage.
 * EnterHome comes first: it boots the modules, sets the flow hooks and loads the field that
 * StartBattle relies on. StartBattle hands over the ticket and boots the dispatcher, and the run
 * functions then step until a stage is reached. ReturnHome shuts the dispatcher off and loads the
 * field anew for another battle. The hook set in EnterHome and the wait in ReturnHome meet in one
 * flag.
 */
#include "support/battle_test.h"

#include "battle/avatar/avatar_go_depot.h"
#include "battle/avatar/home_player_avatar.h"
#include "battle/board/battle_service_system.h"
#include "battle/effects/vfx_go_inst_depot.h"
#include "battle/entity/entity_repos.h"
#include "battle/field/battle_camera.h"
#include "battle/field/battle_field.h"
#include "battle/flow/battle_conditions.h"
#include "data/assets/scene_loader.h"
#include "data/pools/go_inst_common_dock.h"
#include "game/battle_preloader.h"
#include "game/screen_registry.h"
#include "system/common/system_signal_token.h"
#include "system/sound/sound_actuator.h"
#include "ui/screen_bases/game_flow.h"
#include "ui/text/text_service.h"
#include "ui/views/view_manager.h"

namespace support {

using namespace DiroDA;

namespace {

// 36,000 frames, which is ten minutes at 60 frames a second.
constexpr int MostFrames = 10 * 60 * 60;
constexpr int FramesBetweenTaps = 30;

// Raised by the home hook and lowered by StartBattle, so that the request of an earlier battle
// cannot end the wait of a later one.
bool homeIsAskedFor = false;

void Await(const std::function<bool()>& condition) {
    if (!RunUntil(condition, MostFrames))
        throw std::runtime_error(Format("the battle is stuck in {0}", Dispatcher::StageToken()));
}

void LoadField() {
    EntryAvatarGoDepot::EraseDepot();
    AaLoadSceneTaskActuator::ReqLoadSceneAsync(AssetConst::BattleFieldBasalSceneName);
    // RunUntil looks at its condition before it steps, so this frame lets the request make
    // progress before the tag is first read.
    RunFrames();
    Await([] { return AaLoadSceneTaskActuator::TaskTag() == LoadSceneTaskTag::LoadSuccess; });
    BattleCameraWidget::SetCameraToHomePosition();
    EntityInstIdGen::Recovery();
    CombatBgWidget::ReqEquipSceneBg();
    HomePlayerAvatarAssistant::ReqShowPlayerAvatarAtHome();
    BattleCameraWidget::LightCamera();
}

} // namespace

void EnterHome(const PlayerEdit& edit) {
    LogIn(edit);
    LayerAux::InitLayerMask();
    SoundActuator::BootUp();
    SoundActuator::TryLoadBank();
    GoInstCommonDock::BootUp();
    VfxGoInstDepot::BootUp();
    UiTokenTextSvr::ReqBootUpUiKeySvr();
    UIManager::InitUiModule();
    UiViewCreatorRegisterKit_Game::RegisterUiViewCreator();
    BattleConditionRepo::Initialize();
    BattleFieldDockWidget::BootUp();
    // Only notes the request instead of loading the home; ReturnHome does the loading once it sees
    // the flag.
    GameFlow::Hooks().SwitchLogicNodeToGameMainHomeLoadProcess = [] { homeIsAskedFor = true; };
    GameFlow::Hooks().CleanContextToBattleLevel = PreLoadAux::CleanContextToBattleLevel;
    LoadField();
}

CombatTicketPtr MainStageTicket() {
    return CombatTicketBuilder::GenRequestTicket(DungeonSchemeTag::MAX, 0);
}

void StartBattle(CombatTicketPtr ticket) {
    homeIsAskedFor = false;
    Dispatcher::MarkCombatTicket(std::move(ticket));
    PreLoadAux::CleanContextToBattleLevel();
    Dispatcher::BootUp();
    SystemSignalToken::BattleStageIsOnAir = true;
}

void ReturnHome() {
    // The result screen is left by request. From an earlier stage no request is made here, and the
    // wait below lasts until the battle itself asks for the home.
    if (Dispatcher::StageToken() == CombatStageTag::ShowSettleUi)
        Dispatcher::ReqTranTo_ExitCombatToHome();
    Await([] { return homeIsAskedFor; });
    SystemSignalToken::BattleStageIsOnAir = false;
    // The dispatcher is shut off before the battle context that it works on is erased, and the
    // field is loaded last.
    Dispatcher::ShutOff();
    EraseBattleContextKit::EraseBattleContext();
    UIManager::CloseAllNormalUIView();
    LoadField();
}

void RunToStage(CombatStageTag stage) {
    Await([stage] { return Dispatcher::StageToken() == stage; });
}

void FightToTheEnd(const std::function<void()>& eachFrame) {
    // RunUntil evaluates its condition once more as it returns, so eachFrame can run twice in the
    // last frame, and it also runs before the first step.
    Await([&eachFrame] {
        if (eachFrame)
            eachFrame();
        if (Time::FrameCount() % FramesBetweenTaps == 0)
            TapBestLink();
        // Relies on the order of the stage tags: a stage after the result screen also counts as
        // the end.
        return Dispatcher::StageToken() >= CombatStageTag::ShowSettleUi;
    });
}

void TapBestLink() {
    const auto& links = BattleServiceSystem::LinkList();
    const auto best = std::ranges::max_element(links, {}, &SandTableBlockLink::Count);
    // The end check must come first, since an empty list has no best link to look into.
    if (best != links.end() && (*best)->Count() > 0 && BattleServiceSystem::TakesTaps())
        BattleServiceSystem::OnBlockClick((*best)->Blocks.front()->BlockId);
}

EntityActuatorWidgetBasal& EntityAt(EntryDockPosTag dock) {
    return Require(EntityDockRoute::TryObtainEntryInst(dock).get());
}

} // namespace support
