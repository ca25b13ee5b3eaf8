#include "Platform/Engine/Render/Window.h"

#include "Platform/Engine/Scene/Sorting.h"
#include "Platform/Engine/UI/Button.h"
#include "Platform/Engine/UI/Engine.h"
#include "Platform/Engine/UI/InputField.h"
#include "Platform/Engine/UI/Slider.h"

#include <SDL.h>
#include <gtest/gtest.h>

namespace vettle {
namespace {

struct WindowTest : testing::Test {
    WindowTest() {
        ::setenv("SDL_VIDEODRIVER", "dummy", 1);
        SDL_InitSubSystem(SDL_INIT_VIDEO);
        SDL_GetDisplayUsableBounds(0, &desktop);
    }
    ~WindowTest() override { SDL_QuitSubSystem(SDL_INIT_VIDEO); }

    // Clicks in the middle of a window, then closes it.
    void Click(int button) {
        Window window(engine, "Vettle");
        const Vector2 size = engine.screen.Pixels();
        for (const unsigned type : {SDL_MOUSEBUTTONDOWN, SDL_MOUSEBUTTONUP}) {
            SDL_Event event{};
            event.button.type = type;
            event.button.button = static_cast<std::uint8_t>(button);
            event.button.x = static_cast<int>(size.x / 2);
            event.button.y = static_cast<int>(size.y / 2);
            SDL_PushEvent(&event);
        }
        SDL_Event quit{.type = SDL_QUIT};
        SDL_PushEvent(&quit);
        window.Run();
    }

