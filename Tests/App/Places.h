// The screens that a player with all features can open.
#pragma once

#include "Platform/Engine/Core/WallClock.h"

namespace vettle {

class GameHost;

struct GamePlace {
    const char* name;
    std::vector<const char*> taps; // from the workshop to the screen
    void (*then)(GameHost& game) = [](GameHost&) {};
    std::optional<UtcTime> date = {};
};

extern const std::vector<GamePlace> kPlaces;

constexpr UtcTime kThirdDay = // everything is on sale from this day on
    std::chrono::sys_days(std::chrono::January / 7 / 2026) + std::chrono::hours(12);

void GoTo(GameHost& game, const GamePlace& place); // starts wherever the game is

} // namespace vettle
