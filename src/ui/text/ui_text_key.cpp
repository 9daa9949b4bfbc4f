/*
 * Keeps an argument list and the string generated from it, and copies the string to the labels.
 * The string stays unset until a caller sets or generates one, which is how the start knows
 * whether code came first.
 */
#include "ui/text/ui_text_key.h"

#include "engine/ui/label.h"
#include "ui/text/text_service.h"

namespace DiroDA {

void UiTextKey::SetText(std::string text) {
    text_ = std::move(text);
    SetTextToCtl();
}

void UiTextKey::SetTextArgs(std::vector<Arg> args) {
    SetTextArgSet(std::move(args));
    GenTextFromArgSet();
    SetTextToCtl();
}

void UiTextKey::SetTextArgSet(std::vector<Arg> args) {
    if (!args.empty())
        args_ = std::move(args);
}

void UiTextKey::GenTextFromArgSet() {
    text_ = args_.empty() ? "" : UiTokenTextSvr::TryGenText(args_);
}

void UiTextKey::SetTextToCtl() {
    // Looked up here as well, since a text can be set on a component that was not read from a
    // template.
    if (!UiTextCtl)
        UiTextCtl = Owner().GetComponent<engine::RichLabel>();
    if (UiTextCtl)
        UiTextCtl->text = text_.value_or("");
    for (const auto& label : AdditionTextCtl)
        if (label)
            label->text = text_.value_or("");
}

// Does not look for the label as SetTextToCtl does, so a colour set before the label is known is
// dropped.
void UiTextKey::SetTextColor(Color color) {
    if (UiTextCtl)
        UiTextCtl->color = color;
}

void UiTextKey::Describe(FieldList& fields) {
    fields("TextKey", TextKey)("DisableAutoSetTextOnStart", DisableAutoSetTextOnStart);
    fields("UiTextCtl", UiTextCtl)("AdditionTextCtl", AdditionTextCtl);
}

void UiTextKey::OnTemplateRead() {
    if (!UiTextCtl)
        UiTextCtl = Owner().GetComponent<engine::RichLabel>();
}

void UiTextKey::OnStart() {
    // A list that was only held by SetTextArgSet leaves text_ unset, so it is shown here in place
    // of TextKey.
    if (!DisableAutoSetTextOnStart && !text_)
        SetTextArgs(args_.empty() ? std::vector<Arg>{TextKey} : args_);
}

} // namespace DiroDA
