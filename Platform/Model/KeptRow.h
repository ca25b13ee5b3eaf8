#pragma once

#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/ByteArray.h"
#include "Platform/Values/EpochTime.h"

namespace vettle {

// A row of the configuration by which a player has paid for something, or earned it. He keeps its terms, whatever the
// tables say later.
struct KeptRow {
    Text table;
    Text key;
    EpochTime from = {}; // before it, the tables count while they have the row
    std::optional<EpochTime> until = {};
    ByteArray row = {}; // as it was when he was saved

    static void Describe(Record<KeptRow>& record);
};

} // namespace vettle
