#pragma once

#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/Owned.h"
#include "SharedCode/Config/GameEnums.h"
#include "SharedCode/Config/Ids.h"
#include "SharedCode/Rewards/PlayerReward.h"

namespace vettle {

struct ArtifactSetSelector : Polymorphic {
    static void Describe(Record<ArtifactSetSelector>& record);
};

struct ArtifactSlotSelector : Polymorphic {
    static void Describe(Record<ArtifactSlotSelector>& record);
};

struct RolledArtifactSet : ArtifactSetSelector {
    static void Describe(Record<RolledArtifactSet>& record);
};

struct SpecifiedArtifactSet : ArtifactSetSelector {
    ArtifactSetId setId;

    static void Describe(Record<SpecifiedArtifactSet>& record);
};

struct RolledArtifactSlot : ArtifactSlotSelector {
    static void Describe(Record<RolledArtifactSlot>& record);
};

struct SpecifiedArtifactSlot : ArtifactSlotSelector {
    ArtifactSlotId slotId;

    static void Describe(Record<SpecifiedArtifactSlot>& record);
};

struct ArtifactBoxReward : PlayerReward {
    Poly<ArtifactSetSelector> setSelector = RolledArtifactSet();
    Poly<ArtifactSlotSelector> slotSelector = RolledArtifactSlot();
    Rarity rarityId{};
    ElementType element{};
    int count = 0;

    static void Describe(Record<ArtifactBoxReward>& record);
};

struct ArtifactReward : PlayerReward {
    ArtifactSetId setId;
    ArtifactSlotId slotId;
    Rarity rarityId{};
    ElementType element{};
    int count = 0;

    static void Describe(Record<ArtifactReward>& record);
};

} // namespace vettle
