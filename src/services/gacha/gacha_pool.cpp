/*
 * Maps a pool to its gacha id, a kind of draw to its number of draws, and a pool's level to the
 * row with its chances.
 */
#include "services/gacha/gacha_pool.h"

namespace DiroDA {

int GachaPool::GachaId(GaChaPoolTag pool) {
    if (pool == GaChaPoolTag::Pet)
        return PetGachaPoolID;
    return pool == GaChaPoolTag::Weapon ? EquipGachaPoolID : SkinGachaPoolID;
}

int GachaPool::DrawCount(GaChaOpReqTag request) {
    // Relies on the order of the enum: `MAX` also counts as thirty, while `Ads` falls through to
    // one.
    if (request >= GaChaOpReqTag::OpReq30Times)
        return 30;
    return request == GaChaOpReqTag::OpReq10Times ? 10 : 1;
}

const GachaPoolData& GachaPool::LevelRow(int poolTag, int level) {
    const auto& rows = Require(GachaPoolData::GetPoolDataList(poolTag));
    const auto found = std::ranges::find(rows, level, &GachaPoolData::Level);
    return Require(found != rows.end() ? *found : nullptr);
}

} // namespace DiroDA
