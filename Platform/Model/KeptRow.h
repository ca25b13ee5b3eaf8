#pragma once

#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/ByteArray.h"
#include "Platform/Values/EpochTime.h"

namespace vettle {

// The terms under which a player paid for something or earned it: a copy of a configuration row. They stay valid for
// this player when the tables change.
struct KeptRow {
    Text table;
    Text key;
    EpochTime from = {}; // until then, the row in the current tables is used if there is one
    std::optional<EpochTime> until = {};
    ByteArray row = {}; // the row when the player was last saved

    static void Describe(Record<KeptRow>& record);
};

} // namespace vettle
