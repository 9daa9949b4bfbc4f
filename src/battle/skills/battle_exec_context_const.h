// What the battle's execution contexts, the skills among them, share with the rest of the battle and with the authors
// of their graphs: the id generators, the defaults, and the names of the events and variables that code sends and sets.
#pragma once

#include "data/assets/asset_category.h"
#include "framework/foundation/token.h"

#include <array>

namespace DiroDA {

struct BattleExecContextConst {
    static constexpr int InvalidContextTemplateID = 0;
    static constexpr const char* InvalidContextTemplateIDStr = "0";
    static constexpr int InvalidContextInstId = 0;
    static constexpr auto StdEftAssetType = AssetCategoryTag::ACT_StdEft;
    static constexpr auto AtkEftAssetType = AssetCategoryTag::ACT_AtkEft;
    static constexpr float StdEffectDefaultAliveTime = 3;
};

struct SkillConstValue {
    // The life, in seconds, of a skill whose row gives none.
    static constexpr float SkillInstDftStdAliveTimeVal = 2;
    static constexpr auto SkillContextLogicAssetType = AssetCategoryTag::ACT_SkillLogic;
    // What a logic object's graphs are called, in their order.
    static constexpr std::array<const char*, 3> ContextLogicFsmCompKey{"MainLogic", "Aux1", "Aux2"};

    // For authoring tools.
    static constexpr float RanAdjValMin = -10;
    static constexpr float RanAdjValMax = 10;
    static constexpr int InvalidSkillSyncDataToken = 0;
    static constexpr float SkillInstDftUnlimitedAliveTimeVal = 2;
    static constexpr float SkillAliveTimeValEmitWarningVal = 10;
    static constexpr const char* SkillContextActionCategory = "[ContextAction_SKILL]";
    static constexpr const char* ContextLogicHostRoot = "SkillLogicHostRoot";
};

struct BattleContextLogicCommonMsgKey {
    static constexpr const char* Msg_ContextLogic_BootUp = "Msg_ContextLogic_BootUp";
    static constexpr const char* Msg_ContextLogic_Launch = "Msg_ContextLogic_Launch";
    static constexpr const char* Msg_PhySignal_ContactDmgWdt = "Msg_PhySignal_ContactDmgWdt";
    static constexpr const char* MsgArg_ContactDmgWdtMsgId_Int32 = "MsgArg_ContactDmgWdtMsgId";
    static constexpr const char* MsgArg_ContactDmgWdtTgtEntryInstId_EntityId = "MsgArg_ContactDmgWdtTgtEntryInstId";
    // Reserved; nothing sends them.
    static constexpr const char* Msg_DashSignal_LordDashActionStart = "Msg_DashSignal_LordDashActionStart";
    static constexpr const char* Msg_DashSignal_LordDashActionEnd = "Msg_DashSignal_LordDashActionEnd";
};

// Context ids go on growing from battle to battle.
struct BattleContextInstIdGen {
    static constexpr int InvalidInstId = 0;

    static int GenLocalInstId() { return TokenSingletonGenKitWidget<BattleExecContextConst>::GenToken(); }
    static int GenDistributeInstId(int id) { return id != InvalidInstId ? id : GenLocalInstId(); }
    static void Recovery() { TokenSingletonGenKitWidget<BattleExecContextConst>::Recovery(); }
};

// The ids of contact messages start over in each battle.
struct DmgWdtContactMsgIdGen {
    static constexpr int InvalidMsgId = 0;

    static int GenMsgId() { return TokenSingletonGenKitWidget<DmgWdtContactMsgIdGen>::GenToken(); }
    static void Recovery() { TokenSingletonGenKitWidget<DmgWdtContactMsgIdGen>::Recovery(); }
};

} // namespace DiroDA
