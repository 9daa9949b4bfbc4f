/*
 * Changes how one wave marker looks and where it stands. The number and the icons switch at once,
 * while the grey tint and the slide run as tweens over the times set in the fields.
 */
#include "battle/hud/wave_item.h"

#include "engine/animation/tween.h"

namespace DiroDA {

using engine::Tween;

void BattleUIWaveItem::SetWaveIdx(int32_t value) {
    waveIdx_ = value;
    WaveText->text = ToText(value);
}

void BattleUIWaveItem::SetState(bool isBoss) {
    BossIcon->Owner().SetActive(isBoss);
    MonsterIcon->Owner().SetActive(!isBoss);
}

void BattleUIWaveItem::Fade() {
    // The flag is set before the tweens start, so a second call starts none and IsFaded is already
    // true while the tint still runs.
    if (std::exchange(isFaded_, true))
        return;
    const Ref<engine::Graphic> parts[] = {Line1, Line2, MonsterIcon, BossIcon, WaveText};
    for (const Ref<engine::Graphic>& part : parts)
        Tween::Tint(*part, FadeColor, Seconds(ColorFadeTimer));
}

void BattleUIWaveItem::Move(float xPos, std::function<void(BattleUIWaveItem&)> callback) {
    Tween::KillAll(GetTransform());
    const Tween slide = Tween::LocalMoveX(GetTransform(), xPos, Seconds(MoveTimer));
    // The lambda carries a Ref to the marker because it runs after Move has returned.
    if (callback)
        slide.OnComplete([self = Ref(this), callback = std::move(callback)] { callback(*self); });
}

void BattleUIWaveItem::Describe(FieldList& fields) {
    fields("Line1", Line1)("Line2", Line2)("MonsterIcon", MonsterIcon)("BossIcon", BossIcon)("WaveText", WaveText);
    fields("FadeColor", FadeColor)("ColorFadeTimer", ColorFadeTimer)("MoveTimer", MoveTimer);
}

} // namespace DiroDA
