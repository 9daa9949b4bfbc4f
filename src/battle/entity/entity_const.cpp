/*
 * Tells screens how to show a property: its text key, whether it reads as a percentage, and its
 * icon. The three public lookups each take one field from the same switch, so a property added
 * there is answered by all of them.
 */
#include "battle/entity/entity_const.h"

namespace DiroDA {
namespace {

struct PropertyLook {
    int textKey = 0;
    bool percentage = false;
    const char* icon = nullptr;
};

constexpr PropertyLook LookOf(EntityPropertyIdx propertyIdx) {
    using enum EntityPropertyIdx;
    // clang-format off
    switch (propertyIdx) {
    case MaxHP:       return {10000074, false, "Icon_Hp"};
    case MaxHPRatio:  return {10000075, true, "Icon_Hp"};
    case HPRegen:     return {10000164, false, "Icon_HpRecovery"};
    case Atk:         return {10000076, false, "Icon_Atk"};
    case AtkRatio:    return {10000077, true, "Icon_Atk"};
    // A percentage although it has no flat twin, as MaxHPRatio has in MaxHP; EntityDatumWidget
    // reads its value in ten-thousandths.
    case Spd:         return {10000081, true, "Icon_Spd"};
    case Crit:        return {10000083, true, "Icon_Crt"};
    case CritDmg:     return {10000085, true, "Icon_CritDmg"};
    case DmgIncrease: return {10000165, true, "Icon_FinaAtk"};
    case DmgDecrease: return {10000091, true, "Icon_FinaAtk"};
    case DoubleHit:   return {10000092, true, "Icon_ComboRate"};
    case Reflect:     return {10000200, true, "Icon_FinaAtk"};
    case BlockSpd:    return {10000166, true, "Icon_CubeProduct"};
    default:          return {};
    }
    // clang-format on
}

} // namespace

int EntityConstValue::GetEntityPropertyKey(EntityPropertyIdx propertyIdx) {
    return LookOf(propertyIdx).textKey;
}

bool EntityConstValue::PropertyIsPercentaged(EntityPropertyIdx propertyIdx) {
    return LookOf(propertyIdx).percentage;
}

std::string EntityConstValue::GetPropertyIcon(EntityPropertyIdx propertyIdx) {
    const char* icon = LookOf(propertyIdx).icon;
    // MaxHP gives UI_Icon_Talent[Icon_Hp]. Null is tested first because an unlisted property has
    // no name to format.
    return icon ? Format("UI_Icon_Talent[{0}]", icon) : std::string();
}

} // namespace DiroDA
