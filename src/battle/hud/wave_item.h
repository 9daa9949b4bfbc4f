// One marker of the HUD's wave track. It slides along the track as the waves go by, and greys out once its own is won.
#pragma once

#include "engine/ui/label.h"
#include "framework/foundation/vocabulary.h"

namespace DiroDA {

class BattleUIWaveItem : public Component {
public:
    static constexpr float MoveInterval = 176;

    Ref<engine::Image> Line1;
    Ref<engine::Image> Line2;
    Ref<engine::Image> MonsterIcon;
    Ref<engine::Image> BossIcon;
    Ref<engine::RichLabel> WaveText;
    Color FadeColor{0.5f, 0.5f, 0.5f, 1};
    float ColorFadeTimer = 0.2f;
    float MoveTimer = 0.2f;

    // Counted from 1.
    int32_t WaveIdx() const { return waveIdx_; }
    void SetWaveIdx(int32_t value);
    void SetState(bool isBoss);

    bool IsFaded() const { return isFaded_; }
    void Fade();
    // Replaces a slide that is under way. The callback may destroy the marker.
    void Move(float xPos, std::function<void(BattleUIWaveItem&)> callback);

    void Describe(FieldList& fields) override;

private:
    int32_t waveIdx_ = 0;
    bool isFaded_ = false;
};

} // namespace DiroDA
