#pragma once

#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/EpochTime.h"
#include "Platform/Values/Owned.h"
#include "Platform/Values/PcgRandom.h"

namespace vettle {

// From which rewards draw what they grant, so that client and server draw the same.
struct PersistentRandom {
    Owned<PcgRandom> random; // none until the player is set up

    void Initialize(EpochTime now);
    int NextInt(int bound) { return random->NextInt(bound); }

    static void Describe(Record<PersistentRandom>& record);
};

} // namespace vettle
