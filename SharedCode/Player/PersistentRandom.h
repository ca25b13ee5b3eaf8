#pragma once

#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/EpochTime.h"
#include "Platform/Values/Owned.h"
#include "Platform/Values/PcgRandom.h"

namespace vettle {

// The random numbers for rewards. They are saved with the player, so that client and server draw the same rewards.
struct PersistentRandom {
    Owned<PcgRandom> random; // null until the player is created

    void Initialize(EpochTime now);
    int NextInt(int bound) { return random->NextInt(bound); }

    static void Describe(Record<PersistentRandom>& record);
};

} // namespace vettle
