// The table of named constants: a holder for each key that the const-value file may set, and the login messages.
// Nothing in the game reads it yet, so it is only built if someone calls ConstValue::Get().
#pragma once

#include "data/constants/const_value_holder.h"
#include "framework/dormant/text/format_string.h"

namespace DiroDA {

// Each holder attaches itself to the registry of its value type while the table is built, taking
// over a value that is already registered and following later ones. The registries are function
// statics first used no later than in this constructor, so at exit they are destroyed after the
// table and its holders.
class ConstValue {
    // Each call makes a new vector, so two holders with equal defaults do not share one. Once a
    // list is registered, the registry and the holders of its key do share a vector, and a change
    // made in place through one shows in the others.
    static ViSharedList<int> ListOf(std::vector<int> values) {
        return std::make_shared<std::vector<int>>(std::move(values));
    }

public:
    // A float, so that dividing a whole number by it keeps the fraction: 15000 /
    // ConfigDataValueScaleFactor is 1.5. The percentage factor below is an int, and 150 / 100
    // between ints gives 1. Both are compile-time constants, which the const-value file cannot
    // change.
    static constexpr float ConfigDataValueScaleFactor = 10000.0f;
    static constexpr int ConfigDataPercentageScaleFactor = 100;

    static ConstValue& Get() {
        // Built on the first call, and it makes no difference whether the file was read before
        // that. Holders made after the reading start with the registered values, and holders made
        // before it are updated when the values arrive.
        static ConstValue table;
        return table;
    }

    // clang-format off
// Holders whose key is their own name and whose default is false, 0 or empty.
#define PLAIN(name) name{#name, {}}
// A plain {} would make the shared pointer null. ListOf({}) gives an empty vector instead, so a
// reader can loop over the list before the file has set it.
#define EMPTY_LIST(name) name{#name, ListOf({})}

    // The key in quotes is what the file must name, not the member, which here has a prefix that
    // the key lacks. A BoolData entry named ClientTryCatch with the value "false" turns this off;
    // "0" is not accepted as a flag and makes the reader throw.
    ViConstValue<bool> VALUE_ClientTryCatch{"ClientTryCatch", true};
    ViConstValue<bool> VALUE_Debugable{"Debugable", false};
    ViConstValue<bool> VALUE_PlayMainCityCameraMovie{"PlayMainCityCameraMovie", false};
    ViConstValue<bool> VALUE_UseServerAI{"UseServerAI", false};
    ViConstValue<bool> VALUE_UnnecessaryAsynLoad{"UnnecessaryAsynLoad", false};
    // The macro turns the member name into the key, so renaming a member also renames the entry it
    // listens to. The old entry would still be registered, without an error, and the flag would
    // stay false.
    ViConstValue<bool> PLAIN(EnableForceBrakeAISkillCommand), PLAIN(EnableForceBrakeAISkillCommandAimTargetStage),
        PLAIN(EnableForceBrakeManualSkillCommandAimTargetStage), PLAIN(EnableForceDelayLoadSkillController),
        PLAIN(EnableForceDelayLoadBuffController), PLAIN(EnableForceDelayLoadNormalEffect),
        PLAIN(EnableForceDelayLoadAttackEffect), PLAIN(OnlineBossModeForceRemoteMode), PLAIN(StreamVoiceUniquePlayMode),
        PLAIN(SelfControlAIHeroPriorityAttackMainHeroEnemyTarget), PLAIN(LowMemoryWarningExecGCAction),
        PLAIN(LevelSettleDataIncludeEntityInstanceID), PLAIN(EnableRemoteSlaveSyncPositionInHitAction),
        PLAIN(EnableHeroCampHitColorEffect);

