#include "Platform/Engine/Render/Window.h"

#include "Platform/Engine/Core/Audio.h"
#include "Platform/Engine/UI/Engine.h"

#include <SDL.h>
#include <csignal>
#include <pthread.h>
#include <sys/prctl.h>

namespace vettle {
namespace {

// If the machine is busy for longer than this, the rest of the time does not pass in the game.
constexpr Duration kMaxFrameTime = Seconds(0.3);
constexpr std::uint32_t kPinchTime = 80; // milliseconds; fingers that land within this time pinch or scroll
constexpr std::uint32_t kRestTime = 500; // milliseconds after which a finger no longer taps or drags

std::optional<Key> ToKey(SDL_Keycode code) {
    switch (code) {
    case SDLK_ESCAPE:
    case SDLK_AC_BACK: return Key::Back;
    case SDLK_q: return Key::Q;
    case SDLK_r: return Key::R;
    case SDLK_RETURN:
    case SDLK_KP_ENTER: return Key::Enter;
    default: return std::nullopt;
    }
}

bool IsForFullScreen(const SDL_Keysym& key) {
    return key.sym == SDLK_F11 || (key.sym == SDLK_RETURN && (key.mod & KMOD_ALT));
}

[[noreturn]] void ThrowError(const std::string& what) { throw std::runtime_error(what + ": " + SDL_GetError()); }

// The game's places fill a picture of up to 4:3. In a higher window, bars are above and below the picture.
SDL_Rect FindPicture(const SDL_Surface& window) {
    const int height = std::min((window.w * 3 + 3) / 4, window.h);
    return {0, (window.h - height) / 2, window.w, height};
}

// True in Phosh, a desktop for phones. It shows one program at a time, and only native ones learn that another one
// covers them. SDL can't recognise phones: it takes the keyboard on the screen for a real one.
bool IsOnPhone() {
    const char* const desktop = SDL_getenv("XDG_CURRENT_DESKTOP");
    return desktop && SDL_strstr(desktop, "Phosh");
}

// On some notebooks, pixels are so small that a window of the usual size can hardly be read. Wayland enlarges it there.
bool HasTinyPixels(int display) {
    constexpr float kMinDpi = 180;
    float dpi = 0;
    return SDL_GetCurrentVideoDriver() == std::string_view("x11") &&
           SDL_GetDisplayDPI(display, &dpi, nullptr, nullptr) == 0 && dpi >= kMinDpi;
}

// Shows a robot of the icon font in the title bar and the list of windows. On Wayland, SDL 2 can't do that.
void SetIcon(SDL_Window* window, Look& look) {
    const IconStyle robot = look.GetPicture("robot-happy title");
    const Mask& mask = look.fonts.Draw(look.fonts.Shape(Typeface::Icons, {&robot.icon, 1}).at(0), 128).mask;
    const Pixel color = ToPixel(robot.color) & 0xffffff;
    std::vector<Pixel> pixels;
    for (const Pixel opacity : mask.cover) pixels.push_back(opacity << 24 | color);
    SDL_Surface* const icon = SDL_CreateRGBSurfaceWithFormatFrom(pixels.data(), mask.width, mask.height, 32,
                                                                 mask.width * 4, SDL_PIXELFORMAT_ARGB8888);
    SDL_SetWindowIcon(window, icon);
    SDL_FreeSurface(icon);
}

} // namespace

Window::Window(Engine& engine, const std::string& title, bool canDouble) : _engine(engine) {
    // As in other programs, a click on the window counts even if another window was active before.
    SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1");
    SDL_SetHint(SDL_HINT_APP_NAME, title.c_str()); // the desktop shows what keeps the screen on
    SDL_SetHint(SDL_HINT_VIDEO_ALLOW_SCREENSAVER, "0");
    SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0"); // they follow only the first finger
    SDL_SetHint("SDL_PEN_TOUCH_EVENTS", "0");      // in SDL 3, a pen is a mouse, too
    // Otherwise, KDE on X11 shows no effects in any window while the game runs.
    SDL_SetHint(SDL_HINT_VIDEO_X11_NET_WM_BYPASS_COMPOSITOR, "0");
    if (IsOnPhone()) {
        SDL_SetHint(SDL_HINT_VIDEODRIVER, "wayland,x11");
        SDL_SetHint(SDL_HINT_VIDEO_WAYLAND_ALLOW_LIBDECOR, "0"); // no title bar; SDL 2.32 would wait for it forever
    }
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) ThrowError("no window can be opened");
    const Vector2 size = engine.screen.Pixels();
    _window = SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, static_cast<int>(size.x),
                               static_cast<int>(size.y), SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
    if (!_window) ThrowError("the window does not open");
    // Without a display, SDL selects a driver that draws nothing. That is an error, unless the environment asks for it.
    const std::string_view driver = SDL_GetCurrentVideoDriver();
    if (!SDL_getenv("SDL_VIDEODRIVER") && (driver == "offscreen" || driver == "dummy"))
        throw std::runtime_error("there is no screen on which it could be played; --help explains how to do without");
    // Without the graphics card, the game starts faster and needs less memory. SDL needs the card on Wayland, and on
    // screens with other pixels.
    if (driver != "wayland" && SDL_GetWindowPixelFormat(_window) == SDL_PIXELFORMAT_XRGB8888)
        SDL_SetHint(SDL_HINT_FRAMEBUFFER_ACCELERATION, "0");
    SetIcon(_window, _engine.stage.look);
    FitOnDesktop(canDouble);
    UpdateSize();
}

