/*
 * Times the short effects of the board. A pooled effect is started with a callback, counts down in
 * OnFrame and then hands itself to that callback, which returns it to its pool. A trail has no
 * callback: it counts up and destroys its own object.
 */
#include "battle/board/view/board_effects.h"

namespace DiroDA {

void SandTablePooledEffect::Start(BlockColor color, const std::string& animation, Refund refundAction) {
    RefundAction = std::move(refundAction);
    Owner().SetActive(true);
    SetBlockSkin(*Anim, color);
    Anim->SetAnimation(animation, false);
    // Milliseconds become seconds: 300 gives 0.3.
    TimeLeft = static_cast<float>(TimeMilliSec) * 0.001f;
}

void SandTablePooledEffect::Stop() {
    // The callback is taken out before it is called, so a second Stop does nothing.
    if (const Refund refund = std::exchange(RefundAction, nullptr))
        refund(*this);
}

void SandTablePooledEffect::OnFrame() {
    TimeLeft -= Time::Delta();
    if (TimeLeft <= 0)
        Stop();
}

void SandTableCastEffectScript::Play(BlockColor color, int32_t level, Refund refundAction) {
    Start(color, level == 3 ? Lv3UseAnimName : level == 2 ? Lv2UseAnimName : Lv1UseAnimName, std::move(refundAction));
}

void SandTableCastEffectScript::Describe(FieldList& fields) {
    SandTablePooledEffect::Describe(fields);
    fields("Lv1UseAnimName", Lv1UseAnimName)("Lv2UseAnimName", Lv2UseAnimName)("Lv3UseAnimName", Lv3UseAnimName);
}

void SandTableDropEffectScript::Play(BlockColor color, Refund refundAction) {
    // SetBlockSkin ignores Max, which is how yellow leaves the skin alone.
    Start(color == BlockColor::Yellow ? BlockColor::Max : color, AnimStr, std::move(refundAction));
}

void SandTableDropEffectScript::Describe(FieldList& fields) {
    SandTablePooledEffect::Describe(fields);
    fields("AnimStr", AnimStr);
}

void SandTableTrailEffectScript::Play() {
    Owner().SetActive(true);
    for (const Ref<engine::ParticleSystem>& system : particle)
        system->Play();
}

void SandTableTrailEffectScript::Stop() {
    for (const Ref<engine::ParticleSystem>& system : particle)
        system->Stop();
}

// Stop leaves the object alive. With the default 0.3 seconds and a flight of 0.1, it lasts about
// 0.2 seconds after arrival.
void SandTableTrailEffectScript::OnFrame() {
    Ticker += Time::Delta();
    if (Ticker > Lifetime)
        Owner().Destroy();
}

} // namespace DiroDA
