#pragma once

namespace vettle {

// Thrown when a second game starts with the same saved player.
struct AlreadyRunningError : std::runtime_error {
    AlreadyRunningError() : std::runtime_error("the game is running already") {}
};

} // namespace vettle
