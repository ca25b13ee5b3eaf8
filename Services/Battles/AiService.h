#pragma once

#include "Platform/Engine/Core/Flows.h"
#include "Platform/Engine/Core/WallClock.h"
#include "SharedCode/Battles/LevelModes.h"

namespace vettle {

class AiService : public Service {
public:
    explicit AiService(const WallClock& clock) : _clock(clock) {}

    std::int32_t GetRandomSeedForLevelMode(LevelModes mode) const {
        constexpr std::int32_t kTutorialSeed = 4829372; // the tutorial's battle is the same each time
        return mode == LevelModes::Tutorial ? kTutorialSeed : static_cast<std::int32_t>(TicksOf(_clock.UtcNow()));
    }

private:
    const WallClock& _clock;
};

} // namespace vettle
