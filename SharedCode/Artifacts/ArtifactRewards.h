#pragma once

#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/Fix64.h"
#include "Platform/Values/Owned.h"
#include "SharedCode/Config/GameEnums.h"
#include "SharedCode/Config/Ids.h"
#include "SharedCode/Rewards/PlayerReward.h"

namespace vettle {

class SharedGameConfig;

struct ArtifactReward : PlayerReward {
    ArtifactSetId setId;
    ArtifactSlotId slotId;
    Rarity rarityId{};
    ElementType element{};
    int count = 0;

    ArtifactReward() = default;
    ArtifactReward(ArtifactSetId setId, ArtifactSlotId slotId, Rarity rarityId, ElementType element, int count);

    Poly<PlayerReward> MergedWith(const PlayerReward& other) const override;
    static void Describe(Record<ArtifactReward>& record);

protected:
    void ConsumeCore(PlayerModel& player, const RewardSource& source, GrantRecorder& grants) const override;
};

// How a box chooses the set of an artifact: at random, or always the same one.
struct ArtifactSetSelector : Polymorphic {
    static void Describe(Record<ArtifactSetSelector>& record);
};
struct RolledArtifactSet : ArtifactSetSelector {
    static void Describe(Record<RolledArtifactSet>& record);
};
struct SpecifiedArtifactSet : ArtifactSetSelector {
    ArtifactSetId setId;

    static void Describe(Record<SpecifiedArtifactSet>& record);
};

struct ArtifactSlotSelector : Polymorphic {
    static void Describe(Record<ArtifactSlotSelector>& record);
};
struct RolledArtifactSlot : ArtifactSlotSelector {
    static void Describe(Record<RolledArtifactSlot>& record);
};
struct SpecifiedArtifactSlot : ArtifactSlotSelector {
    ArtifactSlotId slotId;

    static void Describe(Record<SpecifiedArtifactSlot>& record);
};

// Random artifacts of one rarity and element.
struct ArtifactBoxReward : IResolvableMetaReward {
    Poly<ArtifactSetSelector> setSelector = RolledArtifactSet();
    Poly<ArtifactSlotSelector> slotSelector = RolledArtifactSlot();
    Rarity rarityId{};
    ElementType element{};
    int count = 0;

    ArtifactBoxReward() = default;
    // A null id means a random choice.
    ArtifactBoxReward(ArtifactSetId setId, ArtifactSlotId slotId, Rarity rarityId, ElementType element, int count);

    ArtifactSetId SetId() const; // null: chosen at random
    ArtifactSlotId SlotId() const;

    List<Poly<PlayerReward>> ResolveRewardsToView(const PlayerModel& player) const override;
    List<Poly<PlayerReward>> ResolveRewardsForPurchase(PlayerModel& player) const override;
    Poly<PlayerReward> MergedWith(const PlayerReward& other) const override;

    // All artifacts that the box can contain, with their probabilities.
    std::vector<std::pair<ArtifactReward, Fix64>> GetPossibleArtifacts(const SharedGameConfig& config) const;

    static void Describe(Record<ArtifactBoxReward>& record);

protected:
    void ConsumeCore(PlayerModel& player, const RewardSource& source, GrantRecorder& grants) const override;

private:
    std::vector<ArtifactReward> Roll(PlayerModel& player) const;
};

} // namespace vettle