    // These holders listen to the int registry only, which Int32Data entries fill. A FloatData
    // entry named TimeZone goes to the float registry, and VALUE_TimeZone keeps its 8.
    ViConstValue<int> VALUE_TimerRollSize{"TimerRollSize", 10000};
    ViConstValue<int> VALUE_TimeZone{"TimeZone", 8};
    ViConstValue<int> VALUE_TimerSpan{"TimerSpan", 0};
    ViConstValue<int> VALUE_ResourceReserveSize{"ResourceReserveSize", 0};
    ViConstValue<int> VALUE_TimeScale{"TimeScale", 0};
    // From here on several keys share little with their member, so search for both when tracing a
    // value. This one is set by the entry CaveChallengeTimes; an entry named Challenge_TimesMax
    // would register a value that no holder here shows.
    ViConstValue<int> Challenge_TimesMax{"CaveChallengeTimes", 10};
    ViConstValue<int> VALUE_CaveSpaceID{"CaveSpaceID", 0};
    ViConstValue<int> SPELLPOINT_MAX{"SpellPointMax", 5};
    ViConstValue<int> DefaultCriticalAttackAdd{"DefaultCriticalAttackAdd", 15000};
    ViConstValue<int> VALUE_SkillPublicCD{"SkillPublicCD", 0};
    ViConstValue<int> VALUE_TransferNPCID{"TransferNPCID", 0};
    ViConstValue<int> DefaultServerID{"DefaultServer", 1};
    ViConstValue<int> MonsterDynamicValue_Trends_c0{"trends_c0", 10001};
    // Listens to RobSpaceID, although the member speaks of a grab map.
    ViConstValue<int> GrabMapID{"RobSpaceID", 10002};
    ViConstValue<int> LevelParam{"EquipLevelFactor", 0};
    ViConstValue<int> StrengthFactor{"EquipStrengthFactor", 0};
    ViConstValue<int> HeroMaxLevel{"HeroMaxLevel", 150};
    // The key EnergyMax is not the key MaxEnergy, which belongs to a holder further down with the
    // default 0. Setting one leaves the other as it was.
    ViConstValue<int> JingLiMax{"EnergyMax", 30};
    ViConstValue<int> CostJingLi{"SkyMonsterCostEnergy", 10};
    ViConstValue<int> JingLiValuePer{"EnergyBuyNum", 10};
    ViConstValue<int> JingLiConveryPer{"EnergyRevertTime", 10};
    // The two limits are registered separately and nothing here compares them. If the file sets
    // only the low one, to 25000, it stands above the default 20000 of the high one, so change
    // them together.
    ViConstValue<int> SkillStartCDRandomValueLowLimit{"SkillStartCDRandomValueLowLimit", 5000};
    ViConstValue<int> SkillStartCDRandomValueHighLimit{"SkillStartCDRandomValueHighLimit", 20000};
    ViConstValue<int> MaximumChargeSkillAmount{"MaximumPetSkillAmount", 5};
    // The default is 200, but HealingElementDivisor and SubElementDivisor below start at 0. Code
    // that divides by those two has to allow for a file that does not set them, since integer
    // division by zero is undefined.
    ViConstValue<int> DamageElementDivisor{"ElementDivisor", 200};
    ViConstValue<int> MasterEntityDyingAlertHPRatio{"MasterEntityDyingAlertHPRatio", 1000};
    // All of these show 0 until the file sets them, and a reader cannot tell that 0 from a
    // configured one. The spelling of each member is its key, so SeriralHitCircle has to be
    // written that way in the file as well. Variants such as HeroDataPoolMaxSizeMemoryLow and
    // HeroDataPoolMaxSizeMemoryLow_IOS are separate keys with no fallback from one to the other:
    // setting the first leaves the second at 0.
    ViConstValue<int> PLAIN(CaveFightLimitTime), PLAIN(CaveResCollectCdTm), PLAIN(CaveLevelUpMaterial),
        PLAIN(SpellPointRecTime), PLAIN(SpellPointConsume), PLAIN(ArtiFactBlueCompose), PLAIN(ArtiFactPurpleCompose),
        PLAIN(ArtiFactYellowCompose), PLAIN(ArtiFactBlueTransform), PLAIN(ArtiFactPurpleTransform),
        PLAIN(ArtiFactYellowTransform), PLAIN(ArtiFactJinbiNeed), PLAIN(ArtiFactBlueJinbiNeedPercent),
        PLAIN(ArtiFactPurpleJinbiNeedPercent), PLAIN(ArtiFactYellowJinbiNeedPercent), PLAIN(DefaultBreak),
        PLAIN(DamageAdj), PLAIN(ArenaSpaceDefenceConfigID), PLAIN(ArenaSpaceDefenceNumMax), PLAIN(ArenaSpaceID),
        PLAIN(DefaultURLServerID), PLAIN(ArenaCD), PLAIN(MagicCoinBaseValue), PLAIN(RefreshNeedMoney),
        PLAIN(ChatEnableTimes), PLAIN(FreeRefreshCount), PLAIN(RefreshCost), PLAIN(RotationCost),
        PLAIN(BuyLatticesCost), PLAIN(TiliMax), PLAIN(DaylyBuyCountMax), PLAIN(TiliBuyCostMax), PLAIN(TiliBuyAddMax),
        PLAIN(TiliBuyGetValue), PLAIN(TiliRecoverInterval), PLAIN(SeriralHitCircle), PLAIN(GrabTimeLimit),
        PLAIN(TabletOfTruceID), PLAIN(FeeForTruce), PLAIN(ActivityTimeLimit), PLAIN(SingleSaveTime),
        PLAIN(SelfDirectionOfGrabSpace), PLAIN(EnemyDirectionOfGrabSpace), PLAIN(SelfDirectionOfAneraSpace),
        PLAIN(EnemyDirectionOfAneraSpace), PLAIN(GuaJiOpenLevel), PLAIN(GainTiliValue), PLAIN(CharmBuffSpeedFactor),
        PLAIN(EliteTime), PLAIN(DuelApplyTime), PLAIN(DuelReadyTime), PLAIN(ArenaNum), PLAIN(ChangeNameNeed),
        PLAIN(LocalMasterHeroShowBattleUIEffectLocalResult), PLAIN(LocalMasterEnemyShowBattleUIEffectLocalResult),
        PLAIN(LocalRemoteHeroShowBattleUIEffectLocalResult), PLAIN(LocalRemoteEnemyShowBattleUIEffectLocalResult),
        PLAIN(LocalMasterHeroShowBattleUIEffectServerResult), PLAIN(LocalMasterEnemyShowBattleUIEffectServerResult),
        PLAIN(LocalRemoteHeroShowBattleUIEffectServerResult), PLAIN(LocalRemoteEnemyShowBattleUIEffectServerResult),
        PLAIN(SkillExportDataSyncTimeRate), PLAIN(SkillExportDataSyncAmountRate),
        PLAIN(LocalMasterPositionSyncTimeRateMainCityMode), PLAIN(LocalMasterPositionSyncDistanceLimitMainCityMode),
        PLAIN(LocalMasterPositionSyncTimeRateBattleMode), PLAIN(LocalMasterPositionSyncDistanceLimitBattleMode),
        PLAIN(FriendDataGivenEnergy), PLAIN(FriendDataMaxGetEnergyNum), PLAIN(FriendDataMaxFriendsNum),
        PLAIN(FriendDataMaxBlackNum), PLAIN(JoystickMaxRotationSpeed), PLAIN(RotateToEntityLookAtTgtRotationSpeed),
        PLAIN(MaxRemoteSlaveCountLowEnd), PLAIN(MaxRemoteSlaveCountMiddleEnd), PLAIN(MaxRemoteSlaveCountHighEnd),
        PLAIN(RemoteSlaveAutoProcessTimeLenghtLowEnd), PLAIN(RemoteSlaveAutoProcessTimeLenghtMiddleEnd),
        PLAIN(RemoteSlaveAutoProcessTimeLenghtHighEnd), PLAIN(RemoteSlaveAutoProcessMaxCountLowEnd),
        PLAIN(RemoteSlaveAutoProcessMaxCountMiddleEnd), PLAIN(RemoteSlaveAutoProcessMaxCountHighEnd),
        PLAIN(WorldChatLevelLimit), PLAIN(WorldChatInterval), PLAIN(SpaceChatInterval), PLAIN(BroadChatInterval),
        PLAIN(DisConnectTimeOutSeconds), PLAIN(ACKTimeOutSeconds), PLAIN(PingDeltaTimeSeconds),
        PLAIN(PingTimeOutSeconds), PLAIN(PataVipNeed), PLAIN(PataEarningsUp), PLAIN(RandomBuffCost),
        PLAIN(MaxEnergyPoint), PLAIN(MaxEnergy), PLAIN(EnergyAddTime), PLAIN(EnergyAddValue), PLAIN(SpecialSkillCD),
        PLAIN(FestivalSelfDurationTime), PLAIN(HeroDataBackendLoadSizeLimit),
        PLAIN(HeroDataBackendLoadSizeLimitLoadEndMachine), PLAIN(HeroDataPoolMaxSizeMemoryLow),
        PLAIN(HeroDataPoolMaxSizeMemoryMiddle), PLAIN(HeroDataPoolMaxSizeMemoryHigh),
        PLAIN(HeroDataPoolMaxSizeMemoryLow_IOS), PLAIN(HeroDataPoolMaxSizeMemoryMiddle_IOS),
        PLAIN(HeroDataPoolMaxSizeMemoryHigh_IOS), PLAIN(TreasureSkipBattle), PLAIN(ReleaseSecondHeroTask),
        PLAIN(ReleaseThirdHeroTask), PLAIN(ReleaseFourthHeroTask), PLAIN(BattleWndEstimateHidWaitingTime),
        PLAIN(FriendBoxOpenNum), PLAIN(DominateStarUpFailedReturnMaterial), PLAIN(HeroImageMoveTime),
        PLAIN(HeroImageStayTime), PLAIN(HeroImageFadeOutTime), PLAIN(MasterEquipRankUpPerPieceValue),
        PLAIN(HunterDailyMaxChallengeNum), PLAIN(HunterDailyMaxSweepNum),
        PLAIN(RemoteSlaveForceSyncRemotePositionMaxDistanceInSkillEvent),
        PLAIN(RemoteSlaveForceSyncRemotePositionMaxDistanceInSkillEventMeleeCareer),
        PLAIN(RemoteSlaveForceSyncRemotePositionMaxDistanceInSkillEventRemoteCareer),
        PLAIN(RemoteSlaveForceSyncRemotePositionMaxDistanceInSkillEventSkillAtkDisFactor),
        PLAIN(LocalMasterForceReportLocalPositionToServerDeltaTimeLenght),
        PLAIN(OnlineGameModeAutoExitBattleOnLostFocusTime), PLAIN(GuideProtectHP), PLAIN(GuideProtectMissionID),
        PLAIN(HeroSkillSlotMaxCount), PLAIN(HotCardDataMaxLucky), PLAIN(HotCardDataCost), PLAIN(HotCardDataOpenVIP),
        PLAIN(ArenaRewardTimes), PLAIN(MustWaitTime), PLAIN(WaitSureTime), PLAIN(WaitChooseTime),
        PLAIN(TowerBuyBuffCost), PLAIN(TowerBuffScoreTimes), PLAIN(CommonResMemCacheMaxTimeLenght),
        PLAIN(ViDBLoadDataMaxCountPerLoop), PLAIN(EnableDelayLoadEffectMaxCountLimitInLevel_LowEndMachine),
        PLAIN(EnableDelayLoadEffectMaxCountLimitInLevel_HighEndMachine), PLAIN(LoadSkillMaxCountLimitInPreLoadStage),
        PLAIN(LoadBuffMaxCountLimitInPreLoadStage), PLAIN(LoadNormalEffectMaxCountLimitInPreLoadStage),
        PLAIN(LoadAttackEffectMaxCountLimitInPreLoadStage), PLAIN(SuspendPoolKeepInstanceCount_Android),
        PLAIN(SuspendPoolKeepInstanceCount_IOS), PLAIN(EntityMoveRotationSpeed_LocalMaster),
        PLAIN(EntityMoveRotationSpeed_RemoteSlave), PLAIN(HeroAwakeStarNum), PLAIN(InitMission), PLAIN(PopBoardID),
        PLAIN(SkyMonsterNum), PLAIN(PopFirstChargeID), PLAIN(LingZangMaxCD), PLAIN(ZhengBaPreviewTime),
        PLAIN(AssetCachePoolAssetKeepDefaultTime), PLAIN(StreamVoiceRecordLoopLenght),
        PLAIN(StreamVoiceRecordFrequency), PLAIN(DownSetLevel), PLAIN(SkyMonsterScoreTimes), PLAIN(SkyMonsterBGMScale),
        PLAIN(SetImageShow), PLAIN(EffectAimNum), PLAIN(SMFriendRefreshTime), PLAIN(SkyMonsterInviteTime),
        PLAIN(FriendInviteTime), PLAIN(LowMemoryWarningUnloadUnusedAssetsTimeLenght),
        PLAIN(UICommonAtlasKeepInMemoryTimeLenght), PLAIN(SecondBeastSkill), PLAIN(ThirdBeastSkill), PLAIN(GameIPFlag),
        PLAIN(ArenaSweep1), PLAIN(HideNameBarDistance), PLAIN(ElementPreviewTime), PLAIN(ElementOpenLevel),
        PLAIN(LessMoreTask), PLAIN(ElementSunShineReward), PLAIN(TeamInvitationCleanCD),
        PLAIN(TeamInvitationReserveTime), PLAIN(EnableRemoteSlaveSyncPositionSpeedFactorInHitAction),
        PLAIN(FailToBackLevel), PLAIN(MissionStarToSweep), PLAIN(CameraDistanceFactorDefaultValue),
        PLAIN(HeroBornTimeIncreaseLenght), PLAIN(PinchValueTranToCameraFactor), PLAIN(VIPEffect),
        PLAIN(BuyDominateStoneLevel), PLAIN(GodMonsterElementHeroNum), PLAIN(MainControlerChangeTime),
        PLAIN(LevelReviveEventRebornHPRatio), PLAIN(ManualReviveAllyGirlEntityRebornHPRatio),
        PLAIN(ManualReviveAllyBoyEntityRebornHPRatio), PLAIN(MonsterEntityDeathFreezeTimeLenght),
        PLAIN(MonsterEntityDeathEffectPlayTimeLenght), PLAIN(AllyEntityDeadEffectPlayTimeLenght),
        PLAIN(EntityAvatarHurtEffectCDLenght), PLAIN(MaximumCardHold), PLAIN(CardShowNumber),
        PLAIN(MaximumMonsterAmount), PLAIN(DefaultCriticalDamageRatio), PLAIN(HealingElementDivisor),
        PLAIN(SubElementDivisor), PLAIN(PlayerAgonalThresholdValue);

