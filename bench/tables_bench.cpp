#include "data/rows/dialogue_data.h"
#include "data/tables/game_data_manager.h"
#include "support/game_data.h"

#include <benchmark/benchmark.h>

namespace {

using namespace DiroDA;

// From the packed files to rows, texts included. The budget is 15 ms.
void LoadEveryTable(benchmark::State& state) {
    support::BootAssets();
    GameDataManager::LoadDbData(GameDataLoader::RequestToLoadData);
    // Stores of their own, so that other benchmarks keep the rows that they point at.
    struct Scratch : DbTable {
        explicit Scratch(const DbTable& like) : DbTable(typeid(DbRow), false, {}), like(like) {}
        std::shared_ptr<DbRow> NewRow() const override { return like.NewRow(); }
        void OnRowAdded(const DbRow&) override {}
        void OnReset() override {}
        void OnLoaded() override {}
        const DbTable& like;
    };
    for (auto _ : state) {
        for (const DbTable* table : GameDataLoader::BootList())
            Scratch(*table).BootDb(table->DataPieceAssetNameSet(), true);
        Scratch(Dialogue::Db()).BootDb({"DialogueTW", "DescriptionDialogueTW"}, true);
    }
}
BENCHMARK(LoadEveryTable)->Unit(benchmark::kMillisecond);

} // namespace
