// The running game: everything that it stands on and, one after another, its states.
#pragma once

#include "Platform/Engine/UI/Engine.h"

namespace vettle {

struct GameOptions {
    Vector2 pixels = Screen::referenceSize;
};

class Game {
public:
    explicit Game(const GameOptions& options = {});

    Engine engine;

    // What can be made to go wrong, by name: "no connection". Whoever has it to offer adds it here.
    std::map<std::string, std::function<void(bool isOn)>, std::less<>> faults;
};

} // namespace vettle
