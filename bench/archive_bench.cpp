/*
 * Builds a large made-up player and times two parts of saving it: the copy into a pack model, and
 * the conversion of that model to archive text and back. The first benchmark packs the player
 * before its loop, so the cost of the copy shows in the second one alone.
 */
#include "engine/device/settings.h"
#include "player/archive/archive_layers.h"
#include "support/engine_test.h"
#include "system/time/date_time_svr.h"

#include <benchmark/benchmark.h>

namespace DiroDA {
namespace {

// More than the default content lets anyone own.
LocalPlayerPropertyData LateGamePlayer() {
    constexpr int Kinds = 40;
    LocalPlayerPropertyData player;
    for (int i = 0; i < Kinds; ++i) {
        PetData& pet = player.OwnPets.Value.emplace_back();
        // Steps of 100 keep the ids distinct: the 40 pets run from 101100001 to 101103901. Both
        // ids of a pet are the same number.
        pet.PetInstanceId = pet.PetTemplateId = 101100001 + 100 * i;
        pet.Level = 60 + i;
        EquipmentData& equipment = player.PlayerEquipmentSet.Value.emplace_back();
        equipment.TemplateId = 201100001 + 100 * i;
        equipment.Level = 50 + i;
    }
    // With 40 kinds this makes 90 currencies, with amounts from 0 to 131 * 89 = 11659.
    for (int i = 0; i < 2 * Kinds + 10; ++i) {
        PlayerCurrencyStruct& currency = player.OwnCurrencySet.Value.emplace_back();
        currency.CurrencyId = 900400001 + 7 * i;
        currency.CurrencyAmount = 131 * i;
    }
    player.PetTeamInfoSet.Value.resize(5);
    player.GachaRecord.Value.resize(2);
    // From here on the parts get a default value, so that each is present when the player is
    // packed.
    player.NextPushStage.Value.emplace();
    player.PlayerCombatData.Value.emplace();
    player.BattleProperty.Value.emplace();
    player.ExpeditionCultivateModel.Value.emplace();
    player.Quest.Value.emplace();
    player.NewbieLogin.Value.emplace().LastLogin = DateTimeSvr::GenDefTimeStamp();
    ExpeditionMissionData& mission = player.ExpeditionMissionModel.Value.emplace();
    mission.MissionEndTimeStamp = mission.RefreshTimeMark = DateTimeSvr::GenDefTimeStamp();
    return player;
}

// The workers' share of one save cycle. The budget is 5 ms.
void PackAndUnPackALateGameArchive(benchmark::State& state) {
    engine::Settings::Load(support::SourceFolder() / "config" / "settings.json");
    const PropertyDataProcessorBasal codec;
    const auto root = PlayerPropertyPackDataJsonKit::PackFrontEndPropertyData(LateGamePlayer());
    for (auto _ : state) {
        const std::string archive = codec.ToArchiveText(codec.PackJsonText(root));
        // Each stage takes the result of the one before, and DoNotOptimize keeps the compiler from
        // dropping the last one, whose result nobody reads.
        benchmark::DoNotOptimize(codec.UnPackJsonText(codec.ToJsonText(archive)));
    }
}
BENCHMARK(PackAndUnPackALateGameArchive)->Unit(benchmark::kMillisecond);

// All that a pack costs the main thread.
void CopyALateGamePlayerForThePack(benchmark::State& state) {
    const LocalPlayerPropertyData player = LateGamePlayer();
    for (auto _ : state)
        benchmark::DoNotOptimize(PlayerPropertyPackDataJsonKit::PackFrontEndPropertyData(player));
}
BENCHMARK(CopyALateGamePlayerForThePack)->Unit(benchmark::kMicrosecond);

} // namespace
} // namespace DiroDA