    ViConstValue<float> VALUE_PlayBodyRadius{"PlayBodyRadius", 0.5f};
    // The braces accept the int literal 15 because it is a constant that a float holds exactly. An
    // int variable, or a literal such as 16777217 that a float cannot hold, would not compile
    // here.
    ViConstValue<float> VALUE_SWITCHPET_CD{"SWITCHPETCDTIME", 15};
    // The same number as ConfigDataValueScaleFactor, but this one can be changed by the file. Code
    // that mixes the two gives different results once the file sets another value.
    ViConstValue<float> PercentDenominator{"PercentDenominator", 10000};
    // The keys k1 and k2 are distinct from SkillParameter_k1 and SkillParameter_k2 in the list
    // below, so an entry must carry the full name of the one it means.
    ViConstValue<float> VALUE_k1{"k1", 0};
    ViConstValue<float> VALUE_k2{"k2", 0};
    ViConstValue<float> SkillParameter_k14{"SkillParameter_k14", 0.002f};
    ViConstValue<float> GlobalSkillEffectVolumeSoundFactor{"GlobalSkillEffectVolumeSoundFactor", 80};
    ViConstValue<float> BattleDialogPartnerReplyDelay{"BattleDialogReplyDelay", 0.5f};
    // The keys of this pair use other words than the members: the player's holder listens to the
    // Ally entry and the partner's to the Boy entry. Both defaults are 0.5, so a mix-up shows only
    // when the file gives them different values.
    ViConstValue<float> BattleDialogPlayerInputCd{"BattleDialogAllyInputCd", 0.5f};
    ViConstValue<float> BattleDialogPartnerInputCd{"BattleDialogBoyInputCd", 0.5f};
    ViConstValue<float> MiliSecScaler{"MiliSecScaler", 1000};
    // Float entries may group their digits, so "1,234.5" is read as 1234.5, while the same comma
    // in an Int32Data entry makes the reader throw.
    ViConstValue<float> PLAIN(DefenceBase), PLAIN(DefenceLevelAdj), PLAIN(DefenceRangeAdj), PLAIN(Hitbase),
        PLAIN(HitLevelAdj), PLAIN(HitRangeAdj), PLAIN(DodgeBase), PLAIN(DodgeLevelAdj), PLAIN(DodgeRangeAdj),
        PLAIN(CriticalBase), PLAIN(CriticalLevelAdj), PLAIN(CriticalRangeAdj), PLAIN(CriticalDefenseBase),
        PLAIN(CriticalDefenseLevelAdj), PLAIN(CriticalDefenseRangeAdj), PLAIN(ArenaCoefficlient), PLAIN(SkillTipCD),
        PLAIN(SkillParameter_k13), PLAIN(SkillParameter_m1), PLAIN(SkillParameter_k12), PLAIN(SkillParameter_m),
        PLAIN(SkillParameter_b), PLAIN(SkillParameter_k11), PLAIN(SkillParameter_k10), PLAIN(SkillParameter_a1),
        PLAIN(SkillParameter_a2), PLAIN(SkillParameter_a3), PLAIN(SkillParameter_a4), PLAIN(SkillParameter_a5),
        PLAIN(SkillParameter_k1), PLAIN(SkillParameter_k2), PLAIN(SkillParameter_k3), PLAIN(SkillParameter_k4),
        PLAIN(SkillParameter_k5), PLAIN(SkillParameter_b1), PLAIN(SkillParameter_b2), PLAIN(SkillParameter_b3),
        PLAIN(SkillParameter_b4), PLAIN(SkillParameter_b5), PLAIN(SkillParameter_b6), PLAIN(ResUpdaterValue);

