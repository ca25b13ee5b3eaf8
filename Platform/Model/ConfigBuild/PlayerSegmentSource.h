#pragma once

#include "Platform/Model/PlayerProperties.h"

namespace vettle {

// How designers write a segment: one property in each row, with the smallest and the largest value that fits. The
// bounds are texts, since only the property knows what they mean.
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
