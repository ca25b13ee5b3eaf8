#pragma once

#include "Platform/Model/Ids.h"
#include "Platform/Values/List.h"
#include "Platform/Values/Owned.h"
#include "SharedCode/Player/PlayerAction.h"
#include "SharedCode/Shop/ShopSections.h"

namespace vettle {

struct PlayerReward;
struct RewardSource;

struct FreeRewardClaimedMessage {};

struct SoftOfferPurchasedMessage {
    OfferGroupId groupId;
    OfferId offerId;
    List<Poly<PlayerReward>> grantedRewards;
};

// The rewards of a purchase in the store were granted. `PurchaseClaimedMessage` follows when the purchase is complete.
struct PurchaseGrantedMessage {
    Text transactionId;
    List<Poly<PlayerReward>> rewards;
};

// Buys an offer that is free or costs a resource of the game.
class PurchaseSoftOfferAction : public PlayerAction {
public:
    PurchaseSoftOfferAction() = default;
    PurchaseSoftOfferAction(OfferGroupId group, OfferId offer, const RewardSource& source);

    ActionOutcome Execute(PlayerModel& player, bool commit) const override;
    static void Describe(Record<PurchaseSoftOfferAction>& record);

private:
    ActionOutcome CheckOfferPurchaseState(const PlayerModel& player) const;

    OfferGroupId _offerGroupId;
    OfferId _offerId;
    Owned<RewardSource> _rewardSource;
};

class SetShopTabVisitedAction : public PlayerAction {
public:
    SetShopTabVisitedAction() = default;
    explicit SetShopTabVisitedAction(SectionTabId id) : _sectionTabId(std::move(id)) {}

    ActionOutcome Execute(PlayerModel& player, bool commit) const override;
    static void Describe(Record<SetShopTabVisitedAction>& record);

private:
    SectionTabId _sectionTabId;
};

// Records that the player has seen the new offers of the tab.
class SetShopTabActivationsSeenAction : public PlayerAction {
public:
    SetShopTabActivationsSeenAction() = default;
    explicit SetShopTabActivationsSeenAction(SectionTabId id) : _sectionTabId(std::move(id)) {}

    ActionOutcome Execute(PlayerModel& player, bool commit) const override;
    static void Describe(Record<SetShopTabActivationsSeenAction>& record);

private:
    SectionTabId _sectionTabId;
};

} // namespace vettle
