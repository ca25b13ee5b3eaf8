// Contains and connects all parts of the engine. `Frame` runs one frame through all of them.
#pragma once

#include "Platform/Engine/Core/Catalogue.h"
#include "Platform/Engine/UI/EventSystem.h"
#include "Platform/Engine/UI/Screen.h"

namespace vettle {

class Engine {
public:
    explicit Engine(Vector2 pixels = Screen::referenceSize);
    ~Engine() { stage.Clear(); } // first, since nodes use the other members

    void Frame(Duration passed) { loop.Frame(passed); }
    Picture TakePicture(); // the current content of the screen

    Loop loop;
    Stage stage{loop};
    Catalogue catalogue;
    Screen screen;
    Input input;
    EventSystem events{screen, input};
};

} // namespace vettle