    SDL_Rect desktop{};
    Engine engine{{800, 600}};
};

TEST_F(WindowTest, FitsOnTheDesktopAndKeepsItsShapeAndSafeArea) {
    const Vector2 asked{static_cast<float>(2 * desktop.w), static_cast<float>(desktop.h)};
    engine.screen.Resize(asked);
    engine.screen.SetCoveredEdges({{90, 0}, {0, 40}});
    const Window window(engine, "Vettle");
    EXPECT_EQ(engine.screen.Pixels(), asked * 0.5f);
    EXPECT_EQ(engine.screen.SafeArea(), (Box{{45, 0}, asked * 0.5f - Vector2{0, 20}}));
}

TEST_F(WindowTest, OpensAtTwiceItsSizeIfAllowedAndIfTheDesktopIsLarger) {
    struct Case {
        int windowsInARow; // fit on the desktop
        bool canDouble;
        float scale;
    };
    for (const Case& c : {Case{3, true, 2}, Case{3, false, 1}, Case{2, true, 1}}) {
        const Vector2 size{static_cast<float>(desktop.w / c.windowsInARow),
                           static_cast<float>(desktop.h / c.windowsInARow)};
        engine.screen.Resize(size);
        const Window window(engine, "Vettle", c.canDouble);
        EXPECT_EQ(engine.screen.Pixels(), size * c.scale) << c.windowsInARow << " windows fit";
    }
}

TEST_F(WindowTest, OnlyTheLeftMouseButtonClicks) {
    int clicks = 0;
    Node& canvas = Build(engine.stage.Root(), "UI");
    canvas.Attach<Canvas>();
    auto& button = Build<Button>(canvas, "button");
    button.SetSize({200, 100});
    button.OnClick([&] { ++clicks; });
    engine.Frame({});
    Click(SDL_BUTTON_RIGHT);
    EXPECT_EQ(clicks, 0);
    Click(SDL_BUTTON_LEFT);
    EXPECT_EQ(clicks, 1);
}

TEST_F(WindowTest, HoldsNothingWhileAnotherWindowHasTheFocus) {
    SDL_Event press{.type = SDL_MOUSEBUTTONDOWN}, loss{.type = SDL_WINDOWEVENT}, quit{.type = SDL_QUIT};
    press.button.button = SDL_BUTTON_LEFT;
    loss.window.event = SDL_WINDOWEVENT_FOCUS_LOST;
    Window window(engine, "Vettle");
    for (SDL_Event* const event : {&press, &loss, &quit}) SDL_PushEvent(event);
    window.Run();
    EXPECT_FALSE(engine.input.IsPointerHeld());
}

TEST_F(WindowTest, PausesWhileAPhoneShowsAnotherProgram) {
    ::setenv("XDG_CURRENT_DESKTOP", "Phosh:GNOME", 1);
    SDL_Event loss{.type = SDL_WINDOWEVENT}, quit{.type = SDL_QUIT};
    loss.window.event = SDL_WINDOWEVENT_FOCUS_LOST;
    Window window(engine, "Vettle");
    for (SDL_Event* const event : {&loss, &quit}) SDL_PushEvent(event);
    int pauses = 0;
    const Subscription pause = engine.loop.application.paused.Listen([&](bool isPaused) { pauses += isPaused; });
    window.Run();
    EXPECT_EQ(pauses, 1);
    ::unsetenv("XDG_CURRENT_DESKTOP");
}

// `x` and `y` are shares of the window, from its upper left corner.
SDL_Event Touch(unsigned milliseconds, unsigned type, SDL_FingerID finger, float x, float y) {
    SDL_Event event{};
    event.tfinger.timestamp = milliseconds;
    event.tfinger.type = type;
    event.tfinger.fingerId = finger;
    event.tfinger.x = x;
    event.tfinger.y = y;
    return event;
}

TEST_F(WindowTest, HandThatHoldsTheScreenBlocksNoOtherFinger) {
    Node& canvas = Build(engine.stage.Root(), "UI");
    canvas.Attach<Canvas>();
    std::string clicked;
    for (const auto& [name, x] : {std::pair{"A", -600.0f}, std::pair{"B", 600.0f}}) {
        auto& button = Build<Button>(canvas, name);
        button.SetSize({200, 100});
        button.anchoredPosition = Vector3(x, 0);
        button.OnClick([&clicked, name] { clicked += name; });
    }
    Build<Slider>(canvas, "slider");
    struct Case {
        const char* name;
        std::vector<SDL_Event> events; // one in each frame
        const char* clicked;
    };
    constexpr float a = 0.2f, b = 0.8f; // the buttons
    SDL_Event focusLoss{.type = SDL_WINDOWEVENT};
    focusLoss.window.event = SDL_WINDOWEVENT_FOCUS_LOST;
    for (Case& c : std::vector<Case>{
             {"a thumb rests on a button",
              {Touch(1000, SDL_FINGERDOWN, 1, b, 0.5f), Touch(1590, SDL_FINGERMOTION, 1, b, 0.5f),
               Touch(1600, SDL_FINGERDOWN, 2, a, 0.5f), Touch(1620, SDL_FINGERMOTION, 1, b, 0.6f),
               Touch(1640, SDL_FINGERUP, 2, a, 0.5f), Touch(1660, SDL_FINGERUP, 1, b, 0.6f)},
              "A"},
             {"the second thumb taps before the first has left",
              {Touch(1000, SDL_FINGERDOWN, 1, a, 0.5f), Touch(1100, SDL_FINGERDOWN, 2, b, 0.5f),
               Touch(1120, SDL_FINGERUP, 1, a, 0.5f), Touch(1200, SDL_FINGERUP, 2, b, 0.5f)},
              "AB"},
             {"two fingers pinch",
              {Touch(1000, SDL_FINGERDOWN, 1, a, 0.5f), Touch(1030, SDL_FINGERDOWN, 2, 0.35f, 0.5f),
               Touch(1200, SDL_FINGERUP, 1, a, 0.5f), Touch(1200, SDL_FINGERUP, 2, 0.35f, 0.5f)},
              ""},
             {"a finger moves the slider",
              {Touch(1000, SDL_FINGERDOWN, 1, 0.5f, 0.5f), Touch(1020, SDL_FINGERMOTION, 1, 0.55f, 0.5f),
               Touch(1100, SDL_FINGERDOWN, 2, a, 0.5f), Touch(1200, SDL_FINGERUP, 2, a, 0.5f)},
              ""},
             {"another window gets the release of the finger that moved the slider",
              {Touch(1000, SDL_FINGERDOWN, 1, 0.5f, 0.5f), Touch(1020, SDL_FINGERMOTION, 1, 0.55f, 0.5f), focusLoss,
               Touch(1100, SDL_FINGERDOWN, 2, a, 0.5f), Touch(1200, SDL_FINGERUP, 2, a, 0.5f)},
              "A"},
         }) {
        clicked.clear();
        c.events.push_back({.type = SDL_QUIT});
        engine.loop.hooks.update = [&, next = c.events.begin()]() mutable {
            if (next == c.events.end()) return;
            SDL_PeepEvents(&*next++, 1, SDL_ADDEVENT, 0, 0); // `SDL_PushEvent` would change the event's time
        };
        Window(engine, "Vettle").Run();
        EXPECT_EQ(clicked, c.clicked) << c.name;
    }
}

// Closing the keyboard moves the buttons, and the finger would miss the one that it presses.
TEST_F(WindowTest, KeyboardOfAPhoneStaysOpenDuringAPress) {
    ::setenv("XDG_CURRENT_DESKTOP", "Phosh:GNOME", 1);
    Node& canvas = Build(engine.stage.Root(), "UI");
    canvas.Attach<Canvas>();
    auto& field = Build<InputField>(canvas, "field");
    SDL_Event down = Touch(1000, SDL_FINGERDOWN, 1, 0.5f, 0.9f), up = Touch(1500, SDL_FINGERUP, 1, 0.5f, 0.9f);
    SDL_Event quit{.type = SDL_QUIT};
    const auto push = [](SDL_Event& event) { SDL_PeepEvents(&event, 1, SDL_ADDEVENT, 0, 0); };
    // Whether the keyboard is open, and what happens next.
    const std::vector<std::pair<bool, std::function<void()>>> steps{
        {false, [&] { field.Select(); }},
        {true, [&] { push(down); }},
        {true, [&] { push(up); }},
        {false, [&] { push(quit); }},
    };
    std::size_t frame = 0;
    engine.loop.hooks.update = [&] {
        const std::size_t step = frame / 3;
        if (frame++ % 3 < 2 || step >= steps.size()) return; // the keyboard follows in the next frame
        EXPECT_EQ(SDL_IsTextInputActive(), steps[step].first) << "step " << step;
        steps[step].second();
    };
    Window(engine, "Vettle").Run();
    ::unsetenv("XDG_CURRENT_DESKTOP");
}

SDL_Window* FindWindow() {
    SDL_Window* window = nullptr;
    for (Uint32 id = 1; !window; ++id) window = SDL_GetWindowFromID(id); // SDL 3 counts displays, too
    return window;
}

TEST_F(WindowTest, MouseAndFingersHitWhatTheyPointAtInAHighWindow) {
    engine.screen.Resize({400, 600}); // the picture fills the middle half
    Node& canvas = Build(engine.stage.Root(), "UI");
    canvas.Attach<Canvas>();
    auto& button = Build<Button>(canvas, "button");
    button.SetSize({200, 100});
    button.anchoredPosition = Vector3(0, 0.4f * 1440);
    int clicks = 0;
    button.OnClick([&] { ++clicks; });
    Window window(engine, "Vettle");
    constexpr float x = 0.5f, y = 0.3f; // the button's place in the window
    int width = 0, height = 0;
    SDL_GetWindowSize(FindWindow(), &width, &height);
    SDL_Event press{.type = SDL_MOUSEBUTTONDOWN}, quit{.type = SDL_QUIT};
    press.button.button = SDL_BUTTON_LEFT;
    press.button.x = static_cast<int>(x * static_cast<float>(width));
    press.button.y = static_cast<int>(y * static_cast<float>(height));
    SDL_Event release = press;
    release.type = SDL_MOUSEBUTTONUP;
    SDL_Event down = Touch(1000, SDL_FINGERDOWN, 1, x, y), up = Touch(1100, SDL_FINGERUP, 1, x, y);
    std::vector<SDL_Event*> events{&press, &release, &down, &up, &quit};
    engine.loop.hooks.update = [&, next = events.begin()]() mutable {
        if (next != events.end()) SDL_PeepEvents(*next++, 1, SDL_ADDEVENT, 0, 0);
    };
    window.Run();
    EXPECT_EQ(clicks, 2);
}

TEST_F(WindowTest, ShowsTheWholePictureAfterEachChange) {
    Node& canvas = Build(engine.stage.Root(), "UI");
    canvas.Attach<Canvas>();
    auto& button = Build<Button>(canvas, "button");
    Window window(engine, "Vettle");
    SDL_Window* const shown = FindWindow();
    const std::vector<std::function<void()>> changes{
        [&] { button.SetSize({200, 100}); },
        [&] { button.anchoredPosition = Vector3(300, 20); },
        [&] { SDL_SetWindowSize(shown, 790, 590); },
        [&] { button.anchoredPosition = Vector3(-300, 20); },
        [&] { // another window covers this one for a moment
            SDL_FillRect(SDL_GetWindowSurface(shown), nullptr, 0);
            SDL_Event event{.type = SDL_WINDOWEVENT};
            event.window.event = SDL_WINDOWEVENT_EXPOSED;
            SDL_PushEvent(&event);
        },
        [&] { SDL_SetWindowSize(shown, 500, 701); }, // with bars above and below
        [&] { button.anchoredPosition = Vector3(300, 600); },
    };
    const auto compare = [&] {
        const SDL_Surface& surface = *SDL_GetWindowSurface(shown);
        Picture whole = engine.TakePicture();
        ASSERT_EQ(whole.Width(), surface.w);
        ASSERT_EQ(whole.Height(), std::min(surface.w * 3 / 4, surface.h));
        const std::vector<Pixel> bar(surface.w, ToPixel(engine.stage.look.GetColor("night")));
        for (int y = 0; y < surface.h; ++y) {
            const int place = y - (surface.h - whole.Height()) / 2;
            const bool isInPicture = place >= 0 && place < whole.Height();
            const auto* const row = static_cast<const Pixel*>(surface.pixels) + y * surface.pitch / 4;
            ASSERT_TRUE(std::equal(row, row + surface.w, isInPicture ? whole.Pixels().Row(place) : bar.data()))
                << "row " << y;
        }
    };
    std::size_t frame = 0;
    engine.loop.hooks.update = [&] {
        const std::size_t step = frame / 3; // a new size appears in the next frame
        if (frame++ % 3 > 0) return;
        SCOPED_TRACE(step);
        if (step > 0) compare();
        if (step < changes.size()) return changes[step]();
        SDL_Event quit{.type = SDL_QUIT};
        SDL_PushEvent(&quit);
    };
    window.Run();
}

TEST_F(WindowTest, LimitsTheTimeOfALongFrame) {
    constexpr std::chrono::milliseconds delay(400);
    Duration passed;
    engine.loop.Post([&] {
        std::this_thread::sleep_for(delay);
        engine.loop.Post([&] {
            passed = engine.loop.clocks.Passed(Clock::Real);
            SDL_Event quit{.type = SDL_QUIT};
            SDL_PushEvent(&quit);
        });
    });
    Window(engine, "Vettle").Run();
    EXPECT_LT(passed, delay);
}

} // namespace
} // namespace vettle
