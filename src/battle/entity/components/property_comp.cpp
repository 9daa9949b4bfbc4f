/*
 * Stores and reads an entity's property slots and works out its hit-point limit and percentage.
 * Reads and writes alike check the index against the array first. The limit is asked of the datum
 * on each call instead of being kept here, so the datum must be assigned before the hit points are
 * set.
 */
#include "battle/entity/components/property_comp.h"

#include "battle/entity/entity_datum.h"

namespace DiroDA {
namespace {

constexpr double NeutralScaler = EntityConstValue::PropertyToRatioDivFactorVal;
constexpr int64_t FullPercent = 100;

double* SlotOf(PropertySnapShot& values, EntityPropertyIdx idx) {
    const auto index = static_cast<size_t>(idx);
    return index < values.size() ? &values[index] : nullptr;
}

} // namespace

int64_t ReadProperty(const PropertySnapShot& values, EntityPropertyIdx idx) {
    const auto index = static_cast<uint16_t>(idx);
    return index < values.size() ? SaturatingCast<int64_t>(values[index]) : 0;
}

void EntityBattlePropertyComp::SetValue(EntityPropertyIdx idx, int64_t value) {
    if (double* slot = SlotOf(values_, idx))
        *slot = static_cast<double>(value);
}

void EntityBattlePropertyComp::ModValue(EntityPropertyIdx idx, int64_t value) {
    if (double* slot = SlotOf(values_, idx))
        *slot += static_cast<double>(value);
}

void EntityBattlePropertyComp::SetScaler(EntityPropertyIdx idx, int64_t value) {
    if (double* slot = SlotOf(scaler_, idx))
        *slot = static_cast<double>(value);
}

void EntityBattlePropertyComp::Reset() {
    values_.fill(0);
    scaler_.fill(NeutralScaler);
}

EntityBattlePropertyComp EntityBattlePropertyComp::Clone() const {
    EntityBattlePropertyComp clone;
    // Puts the scalers at neutral; the values are overwritten next, 12.7 becoming 12 and -12.7
    // becoming -12.
    clone.Reset();
    std::ranges::transform(values_, clone.values_.begin(), [](double value) { return std::trunc(value); });
    return clone;
}

int64_t EntityHpComp::GetHPMax() const {
    return Require(EntityDatum).GetHPMax();
}

int64_t EntityHpComp::HPPercent() const {
    const int64_t max = GetHPMax();
    // Multiplied before dividing, or 50 of 200 would give 0 instead of 25. A limit below 1 counts
    // as full, which also avoids a division by zero.
    return max < 1 ? FullPercent : engine::WrappingMultiply(hp_, FullPercent) / max;
}

} // namespace DiroDA
