// The three summoning pools and the kinds of draw. A pool has a level that rises with the draws made in it, and each
// level has its own chances.
#pragma once

#include "data/rows/economy/shop_data.h"
#include "framework/foundation/vocabulary.h"

namespace DiroDA {

ENGINE_ENUM(GaChaPoolTag, std::int32_t, Pet, Weapon, Skin, MAX);
ENGINE_ENUM(GaChaOpReqTag, std::int32_t, Ads, OpReq1Times, OpReq10Times, OpReq30Times, MAX);

struct GachaPool {
    static constexpr int PetGachaPoolID = 9030001;
    static constexpr int EquipGachaPoolID = 9030002;
    static constexpr int SkinGachaPoolID = 9030003;

    static int GachaId(GaChaPoolTag pool);
    static int DrawCount(GaChaOpReqTag request);
    // Throws when there is no such row.
    static const GachaPoolData& LevelRow(int poolTag, int level);
};

} // namespace DiroDA
