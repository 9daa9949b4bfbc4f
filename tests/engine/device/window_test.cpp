// The window and its painter, on SDL's offscreen driver, which has OpenGL but needs no display.
#include "engine/device/window/window.h"

#include "engine/device/device.h"
#include "engine/device/input.h"
#include "engine/device/window/window_painter.h"
#include "engine/render/draw_list.h"

#include <SDL.h>
#include <gmock/gmock.h>

// Mesa leaves memory behind when SDL unloads it, and by then no suppression can name it. The leak sanitizer asks this
// at the end of a process; ctest gives each test its own.
static bool mesaWasLoaded = false;
extern "C" int __lsan_is_turned_off() {
    return mesaWasLoaded;
}

namespace engine {
namespace {

using Kind = InputEvent::Kind;
using testing::ElementsAre;
using testing::Field;

void UseRenderer(const char* name) {
    mesaWasLoaded = true;
    SDL_SetHintWithPriority(SDL_HINT_VIDEODRIVER, "offscreen", SDL_HINT_OVERRIDE);
    SDL_SetHintWithPriority(SDL_HINT_RENDER_DRIVER, name, SDL_HINT_OVERRIDE);
}

class WindowInput : public testing::Test {
protected:
    WindowInput() {
        UseRenderer("software");
        window_.emplace("Test");
        Send({});
    }

    std::vector<InputEvent> Send(std::vector<SDL_Event> events) {
        for (SDL_Event& event : events)
            SDL_PushEvent(&event);
        window_->PumpEvents();
        return Input::BeginFrame();
    }

    // An event that names no window is not scaled, so these are pixels of the picture, from its top left.
    static SDL_Event Button(Uint32 type, Uint8 button, int x, int y, Uint32 device = 0) {
        SDL_Event event{};
        event.button.type = type;
        event.button.which = device;
        event.button.button = button;
        event.button.x = x;
        event.button.y = y;
        return event;
    }

    static SDL_Event Bare(Uint32 type) {
        SDL_Event event{};
        event.type = type;
        return event;
    }

    static SDL_Event Of(SDL_WindowEventID kind) {
        SDL_Event event = Bare(SDL_WINDOWEVENT);
        event.window.event = kind;
        return event;
    }

    static auto Is(Kind kind, Vec2 position) {
        return testing::AllOf(Field(&InputEvent::kind, kind), Field(&InputEvent::position, position));
    }