    // Strings arrive untrimmed, so spaces next to the text inside the Value element become part of
    // the value.
    ViConstValue<std::string> VALUE_ServerName{"ServerName", "test1"};
    ViConstValue<std::string> ChatResetTime{"ChatResetTime", "5:00"};
    // The default names the local machine, so without an entry in the file only a server running
    // on the same device can answer.
    ViConstValue<std::string> ServerListURL{"ServerListURL", "http://localhost/api/servers"};
    ViConstValue<std::string> OnlineGVSBossBattleLevelBossCamera{
        "OnlineGVSBossBattleLevelBossCamera", "MainBossCamera"};
    // The defaults of the two notice addresses differ only in the channel, 1 here and 0 in the
    // next.
    ViConstValue<std::string> NoticesLocalURL{"NoticesLocalURL", "http://localhost/api/notices?channel=1"};
    ViConstValue<std::string> NoticesURL{"NoticesURL", "http://localhost/api/notices?channel=0"};
    // The text is kept whole: two groups of three numbers, parted by a bar. Neither this table nor
    // the reader checks that form, so a malformed entry is noticed only by the code that splits
    // it.
    ViConstValue<std::string> MonsterTime{"MonsterTime", "5,15,25|10,20,30"};
    ViConstValue<std::string> AllyEntityDeadEffectAssetName{"AllyEntityDeadEffectAssetName", "DeadEffect_Test1"};
    // The default is the same text as the key, so a value of "JsonCode" usually means that the
    // file has not set it.
    ViConstValue<std::string> Test_JsonCode{"JsonCode", "JsonCode"};
    // The nine defaults follow one pattern, "level_" + suffix + "kapaijian", so the suffix jin
    // gives "level_jinkapaijian". They are written out, not derived, so a new suffix needs a
    // holder of its own.
    ViConstValue<std::string> InBattle_DeckFrame_jin{"InBattle_DeckFrame_jin", "level_jinkapaijian"};
    ViConstValue<std::string> InBattle_DeckFrame_mu{"InBattle_DeckFrame_mu", "level_mukapaijian"};
    ViConstValue<std::string> InBattle_DeckFrame_shui{"InBattle_DeckFrame_shui", "level_shuikapaijian"};
    ViConstValue<std::string> InBattle_DeckFrame_huo{"InBattle_DeckFrame_huo", "level_huokapaijian"};
    ViConstValue<std::string> InBattle_DeckFrame_tu{"InBattle_DeckFrame_tu", "level_tukapaijian"};
    ViConstValue<std::string> InBattle_DeckFrame_guang{"InBattle_DeckFrame_guang", "level_guangkapaijian"};
    ViConstValue<std::string> InBattle_DeckFrame_an{"InBattle_DeckFrame_an", "level_ankapaijian"};
    ViConstValue<std::string> InBattle_DeckFrame_feng{"InBattle_DeckFrame_feng", "level_fengkapaijian"};
    ViConstValue<std::string> InBattle_DeckFrame_lei{"InBattle_DeckFrame_lei", "level_leikapaijian"};
    // The first group equals the default of the three match times below, and the second equals
    // that of ExpeditionTime. They are separate keys, so a change to one has to be repeated in the
    // others if they are to stay equal.
    ViConstValue<std::string> ArenaTime{"ArenaTime", "4,35,64,95|7,38,67,98"};
    ViConstValue<std::string> ExpeditionTime{"ExpeditionTime", "7,38,67,98"};
    ViConstValue<std::string> Match1v1Time{"Match1v1Time", "4,35,64,95"};
    ViConstValue<std::string> Match2v2Time{"Match2v2Time", "4,35,64,95"};
    ViConstValue<std::string> Match4v4Time{"Match4v4Time", "4,35,64,95"};
    ViConstValue<std::string> PLAIN(GainTiliTime), PLAIN(HeroImageStartPos), PLAIN(HeroImageEndPos), PLAIN(PopBar),
        PLAIN(LoadingPic);

