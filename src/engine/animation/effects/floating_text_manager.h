// Shows short texts, such as damage numbers, that pop up over a point of the world, rise and fade. It draws them all
// itself, in the order of its own node, and each looks as its named style says.
#pragma once

#include "engine/animation/keyframes.h"
#include "engine/render/drawable.h"
#include "engine/render/text/text_block.h"

#include <deque>

namespace engine {

class Camera;

class FloatingTextManager : public Drawable {
public:
    struct Style {
        TextStyle text;
        Color color;
        // In pixels from the point; the last key ends the text.
        Channels motion;
        // Successive texts step through a box of this size to a free place. When there is none, a text takes the place
        // of those that it would cover.
        Vec2 scatter{0};

        void Describe(FieldList& fields);
    };

    // The camera that shows the world points.
    Ref<Camera> camera;

    // Shows nothing without a camera or while disabled. Throws for an unknown style.
    void Show(std::string_view text, Vec3 worldPoint, const std::string& style);
    int TextCount() const { return static_cast<int>(texts_.size()); }

    void Describe(FieldList& fields) override;
    void OnDisable() override;
    void OnFrame() override;
    void Draw(const Painter& painter) override;

private:
    struct Text {
        std::shared_ptr<const Style> style;
        // In the picture.
        Vec2 origin;
        float age = 0;
        TextBlock block{};
    };

    OrderedMap<std::string, std::shared_ptr<const Style>> styles_;
    std::deque<Text> texts_;
    Vec2 scatterPlace_{0.5f};
};

} // namespace engine
