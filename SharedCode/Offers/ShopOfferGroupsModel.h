// Decides which groups of offers the player sees: at most one in each placement.
#pragma once

#include "Platform/Model/Offers.h"

namespace vettle {

class SharedGameConfig;
struct PlayerModel;

struct OfferGroupDeactivatedMessage { // after a purchase
    OfferGroupId groupId;
};

struct ShopOfferGroupsModel : OfferGroupsModelBase {
    // The groups of a balanced placement take turns. This holds the groups that were activated in the current cycle. A
    // group that is activated again starts the next cycle.
    OrderedMap<OfferPlacementId, List<OfferGroupId>> shownInCycle = Empty;
    std::uint64_t rotationSalt = 0; // makes the order differ between players

    OfferGroupList SelectGroupsToActivate(const PlayerModel& player) const;
    // Returns the requested groups. In balanced placements, the groups whose turn it is replace them.
    OfferGroupList ReplaceBalancedGroups(const PlayerModel& player, const OfferGroupList& requested) const;
    int CountActivations(const OfferGroupList& groups) const;
    bool IsShownInCurrentCycle(const OfferPlacementId& placement, const OfferGroupId& group) const;

    void OnStartedActivation(const OfferGroupInfoBase& group, PlayerModelBase& player) override;
    void OnPurchasedOffer(const OfferGroupInfoBase& group, const OfferInfoBase& offer,
                          PlayerModelBase& player) override;

    static void Describe(Record<ShopOfferGroupsModel>& record);

private:
    OfferGroupList SortByTurn(const OfferGroupList& groups) const;
    void RemoveStaleCycleData(const SharedGameConfig& config);
};

} // namespace vettle
