/*
 * Brings the labels, images and buttons under a root into a uniform state and logs what it
 * changes. CheckAll turns plain labels into rich ones, then makes the rich labels plain in
 * behaviour, and last settles which images take taps. The order matters, since later steps work on
 * what earlier ones leave in the tree.
 */
#include "ui/dormant/views/template_checks.h"

#include "engine/ui/controls/selectable.h"
#include "engine/ui/label.h"

namespace DiroDA {

using namespace engine;

namespace {

void ReportRepair(std::string_view kind, const Component& component) {
    Log::Warning("成功修复了 {0} : {1}", kind, component.Owner().Name());
}

void MakePlain(Label& label, std::string_view kind) {
    if (label.style.tags || label.raycastTarget)
        ReportRepair(kind, label);
    label.style.tags = false;
    label.raycastTarget = false;
}

} // namespace

void UiTemplateChecks::CheckAll(SceneObject& root) {
    ReplaceTextToRichText(root);
    CheckRichText(root);
    CheckImage(root);
    // Has to follow CheckImage, which turns taps off for the images of buttons too. The other way
    // round, those buttons would end up ignoring taps on their image.
    CheckButton(root);
}

void UiTemplateChecks::ReplaceTextToRichText(SceneObject& root) {
    for (const auto plain : root.GetComponentsInChildren<Label>(true)) {
        // A RichLabel is found as a Label too, and needs no replacing.
        if (plain.As<RichLabel>())
            continue;
        const auto rich = plain->Owner().AddComponent<RichLabel>();
        rich->text = plain->text;
        rich->color = plain->color;
        rich->style = plain->style;
        // Set after the style is copied, or the copy would overwrite it.
        rich->style.align = Alignment::MiddleCenter;
        rich->raycastTarget = plain->raycastTarget;
        plain->DestroyNow();
        Log::Warning("成功替换了 Text : {0}", rich->Owner().Name());
    }
}

void UiTemplateChecks::CheckRichText(SceneObject& root) {
    for (const auto label : root.GetComponentsInChildren<RichLabel>(true))
        MakePlain(*label, "RichText");
}

void UiTemplateChecks::CheckText(Label& label) {
    MakePlain(label, "Text");
}

void UiTemplateChecks::CheckImage(SceneObject& root) {
    for (const auto image : root.GetComponentsInChildren<Image>(true))
        if (std::exchange(image->raycastTarget, false))
            ReportRepair("Image", *image);
}

void UiTemplateChecks::CheckButton(SceneObject& root) {
    for (const auto button : root.GetComponentsInChildren<Button>(true)) {
        const auto image = button->Owner().GetComponent<Image>();
        if (image && !std::exchange(image->raycastTarget, true))
            ReportRepair("Button", *button);
    }
}

} // namespace DiroDA