void Window::FitOnDesktop(bool canDouble) {
    SDL_Rect room{};
    int top = 0, left = 0, bottom = 0, right = 0, width = 0, height = 0;
    // Without a result, the size of the desktop is unknown.
    if (SDL_GetDisplayUsableBounds(SDL_GetWindowDisplayIndex(_window), &room) != 0) return;
    SDL_PumpEvents(); // SDL knows the size of the borders only after this call
    SDL_GetWindowBordersSize(_window, &top, &left, &bottom, &right);
    SDL_GetWindowSize(_window, &width, &height);
    const float maxScale = std::min(static_cast<float>(room.w - left - right) / static_cast<float>(width),
                                    static_cast<float>(room.h - top - bottom) / static_cast<float>(height));
    const bool doubles = canDouble && (maxScale > 2 || HasTinyPixels(SDL_GetWindowDisplayIndex(_window)));
    const float scale = std::min(maxScale, doubles ? 2.0f : 1.0f);
    if (scale == 1) return;
    width = static_cast<int>(static_cast<float>(width) * scale);
    height = static_cast<int>(static_cast<float>(height) * scale);
    SDL_SetWindowSize(_window, width, height);
    SDL_SetWindowPosition(_window, room.x + left + (room.w - left - right - width) / 2,
                          room.y + top + (room.h - top - bottom - height) / 2);
}

Window::~Window() {
    SDL_DestroyWindow(_window);
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
}

void Window::Run() {
    using Steady = std::chrono::steady_clock;
    Steady::time_point last = Steady::now();
    _engine.loop.clocks.precise = [start = last] { return Steady::now() - start; };
    while (_isOpen) {
        HandleEvents();
        const Steady::time_point now = Steady::now();
        _engine.Frame(std::min<Duration>(now - std::exchange(last, now), kMaxFrameTime));
        if (_engine.screen.HasChanges() || _shown.empty()) Show();
        std::this_thread::sleep_until(now + std::chrono::microseconds(1'000'000 / _engine.loop.targetFrameRate));
        if (!_isMinimized) continue;
        WaitWhileMinimized();
        last = Steady::now();
    }
    _engine.loop.Post([this] { _engine.loop.application.quitting.Raise(); });
    _engine.Frame({});
}

// As on a phone, the game stands still while it is in the background.
void Window::WaitWhileMinimized() {
    AudioOutput* const audio = _engine.loop.audio;
    _engine.loop.Post([this] { _engine.loop.application.paused.Raise(true); });
    _engine.Frame({});
    if (audio) audio->Suspend(true);
    SDL_EnableScreenSaver();
    SDL_Event event;
    while (_isOpen && _isMinimized)
        if (SDL_WaitEvent(&event)) HandleEvent(event);
    SDL_DisableScreenSaver();
    if (audio) audio->Suspend(false);
    _engine.Frame({}); // updates the session's clocks before listeners ask how long the pause was
    _engine.loop.Post([this] { _engine.loop.application.paused.Raise(false); });
}

