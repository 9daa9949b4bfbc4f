/*
 * Runs the game's services without any screen: shop, gacha, dungeons, quests, first charge, red
 * dots, expedition, equipment, pets, teams and hero talents. A test starts a player, shapes the
 * save or the purse, then builds views to read what a screen would show and runs operations to
 * change the player. Results are mostly read back from the stored save, so they cover what was
 * written as well as what was computed. A view shows the state it was built from; after a change
 * the tests look for its modify signal or build a new one. Operations queued together stand for
 * double taps, and the later one must see what the earlier one did.
 */
#include "all_services.h"

#include "data/rows/economy/drop_group_data.h"
#include "data/rows/economy/quest_data.h"
#include "data/rows/economy/shop_data.h"
#include "data/rows/hero_data.h"
#include "data/rows/stage_data.h"
#include "services/dormant/dungeon_enter_operation.h"
#include "services/dormant/hero_talent_sorter.h"
#include "services/expedition/expedition_yield.h"

namespace services_test {
namespace {

using testing::ElementsAre;

TEST(Shop, PricesEachSchemeAndAPurchaseOutlivesItsPage) {
    Start();
    const int sackPrice = ShopData::RequireData(106).Price;
    // The expected gold comes from the same calculator that the purchase relies on, so a change to
    // the drop table does not break the test.
    const int giftGold = DropGroupCalculator::CalcGroupDrop(ShopData::RequireData(101).DropGroupID, 1).Get(Gold);
    // Exactly the price of good 106, so that good tests the edge at which holding and price are
    // equal, while 103 is beyond the purse.
    SetHeld(Diamonds, sackPrice);
    const auto page = View<ShopItemPresentService>({1, 1});
    EXPECT_EQ(page->DataSet.front()->ShopItemId(), 101);
    EXPECT_EQ(page->TryGetEntry(102)->ShopItemScheme, ShopItemMainScheme::ADScheme);
    EXPECT_EQ(page->TryGetEntry(107)->PriceVal, 30);
    EXPECT_TRUE(page->ShopItemCanPurchase(*page->TryGetEntry(107)));
    EXPECT_TRUE(page->ShopItemCanPurchase(*page->TryGetEntry(106)));
    EXPECT_FALSE(page->ShopItemCanPurchase(*page->TryGetEntry(103)));
    EXPECT_EQ(page->GetCurrencyHoldingInfo().at(0).Amount, sackPrice);
    // A page that has no goods gives an empty list and not an error.
    EXPECT_EQ(View<ShopItemPresentService>({3, 3})->Count(), 0);

    const auto dialog = page->RequestCreatePurchaseTicket(*page->TryGetEntry(101));
    // The page is disposed before the dialog's service begins, so the ticket has to carry
    // everything the dialog needs.
    page->NotifyDispose();
    dialog->NotifyBeginService();
    dialog->NotifyReqBuildDataViewModel();
    EXPECT_EQ(dialog->RewardItemSet->at(1).Amount, engine::ToText(giftGold));
    const auto purchase = Make<BuyShopItemOperationService>(dialog->OnMarkData());
    // Likewise the purchase must already own its data, since the dialog is gone before it runs.
    dialog->NotifyDispose();
    RunOperation(purchase);
    EXPECT_EQ(StoredAmount(Gold), giftGold);
    EXPECT_EQ(purchase->OpResult->size(), 3u);
}

// Sums the amounts instead of counting entries, since an entry can stand for more than one item.
// The draw is held in the loop's init statement because its result is being read.
int DrawForAdvert() {
    int items = 0;
    for (const auto draw = RunOperation<GaChaOperationService>(); const RewardItemModel& reward : *draw->OpResult)
        items += std::stoi(reward.Amount);
    return items;
}

TEST(Gacha, TicketsPayOnlyAWholeDrawAndDrawsCountForTheQuestOfTheirPool) {
    Start([](auto& player) { player.Quest.Value->QuestId = 14; }); // summon five pets
    // Nine tickets pay for a single draw but not for ten. The price of ten then switches to
    // diamonds as a whole instead of mixing both currencies.
    SetHeld(CurrencyData::PetTicketID, 9);
    const auto view = View<GachaMainUiViewService>(GaChaPoolTag::Pet);
    EXPECT_TRUE(view->CanImpGachaOperation(GaChaOpReqTag::OpReq1Times));
    EXPECT_FALSE(view->CanImpGachaOperation(GaChaOpReqTag::OpReq10Times));
    EXPECT_EQ(view->GetGachaOpCostShowInfo(GaChaOpReqTag::OpReq10Times).CurrencyId, Diamonds);
    EXPECT_EQ(view->GetGachaOpCostShowInfo(GaChaOpReqTag::OpReq30Times).Amount,
              30 * GachaData::RequireData(9030001).CurrencyCost);

    // Built before the draws, so its modify signal shows that a draw reaches a quest view that is
    // already open.
    const auto quest = View<PlayerQuestDataViewService>();
    RunOperation<GaChaOperationService>(view->GenDrawRequest(GaChaOpReqTag::OpReq1Times));
    // A draw from the other pool must not count, so the quest stands at 1/5 after two draws.
    RunOperation<GaChaOperationService>({GaChaPoolTag::Weapon});
    EXPECT_EQ(StoredAmount(CurrencyData::PetTicketID), 8);
    EXPECT_TRUE(view->HasModifySignal());
    EXPECT_TRUE(quest->HasModifySignal());
    EXPECT_THAT(View<PlayerQuestDataViewService>()->QuestMissionDescribe, testing::HasSubstr("1/5"));

    SetHeld(CurrencyData::PetTicketID, 10);
    RunOperation<GaChaOperationService>(
        {GaChaPoolTag::Pet, GaChaOpReqTag::OpReq10Times, CurrencyData::PetTicketID, 10});
    // One draw and then ten make 11. Progress is stored in full and not cut off at the goal of
    // five.
    EXPECT_EQ(Stored("Quest/Progress"), 11);
}

TEST(Gacha, ADrawRaisesOneLevelAndNeverRollsMoreThanWasPaid) {
    Start();
    EXPECT_EQ(DrawForAdvert(), 1);
    // Far more experience than the first level asks for. One draw still raises the level by one,
    // and what is left over stays in the record.
    ChangePlayer([](auto& player) { player.GachaRecord.Value.at(0).Exp = 100; });
    EXPECT_EQ(DrawForAdvert(), 1);
    EXPECT_EQ(Stored("GachaRecord/0/Level"), 2);
    EXPECT_EQ(Stored("GachaRecord/0/Exp"), 71);

    // Level 5 is the top: a draw leaves it there, and the experience to the next level reads 0.
    ChangePlayer([](auto& player) { player.GachaRecord.Value.at(0).Level = 5; });
    DrawForAdvert();
    EXPECT_EQ(Stored("GachaRecord/0/Level"), 5);
    EXPECT_EQ(View<GachaMainUiViewService>()->GetGachaPoollExpNext(), 0);

    // No level 99 exists in the tables. The draw must then take nothing although the diamonds are
    // there, and the complaints it logs are collected below.
    ChangePlayer([](auto& player) { player.GachaRecord.Value.at(0).Level = 99; });
    SetHeld(Diamonds, 300);
    EXPECT_TRUE(
        ChangesNothing(Make<GaChaOperationService>({GaChaPoolTag::Pet, GaChaOpReqTag::OpReq1Times, Diamonds, 300})));
    EXPECT_FALSE(TakeFailures().empty());
}

TEST(Gacha, ListsTheChancesOfEachLevel) {
    Start();
    const auto view = View<GachaProbabilityViewService>({GaChaPoolTag::Pet, 1});
    view->SetEntryToSltLv(1);
    // Stepping back from level 1 has to stay at 1. If it went to 0, the step forward would end at
    // 1 and not at the 2 expected below.
    view->MoveEntryToPrev();
    view->MoveEntryToNext();
    EXPECT_EQ(view->OnMarkData->Lv, 2);
    EXPECT_FLOAT_EQ(view->OnMarkData->ProbabilityEntrySet[2].Percent, 3);
    EXPECT_FALSE(view->OnMarkData->ProbabilityEntrySet[3].Show);
}

TEST(Dungeon, DetailsKeepLevelAndSweepsInBoundsAndThePetDungeonStaysEmpty) {
    Start([](auto& player) { player.NextPushStage.Value->GoldStageLevel = 1; });
    const auto gold = View<DungeonDetailUiViewService>(DungeonSchemeTag::Gold);
    // With level 1 passed, level 2 can be chosen but not yet swept, since a sweep needs a level
    // that was already passed.
    gold->IncreaseDifficulty();
    EXPECT_EQ(gold->DifficultyTag.first, 2);
    EXPECT_FALSE(gold->CanSweep());
    const std::string secondLevelReward = gold->SoloData->Amount;
    // Zero lies below the first level and is brought back into range, to a level that can be swept
    // and has a different reward.
    gold->SetDifficulty(0);
    EXPECT_TRUE(gold->CanSweep());
    EXPECT_NE(gold->SoloData->Amount, secondLevelReward);
    gold->IncreaseWipeOutAmount();
    gold->IncreaseWipeOutAmount();
    EXPECT_EQ(gold->WipeOutAmount, 2);

    ChangePlayer([](auto& player) { player.NextPushStage.Value->GoldStageLevel = StageData::MaxGoldStage(); });
    // With the last stage passed there is no next one to offer, so the maximum stays at the
    // table's end.
    EXPECT_EQ(View<DungeonDetailUiViewService>()->MaxDifficulty, StageData::MaxGoldStage());
    SetHeld(DungeonTickets, 0);
    const auto main = View<DungeonMainViewService>();
    // Gold is closed for want of a ticket; MAX and the unnamed value 3 are no dungeons at all and
    // must be refused too.
    for (const auto closed : {DungeonSchemeTag::Gold, DungeonSchemeTag::MAX, DungeonSchemeTag{3}})
        EXPECT_FALSE(main->CanEnterDungeonDifficultyUi(closed));

    // The pet dungeon has no data behind it, so raising its level and asking for its price must
    // give empty answers.
    const auto pet = View<DungeonDetailUiViewService>(DungeonSchemeTag::Pet);
    pet->IncreaseDifficulty();
    EXPECT_EQ(pet->QueryDungeonOpCost(1).Icon, "");
    EXPECT_FALSE(pet->SoloData);
}

TEST(Dungeon, TheEnterOperationBuildsARequestAndTakesNothing) {
    Start();
    EXPECT_EQ(GoldStageEnterHelper::EnterGoldStageData(2)->CombatStageSubTag, 2);
    // The operation is expected to succeed and still leave the save as it was.
    EXPECT_TRUE(
        ChangesNothing(Make<DungeonEnterOperationService>({DungeonSchemeTag::Gold, 1}), BusinessOpStageTag::OpSuccess));
}

TEST(Quest, ADoubleTapPaysOneQuestAndTheChainEnds) {
    Start();
    EXPECT_TRUE(View<PlayerQuestDataViewService>()->UiQuestSignalIsOpen("OCX_EnterCombat_Battle_Arrow"));
    EXPECT_FALSE(View<PlayerQuestDataViewService>()->UiQuestSignalIsOpen("OCX_MainHome_Hero_Arrow"));
    // Reaching this stage meets the goal, so the arrow that leads to the battle goes out.
    ChangePlayer([](auto& player) { player.NextPushStage.Value->StageSubTag = 2; });
    EXPECT_FALSE(View<PlayerQuestDataViewService>()->UiQuestSignalIsOpen("OCX_EnterCombat_Battle_Arrow"));
    // The second submission meets quest 2, whose goal is not reached. The chain moves on by one
    // and just the first reward is paid.
    RunTogether({Make<QuestMissionSubmitOpService>(), Make<QuestMissionSubmitOpService>()});
    EXPECT_EQ(Stored("Quest/QuestId"), 2);
    EXPECT_EQ(StoredAmount(Diamonds), TempQuest::RequireData(1).RewardAmount);

    // The last quest's Next points past the end of the chain, to an id that no quest has. The view
    // then shows an empty reward, and submitting does nothing.
    ChangePlayer([](auto& player) { player.Quest.Value->QuestId = TempQuest::GetAllData().back()->Next; });
    EXPECT_EQ(View<PlayerQuestDataViewService>()->RewardInfo, "");
    EXPECT_TRUE(ChangesNothing(Make<QuestMissionSubmitOpService>()));
}

TEST(Quest, EachKindHoldsOnceItsGoalIsReached) {
    // Each case gives the quest, the tab its arrow points to, and an edit that reaches the goal.
    // The edits pile up on one player, so no case may already fulfil a later one.
    const std::tuple<int, const char*, PlayerEdit> cases[] = {
        {2, "Hero", [](auto& player) { player.BattleProperty.Value->AtkLevel = 3; }},
        {5, "Pet", [](auto& player) { player.OwnPets.Value.back().Level = 5; }},
        {8, "Hero", [](auto& player) { player.BattleProperty.Value->HpLevel = 5; }},
        {9, "Gacha", [](auto& player) { player.Quest.Value->Progress = 1; }},
        {10, "Pet", [](auto& player) { player.PetTeamInfoSet.Value.front().EquipInstId_Yellow = Sword; }},
        {12, "Pet", [](auto& player) { player.PlayerEquipmentSet.Value.front().Level = 5; }},
        {13, "Dungeon", [](auto& player) { player.NextPushStage.Value->GoldStageLevel = 1; }},
        {16, "Expedition", [](auto& player) { player.ExpeditionCultivateModel.Value->GlodEntryLv = 1; }},
    };
    Start();
    // Brings the sword that the cases for quests 10 and 12 mount and level.
    Grant(SwordShard, 1);
    for (const auto& [questId, tab, reachGoal] : cases) {
        // Overwrites the quest that the submission of the previous case moved on to.
        ChangePlayer([id = questId](auto& player) { player.Quest.Value->QuestId = id; });
        const auto quest = View<PlayerQuestDataViewService>();
        EXPECT_FALSE(quest->CanSubmitQuestMission) << questId;
        EXPECT_TRUE(quest->UiQuestSignalIsOpen(Format("OCX_MainHome_{0}_Arrow", tab))) << questId;
        ChangePlayer(reachGoal);
        EXPECT_TRUE(RunOperation<QuestMissionSubmitOpService>()->OpIsSuccess()) << questId;
    }
}

TEST(FirstCharge, GrantsItsSetAndClosesTheOffer) {
    Start();
    EXPECT_TRUE(View<FirstChargeUiViewService>()->FirstChargeIsOpen);
    EXPECT_EQ(RunOperation<FirstChargeOperationService>()->OpResult->size(), 6u);
    EXPECT_EQ(StoredAmount(Diamonds), 9900);
    // The player starts without equipment, so the crown from the set is the first piece stored.
    EXPECT_EQ(Stored("PlayerEquipmentSet/0/TemplateId"), Crown);
    EXPECT_EQ(Stored("FirstCharge"), 1);
    EXPECT_FALSE(View<FirstChargeUiViewService>()->FirstChargeIsOpen);
}

TEST(RedDots, LightWhenAnOwnedThingCanBePaidFor) {
    Start();
    EXPECT_FALSE(View<MainHomeUiHeroRedDotService>()->RedDotIsLight);
    Grant(Gold, 100000);
    Grant(Ore, 100000);
    EXPECT_TRUE(View<MainHomeUiHeroRedDotService>()->RedDotIsLight);
    // These tags name no entry. They are asked while the player is rich, so the refusal cannot
    // come from a lack of money.
    for (const auto noEntry : {HeroUpgradeEntryTag::NULL_, HeroUpgradeEntryTag::MAX, HeroUpgradeEntryTag{10}})
        EXPECT_FALSE(View<HeroDetailUiViewService>()->CanUpgradeHeroEntry(noEntry));
    EXPECT_FALSE(View<MainHomeUiTeamRedDotService>()->RedDotIsLight);
    // The team's dot stayed dark with gold and ore alone. The shard brings the sword itself, and
    // with it something that can be upgraded.
    Grant(SwordShard, 1);
    EXPECT_TRUE(View<MainHomeUiTeamRedDotService>()->RedDotIsLight);
}

TEST(Expedition, TheLevelRisesWithTheLastEntryButNotPastTheTop) {
    Start();
    Grant(Fuel, 1'000'000);
    // The lowest level shows the rise, and the highest shows that nothing lies beyond it.
    for (const int level : {1, IdleData::GetMaxLv()}) {
        ChangePlayer([level](auto& player) {
            ExpeditionCultivateData& expedition = *player.ExpeditionCultivateModel.Value;
            expedition.Level = level;
            // Puts every entry at its cap for this level. UpgradeItem counts from 1 and the array
            // from 0.
            for (const IdleData* row : *IdleData::GetListByLevel(level))
                expedition.*ExpeditionEntryLevels.at(row->UpgradeItem - 1) = row->Level;
            // One step short of the cap, so a single upgrade of the pet entry completes the level.
            --expedition.PetEntryLv;
        });
        RunOperation<ExpeditionEntryUpgradeOpService>(ExpeditionUpEntryTag::Pet);
        const auto view = View<ExpeditionViewService>();
        const auto [exp, maxExp] = view->ExpeditionExpInfo();
        // From level 1 the player reaches 2 with the experience back at 0 and the entry open
        // again. At the top the level stays, the bar is full and the entry is closed.
        EXPECT_EQ(view->ExpeditionLv(), level == 1 ? 2 : level);
        EXPECT_EQ(exp, level == 1 ? 0 : maxExp);
        EXPECT_EQ(view->EntryCanOpUpgrade(ExpeditionUpEntryTag::Pet), level == 1);
    }
}

TEST(Expedition, TheYieldCountsPassedLevelsInFull) {
    Start();
    ExpeditionCultivateData expedition;
    expedition.Level = 3;
    expedition.GlodEntryLv = 1; // with the caps 3 and 6: level 10, so 7 times 40000
    const ExpeditionYield yield(expedition);
    // Seven times 40000 is 280000, and the yield may vary by a tenth: 252000 at the low end and
    // 308000 at the high end.
    EXPECT_EQ(yield.Gold.Low, 252000);
    EXPECT_EQ(yield.Gold.High, 308000);
    EXPECT_EQ(yield.PetRolls, 6);
    EXPECT_EQ(ExpeditionYield::PetPoolFor(9899), DropGroupData::RPetPool);
    EXPECT_EQ(ExpeditionYield::PetPoolFor(9990), DropGroupData::SSRPetPool);
    // 9994 and 9995 are neighbours on either side of the border between the SSR and U pools.
    EXPECT_EQ(ExpeditionYield::EquipPoolFor(9994), DropGroupData::SSREquipPool);
    EXPECT_EQ(ExpeditionYield::EquipPoolFor(9995), DropGroupData::UEquipPool);
}

TEST(Equipment, MountingSwapsDocksOrTakesOffAndMountedPiecesAreListedFirst) {
    using enum EntryDockPosTag;
    const auto mount = [](EntryDockPosTag dock, int id) {
        return Make<ReqMountEquipOperationService>({TeamSchemeTag::Scheme1, dock, id});
    };
    Start();
    Grant(SwordShard, 1);
    Grant(CrownShard, 1);
    // The crown goes to red and the sword to blue. Mounting the sword on red then swaps the two,
    // so the crown ends on blue and is not lost.
    RunTogether({mount(eSL_Red, Crown), mount(eSR_Blue, Sword), mount(eSL_Red, Sword)});
    EXPECT_EQ(Stored("PetTeamInfoSet/0/EquipInstId_Red"), Sword);
    EXPECT_EQ(Stored("PetTeamInfoSet/0/EquipInstId_Blue"), Crown);
    // Mounting a piece on the dock it already holds takes it off, which leaves 0 there.
    RunOperation(mount(eSR_Blue, Crown));
    EXPECT_EQ(Stored("PetTeamInfoSet/0/EquipInstId_Blue"), 0);

    // Opened for the red dock, so the sword mounted there leads the list and is selected from the
    // start.
    const auto view = View<EquipDetailViewService>({TeamSchemeTag::Scheme1, eSL_Red});
    EXPECT_EQ(view->DataSet[0]->TemplateId, Sword);
    EXPECT_EQ(view->DataSet[1]->TemplateId, Crown);
    EXPECT_EQ(view->OnMarkData->EquipAttributeSet.size(), 2u);
    EXPECT_TRUE(view->OnSltEquipBeMount());
    view->ReqSltEquip(Crown);
    EXPECT_FALSE(view->OnSltEquipBeMount());
    // Selecting the crown must also clear the mark on the sword, or two entries would appear
    // selected.
    EXPECT_FALSE(view->DataSet[0]->OnSltTag);
}

TEST(Pets, DetailsShowTheShareOfAHugeHeroValueWithoutOverflow) {
    Start();
    const auto row = std::make_shared<PlayerHpPropertyData>();
    // Level 8999 reads the row with key 9000, since the keys run one ahead of the stored level.
    // The pet's share of 95 percent of its 1000000 is 950000.
    row->Key = 9000;
    row->Value = 1'000'000;
    PlayerHpPropertyData::Db().TryInjectDataToDB({row});
    ChangePlayer([](auto& player) { player.BattleProperty.Value->HpLevel = 8999; });
    EXPECT_EQ(View<PetDetailUiViewService>(Zapchick)->GetHpVal(), "95%(950000)");
    EXPECT_EQ(View<PetDetailUiViewService>(Zapchick)->GetAtkVal(), "100%(100)");

    Grant(Treats, 100000);
    EXPECT_TRUE(View<PetDetailUiViewService>(Zapchick)->CanImpUpLvOperation());
    // The treats serve one pet's upgrade. The other stays closed although the same purse is asked.
    EXPECT_FALSE(View<PetDetailUiViewService>(Voltiger)->CanImpUpLvOperation());
}

TEST(Team, TheEditedCopyIsStoredAndItsPetsLeadTheList) {
    Start();
    // One unit of the linked currency makes the pet owned. It comes fifth, after the four the
    // player already has.
    Grant(CharacterData::RequireData(Voltiger).LinkedCurrency, 1);
    EXPECT_EQ(View<TeamBuildPetDataListViewService>()->DataSet.at(4)->PetTemplateId, Voltiger);

    const auto team = View<TeamBuildOnSltTeamViewService>();
    EXPECT_TRUE(team->SoloData->QueryPetInstDataModel(EntryDockPosTag::eSL_Red));
    // Changes the view's working copy. The stored team stays as it was until the save operation
    // runs.
    team->SoloData->SetPetInstId(EntryDockPosTag::eSL_Red, Voltiger);
    const auto save = Make<SaveTeamSchemeOpService>(team->TeamOpAssistant.AcquireTeamDataSet());
    // The view is gone before the save runs, so the operation must hold the edited teams on its
    // own.
    team->NotifyDispose();
    RunOperation(save);
    EXPECT_EQ(Stored("PetTeamInfoSet/0/PetInstId_Red"), Voltiger);

    const auto list = View<TeamBuildPetDataListViewService>();
    EXPECT_EQ(list->Count(), std::ssize(CharacterData::GetAllValidData()));
    // Now in the team, the pet moves from fifth place to first. Index 5 is the first one not
    // owned, since the five owned pets come before it.
    EXPECT_EQ(list->DataSet.front()->PetTemplateId, Voltiger);
    EXPECT_FALSE(list->IsPetAcquired(list->DataSet.at(5)->PetTemplateId));
    list->MarkToSlt(Zapchick);
    EXPECT_EQ(list->GetOnSltPetInstId(), Zapchick);
}

TEST(Talents, AreChainedAsFarAsTheyLink) {
    // Unlockid holds the key of the talent before it, and 0 marks the head of the chain.
    const auto talent = [](int key, int predecessor) {
        Talents row;
        row.Key = key;
        row.Unlockid = predecessor;
        return row;
    };
    const Talents first = talent(1, 0), second = talent(2, 1), orphan = talent(9, 8);
    // Passed out of order, so the links must be followed by key. The orphan waits for talent 8,
    // which is not among them, and is left out.
    EXPECT_THAT(HeroTalentSorter::Link(std::array{&second, &orphan, &first}), ElementsAre(&first, &second));
    // The complaint names the last talent reached, the length of the chain and the one talent that
    // could not be linked.
    EXPECT_EQ(TookFailure("[LastTalent: 2 ][TalentLength: 2 ][RemainTalent: 1 ]"), 1);
    // Without a head there is nowhere to begin, so the result is empty and not a chain starting at
    // talent 2.
    EXPECT_TRUE(HeroTalentSorter::Link(std::array{&second}).empty());
    EXPECT_EQ(TookFailure("NOT Find Head Talent"), 1);
}

} // namespace
} // namespace services_test
