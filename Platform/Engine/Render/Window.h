// Runs the game in a desktop window: passes on the input and shows the picture.
#pragma once

#include "Platform/Engine/Core/Waits.h"
#include "Platform/Engine/Render/DisplayList.h"
#include "Platform/Engine/Scene/Vector.h"

struct SDL_Keysym;
struct SDL_TouchFingerEvent;
struct SDL_Window;
union SDL_Event;

namespace vettle {

class Engine;
enum class Key;

class Window {
public:
    // The window has the size of the engine's screen. If the desktop is smaller, the window shrinks and keeps its
    // shape. If `canDouble` is set and the desktop has room, the window opens at twice its size. On a screen with tiny
    // pixels, it then opens as large as fits, up to twice its size.
    Window(Engine& engine, const std::string& title, bool canDouble = false);
    ~Window();
    Window(const Window&) = delete;

    void Run(); // returns when the player closes the window. F11 and Alt+Enter toggle full screen

private:
    void FitOnDesktop(bool canDouble);
    void WaitWhileMinimized();
    void HandleEvents();
    void HandleEvent(const SDL_Event& event);
    void HandleFinger(const SDL_TouchFingerEvent& finger);
    void HandleKey(const SDL_Keysym& key, bool isRepeated);
    void ToggleFullScreen();
    bool IsTypedLetter(Key key) const;
    void HandleWindowEvent(int change); // an SDL window event
    void UpdateSize();
    Vector2 GetSize() const; // in window coordinates
    // Converts window coordinates to pixels from the lower left corner of the picture.
    Vector2 ToPoint(float x, float y) const;
    void Show();

    struct Finger {
        std::int64_t id;
        std::uint32_t start, lastMove; // milliseconds
    };

    Engine& _engine;
    SDL_Window* _window = nullptr;
    bool _isOpen = true;
    bool _isMinimized = false;
    std::optional<Finger> _finger; // the one that is the pointer
    ShownTiles _shown;             // in the window; empty if the whole picture must be drawn again
    Running _repaint;              // draws the whole picture once more after a change of size
};

// Shows a message box and returns when the player closes it. Does nothing without a display.
void ShowMessageBox(const std::string& title, const std::string& text);

} // namespace vettle
