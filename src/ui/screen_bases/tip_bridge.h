// Lets any part of the game show a floating tip without knowing the tip screen, which registers here while it is open.
// Tips that are posted at any other time are dropped.
#pragma once

#include "ui/text/ui_text_key.h"

namespace DiroDA {

// On each tip of the tip screen. It counts its time in physics steps, so a time scale of 0 holds it.
class FlutteringTipsComponent : public Component {
public:
    Ref<UiTextKey> KeyComp;
    int32_t ContentKey = 0;
    float TimeLeft = 0;

    void SetContent(int32_t contentKey);
    void SetLiftTime(float time) { TimeLeft = time; }

    void Describe(FieldList& fields) override { fields("KeyComp", KeyComp); }
    void OnPhysicsStep() override;
};

class TsrContextBridge {
public:
    static constexpr float ConstLifeTime = 3.0f;

    class TipScreen {
    public:
        virtual void PostEvent(int32_t key) = 0;
        virtual void WithdrawEvent(int32_t key) = 0;
        virtual void RefundTip(FlutteringTipsComponent& tip) = 0;

    protected:
        ~TipScreen() = default;
    };

    // `key` is a text key.
    static void PostTipEvent(int32_t key);
    // Ends the tips with this text that still show.
    static void WithdrawTipEvent(int32_t key);
    static void OnTipEnd(FlutteringTipsComponent& tip);
    static void RegistInstance(std::weak_ptr<TipScreen> instance);
    static void DeregistInstance() { RegistInstance({}); }
};

} // namespace DiroDA
