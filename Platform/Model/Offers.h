// The groups of offers that a player sees, when they began, and how often the player bought from them.
#pragma once

#include "Platform/Model/OfferInfo.h"
#include "Platform/Values/OrderedMap.h"

namespace vettle {

class PlayerModelBase;

struct OfferGroupActivation {
    EpochTime startedAt;
    std::optional<EpochTime> endsAt;
    std::optional<EpochTime> endingSoonAt;
    std::optional<EpochTime> visibleUntil; // includes the review phase after the end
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
    bool isActive = false;                 // the group shows it
    bool isPurchasable = false;            // active, and below all purchase limits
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
    // States of rows that are missing from the configuration. They are used again when the row returns.
    OrderedMap<OfferGroupId, Poly<BackendOfferGroupModel>> erroneousActivableStates;
    OrderedMap<OfferId, Poly<OfferPerPlayerStateBase>> erroneousPerPlayerOfferStates;
    OrderedMap<OfferGroupId, OrderedMap<OfferId, Poly<OfferPerGroupStateBase>>> erroneousPerGroupOfferStates;

    // Queries for the shop.
    const BackendOfferGroupModel* TryGetState(const OfferGroupId& group) const;
    OfferGroupList ActiveGroups(const PlayerModelBase& player) const; // in the order of their first activation
    bool IsActive(const OfferGroupId& group, const PlayerModelBase& player) const; // false after its end
    OfferStatus StatusOf(const OfferGroupInfoBase& group, const OfferInfoBase& offer, const PlayerModelBase&) const;
    std::optional<OfferGroupVisibility> VisibilityOf(const OfferGroupInfoBase& group, const PlayerModelBase&) const;

    // Activation of groups.
    bool PlacementIsAvailable(const PlayerModelBase& player, const OfferPlacementId& placement) const;
    bool CanStartActivation(const OfferGroupInfoBase& group, const PlayerModelBase& player) const;
    OfferGroupsRefreshInfo RefreshInfo(const PlayerModelBase& player) const; // empty if nothing has to change

    void FinalizeAndRefresh(const OfferGroupsRefreshInfo& info, PlayerModelBase& player);
    void Activate(const OfferGroupList& groups, PlayerModelBase& player); // ignores groups that can't start

    // These update the states. An override in the game calls the base function first.
    virtual void OnStartedActivation(const OfferGroupInfoBase& group, PlayerModelBase& player);
    virtual void OnPurchasedOffer(const OfferGroupInfoBase& group, const OfferInfoBase& offer, PlayerModelBase& player);

    static void Describe(Record<OfferGroupsModelBase>& record);

private:
    void ShowOffers(const OfferGroupInfoBase& group, const std::vector<OfferId>& offers);
    void SeparateLostStates(const ConfigResolver& config);
};

} // namespace vettle
