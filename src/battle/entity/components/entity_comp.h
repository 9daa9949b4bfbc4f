// The base of the ten components in which an entity's data object keeps its state, and the smallest four of them.
#pragma once

#include "battle/entity/components/mask_counter.h"
#include "battle/entity/entity_const.h"
#include "battle/entity/entity_fwd.h"

namespace DiroDA {

class EntityCompBasal {
public:
    virtual ~EntityCompBasal() = default;
    // May run more than once.
    virtual void Dispose() { EntityDatum = nullptr; }
    void AssignEntityDatum(EntityDatumWidget* entityDatum) { EntityDatum = entityDatum; }

    int EntryInstId() const;
    int EntryTemplate() const;
    Faction EntryCamp() const;
    int EntryLv() const;
    const std::string& EntryName() const;

    EntityDatumWidget* EntityDatum = nullptr;
};

struct EntityBattleFieldInfoComp : EntityCompBasal {
    EntryDockPosTag EntryDockPos = EntryDockPosTag::eBlank;
};

struct EntitySignalComp : EntityCompBasal {
    bool EntityIsDeadSignal = false;
};

struct EntityRespondOnHitCdComp : EntityCompBasal {
    static constexpr float RespondOnHitCoolDownDftLength = 5.0f;

    void MarkCd() { RespondOnHitCdRemain = RespondOnHitCoolDownDftLength; }
    void Tick(float deltaTime) { RespondOnHitCdRemain -= deltaTime; }

    float RespondOnHitCdRemain = RespondOnHitCoolDownDftLength;
};

// An entity that sneers is chosen first by the target filters that ask for it.
ENGINE_ENUM(EntityMask, int32_t, ENABLE_EMIT_SNEER = 1);

struct EntityMaskComp : EntityCompBasal {
    MaskCounter64 Mask;
};

} // namespace DiroDA
