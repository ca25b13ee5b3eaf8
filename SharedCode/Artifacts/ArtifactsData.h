#pragma once

#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/OrderedMap.h"
#include "Platform/Values/Owned.h"
#include "Platform/Values/PcgRandom.h"

namespace vettle {

struct ArtifactItem;

struct ArtifactItemGroup {
    int count = 0;

    static void Describe(Record<ArtifactItemGroup>& record);
};

struct ArtifactsData {
    bool isUnlocked = false;
    OrderedMap<Owned<ArtifactItem>, Owned<ArtifactItemGroup>> artifactsGroups = Empty;
    Owned<PcgRandom> random;

    static void Describe(Record<ArtifactsData>& record);
};

} // namespace vettle