    // A new registration replaces the pointer, not the contents of the old vector. Code that must
    // keep working on one list across a reload should copy the shared pointer, which keeps the old
    // vector alive.
    ViConstValue<ViSharedList<int>> VALUE_OpenSpellRankList{"OpenSpellRankList", ListOf({})};
    // The keys trends_a and trends_b are read as lists, while trends_c0 above is a single int.
    // They therefore need Int32ListData entries, and trends_c0 an Int32Data entry.
    ViConstValue<ViSharedList<int>> MonsterDynamicValue_Trends_a{"trends_a", ListOf({})};
    ViConstValue<ViSharedList<int>> MonsterDynamicValue_Trends_b{"trends_b", ListOf({})};
    // An entry in the file replaces the default as a whole and is not merged with it: one with the
    // two values 1001 and 1002 leaves a list of two, not six.
    ViConstValue<ViSharedList<int>> HeroDataDefaultBackendLoadHeros{
        "HeroDataDefaultBackendLoadHeros", ListOf({1001, 1103, 2301, 2205})};
    // Has the same four numbers as the boy list below, but in a vector of its own, so setting one
    // does not affect the other.
    ViConstValue<ViSharedList<int>> ManualReviveAllyGirlEntityRebornMaxHP{
        "ManualReviveAllyGirlEntityRebornMaxHP", ListOf({2000, 5000, 4000, 3000})};
    ViConstValue<ViSharedList<int>> ManualReviveAllyBoyEntityRebornMaxHP{
        "ManualReviveAllyBoyEntityRebornMaxHP", ListOf({2000, 5000, 4000, 3000})};
    // Each list is registered alone and no lengths are compared. An index that is valid in
    // ExpShopItemIDList may lie past the end of ExpShopItemPrice, so check it against the list
    // that is being read.
    ViConstValue<ViSharedList<int>> EMPTY_LIST(ArenaPointRewardReqLiist), EMPTY_LIST(ArenaPointRewardItemList),
        EMPTY_LIST(ExpShopItemIDList), EMPTY_LIST(ExpShopItemPrice), EMPTY_LIST(BuySpellPointPrice),
        EMPTY_LIST(SpellLevelLimitList), EMPTY_LIST(TiliBuyCostValue), EMPTY_LIST(EliteBuyCount),
        EMPTY_LIST(EliteBuyCost), EMPTY_LIST(DecreaseableLifeBuffGroup), EMPTY_LIST(EquipBlessLevel),
        EMPTY_LIST(EquipBlessName), EMPTY_LIST(EquipCompose), EMPTY_LIST(EquipComposeConsume),
        EMPTY_LIST(SpiritSkillLevelTypeFilter), EMPTY_LIST(LimitEnterTime), EMPTY_LIST(TaskFoceOnlyOne),
        EMPTY_LIST(ArenaSweep2), EMPTY_LIST(WorldChatLimit), EMPTY_LIST(SendHongLing), EMPTY_LIST(SkyMonsterRemind);
    // clang-format on

#undef PLAIN
#undef EMPTY_LIST

