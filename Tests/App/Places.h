// Where a player for whom all is open can be.
#pragma once

#include "Platform/Engine/Core/WallClock.h"

#include <optional>
#include <vector>

namespace vettle {

class GameHost;

struct GamePlace {
    const char* name;
    std::vector<const char*> taps; // from the workshop
    void (*then)(GameHost& game) = [](GameHost&) {};
    std::optional<UtcTime> date = {};
};

extern const std::vector<GamePlace> kPlaces;

constexpr UtcTime kThirdDay = // from which all is sold
    std::chrono::sys_days(std::chrono::January / 7 / 2026) + std::chrono::hours(12);

void GoTo(GameHost& game, const GamePlace& place); // from wherever the game begins

} // namespace vettle
