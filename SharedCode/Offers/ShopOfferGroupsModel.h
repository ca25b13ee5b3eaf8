// Decides which groups of offers a player sees: at most one in each placement.
#pragma once

#include "Platform/Model/Offers.h"

namespace vettle {

class SharedGameConfig;
struct PlayerModel;

struct OfferGroupDeactivatedMessage { // by a purchase
    OfferGroupId groupId;
};

struct ShopOfferGroupsModel : OfferGroupsModelBase {
    // The groups of a balanced placement take turns. These were activated in the current cycle; one that comes again
    // begins the next.
    OrderedMap<OfferPlacementId, List<OfferGroupId>> shownInCycle = Empty;
    std::uint64_t rotationSalt = 0; // so that not all players see the same order

    OfferGroupList SelectGroupsToActivate(const PlayerModel& player) const;
    // The requested groups, but in balanced placements those whose turn it is.
    OfferGroupList ReplaceBalancedGroups(const PlayerModel& player, const OfferGroupList& requested) const;
    int CountActivations(const OfferGroupList& groups) const;
    bool IsShownInCurrentCycle(const OfferPlacementId& placement, const OfferGroupId& group) const;

    void OnStartedActivation(const OfferGroupInfoBase& group, PlayerModelBase& player) override;
    void OnPurchasedOffer(const OfferGroupInfoBase& group, const OfferInfoBase& offer,
                          PlayerModelBase& player) override;

    static void Describe(Record<ShopOfferGroupsModel>& record);

private:
    OfferGroupList InTurn(const OfferGroupList& groups) const;
    void RemoveStaleCycleData(const SharedGameConfig& config);
};

} // namespace vettle
