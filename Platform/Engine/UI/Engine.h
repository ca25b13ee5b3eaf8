// Everything that the game stands on, connected: one frame after another runs through all of it.
#pragma once

#include "Platform/Engine/Core/Catalogue.h"
#include "Platform/Engine/UI/EventSystem.h"
#include "Platform/Engine/UI/Screen.h"

namespace vettle {

class Engine {
public:
    explicit Engine(Vector2 pixels = Screen::referenceSize);
    ~Engine() { stage.Clear(); } // while all that its nodes use is still there

    void Frame(Duration passed) { loop.Frame(passed); }
    Picture TakePicture(); // of what is on the screen now

    Loop loop;
    Stage stage{loop};
    Catalogue catalogue;
    Screen screen;
    Input input;
    EventSystem events{screen, input};
};

} // namespace vettle
