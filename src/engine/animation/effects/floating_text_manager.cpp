/*
 * Places short texts over a world point and keeps them until their style's motion ends. Show turns
 * the point into a picture position once, so a text does not follow the camera afterwards. It then
 * looks for a free place among the texts still alive. OnFrame ages and removes them, and Draw
 * derives each pose from the age alone.
 */
#include "engine/animation/effects/floating_text_manager.h"

#include "engine/core/time.h"
#include "engine/render/camera.h"

namespace engine {
namespace {

constexpr size_t MostTexts = 40;
// Steps of these shares of a box never land close to the last few.
constexpr Vec2 ScatterStep{0.7549f, 0.5698f};
constexpr int MostSteps = 12;
// In pixels, so that two numbers do not read as one.
constexpr Vec2 Gap{16, 0};

} // namespace

void FloatingTextManager::Style::Describe(FieldList& fields) {
    fields("text", text)("color", color)("motion", motion)("scatter", scatter);
}

void FloatingTextManager::Describe(FieldList& fields) {
    Drawable::Describe(fields);
    fields("camera", camera)("styles", styles_);
}

void FloatingTextManager::Show(std::string_view text, Vec3 worldPoint, const std::string& style) {
    const auto* found = styles_.Find(style);
    // Checked before the camera and the active state, so a wrong name throws even when nothing
    // would be shown.
    if (!found || !*found)
        throw DataError("there is no text style '" + style + "'");
    if (!camera || !IsActiveAndEnabled())
        return;
    if (texts_.size() == MostTexts)
        texts_.pop_front();
    const Vec2 point = camera->WorldToScreenPoint(worldPoint);
    Text fresh{*found, point};
    fresh.block.Set(text, fresh.style->text);
    // Compares the places where texts began, not where their motion has since taken them.
    const auto isCovered = [&](const Text& other) {
        const Vec2 reach = (fresh.block.Size() + other.block.Size()) / 2.0f + Gap;
        return std::abs(fresh.origin.x - other.origin.x) < reach.x &&
               std::abs(fresh.origin.y - other.origin.y) < reach.y;
    };
    for (int step = 0; step < MostSteps; ++step) {
        fresh.origin = point + (scatterPlace_ - 0.5f) * fresh.style->scatter;
        // Moves on even after a success, so the next text starts elsewhere. From 0.5, 0.5 the next
        // place is 0.2549, 0.0698, which in a box of 100 by 100 is 24.51 and 43.02 below the
        // middle on the two axes.
        scatterPlace_ = glm::fract(scatterPlace_ + ScatterStep);
        if (std::ranges::none_of(texts_, isCovered))
            break;
    }
    // Removes nothing if a free place was found; otherwise the last place tried is cleared for the
    // new text.
    std::erase_if(texts_, isCovered);
    texts_.push_back(std::move(fresh));
}

void FloatingTextManager::OnDisable() {
    texts_.clear();
}

void FloatingTextManager::OnFrame() {
    for (Text& text : texts_)
        text.age += Time::Delta();
    std::erase_if(texts_, [](const Text& text) { return text.age >= text.style->motion.End(); });
}

void FloatingTextManager::Draw(const Painter& painter) {
    Painter picture = painter;
    for (Text& text : texts_) {
        const Channels& motion = text.style->motion;
        const Vec2 position = text.origin + Vec2(motion.x.At(text.age), motion.y.At(text.age));
        picture.toPicture = Affine::Place(position, motion.rotation.At(text.age), motion.scale.At(text.age, Vec2(1)));
        picture.tint = painter.tint * color * motion.color.At(text.age);
        picture.tint.a *= motion.alpha.At(text.age, 1);
        text.block.Draw(picture, {0, 0}, text.style->color);
    }
}

} // namespace engine
