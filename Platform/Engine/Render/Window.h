// The game in a window: fingers, mouse and keys go in, pictures come out.
#pragma once

#include "Platform/Engine/Render/Picture.h"
#include "Platform/Engine/Scene/Vector.h"

struct SDL_Window;
union SDL_Event;

namespace vettle {

class Engine;
enum class Key;

class Window {
public:
    Window(Engine& engine, const std::string& title); // as large as the engine's screen
    ~Window();
    Window(const Window&) = delete;

    void Run(); // frame after frame, until the player closes it

private:
    void WaitWhileMinimized();
    void TakeEvents();
    void TakeEvent(const SDL_Event& event);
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

} // namespace vettle