void Window::HandleEvents() {
    SDL_Event event;
    while (SDL_PollEvent(&event)) HandleEvent(event);
    if (!IsOnPhone()) return;
    // Shows or hides the keyboard on the screen. Hiding it moves the buttons, so it waits until the finger has left.
    const bool isTyping = _engine.events.Selected();
    if (isTyping && !SDL_IsTextInputActive()) SDL_StartTextInput();
    if (!isTyping && SDL_IsTextInputActive() && !_engine.input.IsPointerHeld()) SDL_StopTextInput();
}

void Window::HandleEvent(const SDL_Event& event) {
    Input& input = _engine.input;
    switch (event.type) {
    case SDL_QUIT: _isOpen = false; break;
    case SDL_MOUSEMOTION: input.MoveTo(ToPoint(event.motion.x, event.motion.y)); break;
    case SDL_MOUSEBUTTONDOWN:
        if (event.button.button == SDL_BUTTON_LEFT) input.Press(ToPoint(event.button.x, event.button.y));
        break;
    case SDL_MOUSEBUTTONUP:
        if (event.button.button == SDL_BUTTON_LEFT) input.Release(ToPoint(event.button.x, event.button.y));
        break;
    case SDL_FINGERDOWN:
    case SDL_FINGERMOTION:
    case SDL_FINGERUP: HandleFinger(event.tfinger); break;
    case SDL_MOUSEWHEEL: input.Scroll({event.wheel.preciseX, event.wheel.preciseY}); break;
    case SDL_TEXTINPUT: input.Type(event.text.text); break;
    case SDL_KEYDOWN:
        if (!IsForFullScreen(event.key.keysym))
            HandleKey(event.key.keysym, event.key.repeat);
        else if (!event.key.repeat)
            ToggleFullScreen();
        break;
    case SDL_WINDOWEVENT: HandleWindowEvent(event.window.event); break;
    default: break;
    }
}

// The pointer is the latest finger, since an earlier one may be a thumb that holds the screen. A finger that drags
// something remains the pointer while it moves. SDL can miss that a finger has left.
void Window::HandleFinger(const SDL_TouchFingerEvent& finger) {
    Input& input = _engine.input;
    const Vector2 size = GetSize();
    const Vector2 point = ToPoint(finger.x * size.x, finger.y * size.y);
    if (finger.type == SDL_FINGERDOWN) {
        if (_finger && _engine.events.LastPress().isDrag && finger.timestamp - _finger->lastMove < kRestTime) return;
        const std::uint32_t held = _finger ? finger.timestamp - _finger->start : 0;
        if (_finger) input.EndPress(held >= kPinchTime && held < kRestTime);
        input.Press(point);
        _finger = {finger.fingerId, finger.timestamp, finger.timestamp};
    } else if (!_finger || _finger->id != finger.fingerId) {
        return;
    } else if (finger.type == SDL_FINGERUP) {
        input.Release(point);
        _finger.reset();
    } else {
        input.MoveTo(point);
        _finger->lastMove = finger.timestamp;
    }
}

// A key that is held down erases one letter after another, but closes only one window.
void Window::HandleKey(const SDL_Keysym& key, bool isRepeated) {
    if (key.sym == SDLK_BACKSPACE) return _engine.input.Type("\b");
    const std::optional<Key> known = ToKey(key.sym);
    if (known && !IsTypedLetter(*known) && !isRepeated) _engine.input.PressKey(*known);
}

void Window::ToggleFullScreen() {
    const bool isFull = SDL_GetWindowFlags(_window) & SDL_WINDOW_FULLSCREEN;
    SDL_SetWindowFullscreen(_window, isFull ? 0 : SDL_WINDOW_FULLSCREEN_DESKTOP);
    HandleWindowEvent(SDL_WINDOWEVENT_SIZE_CHANGED); // SDL reports the new size only after the next frame
}

// A "q" that the player types into a text field must not close the window.
bool Window::IsTypedLetter(Key key) const { return (key == Key::Q || key == Key::R) && _engine.events.Selected(); }

