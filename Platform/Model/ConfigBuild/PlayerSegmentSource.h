#pragma once

#include "Platform/Model/PlayerProperties.h"

namespace vettle {

// A segment as designers write it: one property in each row, with the smallest and largest value. The limits are texts,
// since only the property can parse them.
struct PlayerSegmentSourceRow {
    struct Condition {
        Poly<PlayerPropertyIdRoot> property;
        Text min, max;
        static void Describe(Record<Condition>& record);
    };

    PlayerSegmentId segmentId;
    Text displayName;
    Text description;
    List<Owned<Condition>> conditions;

    DefaultPlayerSegmentInfo ToConfigData() const;
    static void Describe(Record<PlayerSegmentSourceRow>& record);
};

} // namespace vettle
