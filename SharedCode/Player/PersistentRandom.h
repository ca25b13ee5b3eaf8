#pragma once

#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/Owned.h"
#include "Platform/Values/PcgRandom.h"

namespace vettle {

struct PersistentRandom {
    Owned<PcgRandom> random;

    static void Describe(Record<PersistentRandom>& record);
};

} // namespace vettle
