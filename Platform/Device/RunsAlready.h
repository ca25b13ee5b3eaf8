#pragma once

namespace vettle {

// What a second game throws that would save the same player.
struct RunsAlready : std::runtime_error {
    RunsAlready() : std::runtime_error("the game is running already") {}
};

} // namespace vettle
