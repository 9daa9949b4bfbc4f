// An entity's battle properties and its hit points. Values are kept as doubles, so that buffs and equipment add up
// without rounding, and are cut toward zero when read.
#pragma once

#include "battle/entity/components/entity_comp.h"

namespace DiroDA {

using PropertySnapShot = std::array<double, ToUnderlying(EntityPropertyIdx::PROPERTY_INDEX_MAX)>;

// 0 for an index that names no slot.
int64_t ReadProperty(const PropertySnapShot& values, EntityPropertyIdx idx);

// An index that names no slot reads as 0 and is ignored when written.
class EntityBattlePropertyComp : public EntityCompBasal {
public:
    int64_t GetValue(EntityPropertyIdx idx) const { return ReadProperty(values_, idx); }
    int64_t GetScaler(EntityPropertyIdx idx) const { return ReadProperty(scaler_, idx); }
    void SetValue(EntityPropertyIdx idx, int64_t value);
    void ModValue(EntityPropertyIdx idx, int64_t value);
    void SetScaler(EntityPropertyIdx idx, int64_t value);
    void Reset();

    // With the values as they read and without the scalers.
    EntityBattlePropertyComp Clone() const;
    PropertySnapShot SnapShotProperty() const { return values_; }
    void SetValuesPointer(const PropertySnapShot& values) { values_ = values; }

private:
    PropertySnapShot values_{};
    PropertySnapShot scaler_{};
};

// There is no lower bound: every hit on the team lands on the hero, whose debt is what drains the team's total.
class EntityHpComp : public EntityCompBasal {
public:
    int64_t HP() const { return hp_; }
    int64_t GetHPMax() const;
    int64_t LostHP() const { return engine::WrappingSubtract(GetHPMax(), hp_); }
    int64_t HPPercent() const;
    void SetHP(int64_t value) { hp_ = std::min(value, GetHPMax()); }
    void ModHP(int64_t delta) { SetHP(engine::WrappingAdd(hp_, delta)); }
    bool HpIsPositive() const { return hp_ > 0; }
    bool HpIsNegative() const { return hp_ < 1; }

private:
    int64_t hp_ = 0;
};

} // namespace DiroDA