    std::optional<Window> window_;
};

TEST_F(WindowInput, TheWheelKeepsItsDirectionAndItsFractions) {
    SDL_Event awayAndLeft = Bare(SDL_MOUSEWHEEL);
    awayAndLeft.wheel.y = 1;
    awayAndLeft.wheel.preciseY = 1.5f;
    awayAndLeft.wheel.preciseX = -0.25f;
    SDL_PushEvent(&awayAndLeft);
    // Where SDL 2 is a layer over SDL 3, an event that is pushed comes back without its fractions.
    ASSERT_EQ(SDL_PeepEvents(&awayAndLeft, 1, SDL_PEEKEVENT, SDL_MOUSEWHEEL, SDL_MOUSEWHEEL), 1);
    const Vec2 precise(awayAndLeft.wheel.preciseX, awayAndLeft.wheel.preciseY);
    EXPECT_THAT(Send({}), ElementsAre(Field(&InputEvent::scroll, precise)));
}

TEST_F(WindowInput, ATouchIsOnePressAndOneRelease) {
    // SDL then reports a finger twice: as itself, and as the left button of a mouse of its own.
    ASSERT_TRUE(SDL_GetHintBoolean(SDL_HINT_TOUCH_MOUSE_EVENTS, SDL_TRUE));
    EXPECT_THAT(Send({Button(SDL_MOUSEBUTTONDOWN, SDL_BUTTON_LEFT, 100, 80, SDL_TOUCH_MOUSEID), Bare(SDL_FINGERDOWN),
                      Button(SDL_MOUSEBUTTONUP, SDL_BUTTON_LEFT, 110, 280, SDL_TOUCH_MOUSEID), Bare(SDL_FINGERUP)}),
                ElementsAre(Is(Kind::Press, {100, 1200}), Is(Kind::Release, {110, 1000})));
}

TEST_F(WindowInput, OnlyTheLeftButtonPressesAndLosingTheFocusCancelsIt) {
    EXPECT_THAT(Send({Button(SDL_MOUSEBUTTONDOWN, SDL_BUTTON_RIGHT, 1, 1),
                      Button(SDL_MOUSEBUTTONDOWN, SDL_BUTTON_LEFT, 5, 1270), Of(SDL_WINDOWEVENT_FOCUS_LOST)}),
                ElementsAre(Is(Kind::Press, {5, 10}), Field(&InputEvent::kind, Kind::Cancel)));
}

TEST_F(WindowInput, AWindowLacksTheFocusThatWentUntilItReturnsOrAClickComes) {
    EXPECT_FALSE(window_->HasLostFocus());
    for (const SDL_Event& back :
         {Of(SDL_WINDOWEVENT_FOCUS_GAINED), Button(SDL_MOUSEBUTTONDOWN, SDL_BUTTON_LEFT, 5, 5, SDL_TOUCH_MOUSEID)}) {
        Send({Of(SDL_WINDOWEVENT_FOCUS_LOST)});
        Send({Of(SDL_WINDOWEVENT_RESIZED)});
        EXPECT_TRUE(window_->HasLostFocus());
        EXPECT_TRUE(window_->NeedsPicture());
        Send({Bare(SDL_MOUSEMOTION)});
        EXPECT_TRUE(window_->HasLostFocus());
        EXPECT_FALSE(window_->NeedsPicture());
        Send({back});
        EXPECT_FALSE(window_->HasLostFocus());
    }
}

constexpr Pixel Red{255, 0, 0, 255};
constexpr Pixel Green{0, 255, 0, 255};
constexpr Pixel Blue{0, 0, 255, 255};

class WindowPainting : public testing::TestWithParam<const char*> {
protected:
    void SetUp() override {
        UseRenderer(GetParam());
        ASSERT_EQ(SDL_InitSubSystem(SDL_INIT_VIDEO), 0) << SDL_GetError();
        window_ = SDL_CreateWindow("Test", 0, 0, PictureWidth / 8, PictureHeight / 8, 0);
        ASSERT_TRUE(window_) << SDL_GetError();
        painter_.emplace(window_);
        ASSERT_EQ(Device::Facts().GraphicsName, GetParam());
    }

    void TearDown() override {
        painter_.reset();
        SDL_DestroyWindow(window_);
        SDL_QuitSubSystem(SDL_INIT_VIDEO);
    }

    // The colour in the middle of the window when the texture is drawn there.
    Pixel Shown(const TexturePtr& texture) {
        constexpr Pixel White{255, 255, 255, 255};
        const ScreenVertex corners[] = {
            {0, 0, White, 0, 0}, {PictureWidth, 0, White, 1, 0}, {PictureWidth / 2, PictureHeight, White, 0.5f, 1}};
        DrawList list;
        list.Add(texture, corners, std::array{0, 1, 2});
        painter_->Present(list);

        const SDL_Rect middle{PictureWidth / 16, PictureHeight / 16, 1, 1};
        Pixel shown;
        SDL_RenderReadPixels(SDL_GetRenderer(window_), &middle, SDL_PIXELFORMAT_RGBA32, &shown, sizeof shown);
        return shown;
    }

    SDL_Window* window_ = nullptr;
    std::optional<WindowPainter> painter_;
};

TEST_P(WindowPainting, FollowsTheRowsOfATextureThatChangeAndDrawsOneThatComesLater) {
    const auto pixels = std::make_shared<Bitmap>(4, 4, Red);
    const auto page = std::make_shared<Texture>(pixels);
    EXPECT_EQ(Shown(page), Red);

    *pixels = Bitmap(4, 4, Green);
    page->MarkChanged(0, 1);
    EXPECT_EQ(Shown(page), Red);
    page->MarkChanged(1, 2);
    EXPECT_EQ(Shown(page), Green);

    EXPECT_EQ(Shown(std::make_shared<Texture>(std::make_shared<Bitmap>(4, 4, Blue))), Blue);
    EXPECT_EQ(Shown(page), Green);
    EXPECT_EQ(Shown(std::make_shared<Texture>(std::make_shared<Bitmap>(4, 4, Pixel{}))), ClearColor);
}

INSTANTIATE_TEST_SUITE_P(Renderers, WindowPainting, testing::Values("opengl", "opengles2", "software"),
                         [](const auto& test) { return test.param; });

} // namespace
} // namespace engine