    // The messages are given a text and no key, so entries of the const-value file do not reach
    // them; changing one means changing this code.
    ViFomatString FOMAT_LoginSuccess{"登录成功"};
    ViFomatString FOMAT_NewLogin{"帐号已在别处登录"};
    ViFomatString FOMAT_ErrorVersion{"版本不一致"};
    // Says that the account or the password is wrong, without telling which.
    ViFomatString FOMAT_ErrorAccount{"帐号或者密码错误"};
    ViFomatString FOMAT_Warting{"排队中"};
    ViFomatString FOMAT_Indulge{"防沉迷中"};
    // A blocked account and a blocked IP have separate messages, this one and the next.
    ViFomatString FOMAT_DisableAccount{"账号已经被封"};
    ViFomatString FOMAT_DisableIP{"IP已经被封"};
    ViFomatString FOMAT_Connecting{"服务器链接中..."};
    ViFomatString FOMAT_Login{"登录中..."};
    // A connection that could not be made is reported with this text, one that was lost with the
    // next.
    ViFomatString FOMAT_ConnectFail{"链接失败..."};
    ViFomatString FOMAT_Disconnected{"您已经掉线了！"};
    ViFomatString FOMAT_EmptyPassWd{"密码不能为空"};
};

} // namespace DiroDA