void Window::HandleWindowEvent(int change) {
    const auto post = [this](Event<bool> Application::* event, bool isSo) {
        _engine.loop.Post([this, event, isSo] { (_engine.loop.application.*event).Raise(isSo); });
    };
    _shown.clear(); // for example because another window has covered the picture
    switch (change) {
    case SDL_WINDOWEVENT_SIZE_CHANGED:
        UpdateSize();
        // GNOME on X11 misses what is drawn while it animates the change.
        _repaint = Running(CallLater(Seconds(1), [this] { _shown.clear(); }, Clock::Real));
        break;
    case SDL_WINDOWEVENT_FOCUS_GAINED:
        if (IsOnPhone()) _isMinimized = false;
        post(&Application::focusChanged, true);
        break;
    case SDL_WINDOWEVENT_FOCUS_LOST:
        if (IsOnPhone()) _isMinimized = true;
        _engine.input.EndPress(false); // another window may get the release
        _finger.reset();
        post(&Application::focusChanged, false);
        break;
    case SDL_WINDOWEVENT_MINIMIZED: _isMinimized = true; break;
    case SDL_WINDOWEVENT_RESTORED: _isMinimized = false; break;
    default: break;
    }
}

void Window::UpdateSize() {
    const SDL_Surface* const surface = SDL_GetWindowSurface(_window);
    if (!surface) ThrowError("the window has no surface");
    Screen& screen = _engine.screen;
    const SDL_Rect picture = FindPicture(*surface);
    const Vector2 before = screen.Pixels(), now{static_cast<float>(picture.w), static_cast<float>(picture.h)};
    const Vector2 growth{now.x / before.x, now.y / before.y};
    const Box free = screen.SafeArea();
    screen.Resize(now);
    // The notch covers the same share of the new size.
    screen.SetCoveredEdges({free.min * growth, (before - free.max) * growth});
}

Vector2 Window::GetSize() const {
    int width = 0;
    int height = 0;
    SDL_GetWindowSize(_window, &width, &height);
    return {static_cast<float>(width), static_cast<float>(height)};
}

Vector2 Window::ToPoint(float x, float y) const {
    const Vector2 size = GetSize(), pixels = _engine.screen.Pixels();
    const float scale = pixels.x / size.x;
    return {x * scale, pixels.y / 2 + (size.y / 2 - y) * scale};
}

void Window::Show() {
    SDL_Surface* const surface = SDL_GetWindowSurface(_window);
    if (!surface) return; // the window is being resized
    if (surface->format->BytesPerPixel != 4 || surface->format->Rmask != 0xff0000)
        ThrowError("the screen has unknown pixels");
    const bool isWhole = _shown.empty();
    if (isWhole) SDL_FillRect(surface, nullptr, ToPixel(_engine.stage.look.GetColor("night")));
    const SDL_Rect picture = FindPicture(*surface);
    const Surface whole{static_cast<Pixel*>(surface->pixels), surface->w, surface->h, surface->pitch / 4};
    const Box changed = _engine.screen.DrawChanges({whole.Row(picture.y), picture.w, picture.h, whole.pitch}, _shown);
    const SDL_Rect area{static_cast<int>(changed.min.x), static_cast<int>(changed.min.y) + picture.y,
                        static_cast<int>(changed.Size().x), static_cast<int>(changed.Size().y)};
    if (isWhole)
        SDL_UpdateWindowSurface(_window);
    else if (area.w > 0)
        SDL_UpdateWindowSurfaceRects(_window, &area, 1);
}

void ShowMessageBox(const std::string& title, const std::string& text) {
    const char* const driver = SDL_getenv("SDL_VIDEODRIVER");
    if (driver && driver == std::string_view("dummy")) return; // SDL would open the box on the desktop nevertheless
    // SDL shows the box in a child process, which would outlive a killed game.
    pthread_atfork(nullptr, nullptr, [] { prctl(PR_SET_PDEATHSIG, SIGTERM); });
    SDL_ShowSimpleMessageBox(SDL_MESSAGEBOX_INFORMATION, title.c_str(), text.c_str(), nullptr);
}

} // namespace vettle
