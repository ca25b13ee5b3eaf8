// The game in a window: fingers, mouse and keys go in, pictures come out.
#pragma once

#include "Platform/Engine/Render/Picture.h"
#include "Platform/Engine/Scene/Vector.h"

struct SDL_Keysym;
struct SDL_Window;
union SDL_Event;

namespace vettle {

class Engine;
enum class Key;

class Window {
public:
    // As large as the engine's screen, or smaller in the same shape where the desktop has no room for that.
    Window(Engine& engine, const std::string& title);
    ~Window();
    Window(const Window&) = delete;

    void Run(); // frame after frame, until the player closes it. F11 and Alt+Enter let it fill the screen

private:
    void FitOnDesktop();
    void WaitWhileMinimized();
    void TakeEvents();
    void TakeEvent(const SDL_Event& event);
    void TakeKey(const SDL_Keysym& key);
    void ToggleFullScreen();
    bool IsLetterOfText(Key key) const;
    void TakeChange(int change); // of the window itself
    void TakeSize();
    Vector2 ToPoint(int x, int y) const; // from the window's points to pixels from the lower left corner
    void Show();

    Engine& _engine;
    SDL_Window* _window = nullptr;
    bool _isOpen = true;
    bool _isMinimized = false;
    bool _isCovered = false; // by another one since, so its picture has to be drawn again
};

// In a window of its own, and returns when that is closed. Without a screen it does nothing.
void TellInWindow(const std::string& title, const std::string& text);

} // namespace vettle
