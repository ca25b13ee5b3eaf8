#pragma once

#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/Text.h"

namespace vettle {

struct AssetKeyId {
    Text value;

    static void Describe(Record<AssetKeyId>& record);
};

} // namespace vettle
