// Which groups of offers a player sees, since when, and what was bought of them.
#pragma once

#include "Platform/Model/OfferInfo.h"
#include "Platform/Values/OrderedMap.h"

namespace vettle {

class PlayerModelBase;

struct OfferGroupActivation {
    EpochTime startedAt;
    std::optional<EpochTime> endsAt;
    std::optional<EpochTime> endingSoonAt;
    std::optional<EpochTime> visibleUntil; // the end, and a review after it
    int numPurchases = 0;
    bool isFinalized = false;

    static void Describe(Record<OfferGroupActivation>& record);
};

struct OfferPerPlayerStateBase : Polymorphic {
    int numActivated = 0;
    int numPurchased = 0;

    static void Describe(Record<OfferPerPlayerStateBase>& record);
};

struct OfferPerGroupStateBase : Polymorphic {
    int numPurchasedInGroup = 0;
    int numPurchasedDuringLatestActivation = 0;
    bool isInLatestActivation = false;

    static void Describe(Record<OfferPerGroupStateBase>& record);
};

struct BackendOfferGroupModel : Polymorphic {
    int numActivated = 0;
    int totalPurchases = 0;
    Owned<OfferGroupActivation> latestActivation;
    OrderedMap<OfferId, Poly<OfferPerGroupStateBase>> offerStates = Empty;

    static void Describe(Record<BackendOfferGroupModel>& record);
};

struct OfferStatus {
    bool isActive = false;                 // shown in its group
    bool isPurchasable = false;            // active, and no limit is reached
    std::optional<int> purchasesRemaining; // in this activation; none: no limit
};

struct OfferGroupVisibility {
    enum class Phase { Preview, Active, EndingSoon, Review };
    Phase phase = Phase::Active;
    std::optional<EpochTime> endingSoonStartedAt;
    std::optional<EpochTime> visibleUntil;
};

struct OfferGroupsRefreshInfo {
    OfferGroupList groupsToFinalize = Empty;
    OfferGroupList groupsWithOffersToRefresh = Empty;
    OfferGroupList groupsToActivate = Empty;

    bool HasAny() const {
        return !groupsToFinalize.IsEmpty() || !groupsWithOffersToRefresh.IsEmpty() || !groupsToActivate.IsEmpty();
    }
    static void Describe(Record<OfferGroupsRefreshInfo>& record);
};

struct OfferGroupsModelBase : Polymorphic {
    OrderedMap<OfferGroupId, Poly<BackendOfferGroupModel>> activableStates;
    OrderedMap<OfferId, Poly<OfferPerPlayerStateBase>> offerStates;
    // Of rows that the configuration has lost. They wait for its return.
    OrderedMap<OfferGroupId, Poly<BackendOfferGroupModel>> erroneousActivableStates;
    OrderedMap<OfferId, Poly<OfferPerPlayerStateBase>> erroneousPerPlayerOfferStates;
    OrderedMap<OfferGroupId, OrderedMap<OfferId, Poly<OfferPerGroupStateBase>>> erroneousPerGroupOfferStates;

    // What the shop asks.
    const BackendOfferGroupModel* TryGetState(const OfferGroupId& group) const;
    OfferGroupList ActiveGroups(const PlayerModelBase& player) const; // in the order of their first activation
    bool IsActive(const OfferGroupId& group, const PlayerModelBase& player) const; // false once its time is over
    OfferStatus StatusOf(const OfferGroupInfoBase& group, const OfferInfoBase& offer, const PlayerModelBase&) const;
    std::optional<OfferGroupVisibility> VisibilityOf(const OfferGroupInfoBase& group, const PlayerModelBase&) const;

    // What decides about activations.
    bool PlacementIsAvailable(const PlayerModelBase& player, const OfferPlacementId& placement) const;
    bool CanStartActivation(const OfferGroupInfoBase& group, const PlayerModelBase& player) const;
    OfferGroupsRefreshInfo RefreshInfo(const PlayerModelBase& player) const; // empty when there is nothing to do

    void FinalizeAndRefresh(const OfferGroupsRefreshInfo& info, PlayerModelBase& player);
    void Activate(const OfferGroupList& groups, PlayerModelBase& player); // those of them that may start

    // These keep the books. The game adds to them, and calls them first.
    virtual void OnStartedActivation(const OfferGroupInfoBase& group, PlayerModelBase& player);
    virtual void OnPurchasedOffer(const OfferGroupInfoBase& group, const OfferInfoBase& offer, PlayerModelBase& player);

    static void Describe(Record<OfferGroupsModelBase>& record);

private:
    void ShowOffers(const OfferGroupInfoBase& group, const std::vector<OfferId>& offers);
    void SortByValidity(const ConfigResolver& config);
};

} // namespace vettle
