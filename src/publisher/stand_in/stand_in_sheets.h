// The two sheets of the publisher's stand-in: a placeholder for a rewarded video, and a purchase that charges nothing.
// They lie above every screen and take all taps.
#pragma once

#include "ui/screen_bases/screen.h"
#include "ui/views/view_manager.h"

namespace DiroDA {

// A sheet answers once, when it closes. Being closed by anyone else is a refusal.
template <class Sheet>
class StandInSheet : public UiScreen<Sheet> {
public:
    using Answer = std::function<void(bool accepted)>;

    // False when the sheet could not be opened; there is no answer then.
    static bool Ask(Answer answer) {
        return bool(UIManager::OpenBlockUIView(Sheet::TemplateToken(), SortingOffset, {Arg(std::move(answer))}));
    }

protected:
    void Accept() {
        accepted_ = true;
        this->CloseSelf();
    }

private:
    static constexpr int SortingOffset = 1000;

    void TryExtractArgOnOpen(const UiArgs& args) final { answer_ = Require(args.at(0).Get<Answer>()); }
    void CleanRunDataOnClose() final {
        if (const Answer answer = std::exchange(answer_, nullptr))
            answer(accepted_);
    }

    Answer answer_;
    bool accepted_ = false;
};

class UIViewContext_PlaceholderAdvert : public StandInSheet<UIViewContext_PlaceholderAdvert> {
    static constexpr float LengthInSeconds = 3;

    UI_NODE(OCX_Close, Button);
    UI_NODE(OCX_Progress, Image);
    UI_NODE(OCX_SecondsLeft, RichText);

    void AddUiCtlEventListenerOnOpen() override;
    void UpdateUiCtlView() override;
    void onUpdate(float deltaTime) override;

    float secondsShown_ = 0;
};

class UIViewContext_SimulatedPurchase : public StandInSheet<UIViewContext_SimulatedPurchase> {
    UI_NODE(OCX_Confirm, Button);
    UI_NODE(OCX_Cancel, Button);

    void AddUiCtlEventListenerOnOpen() override;
};

} // namespace DiroDA
