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

// What was paid for with money. `PurchaseClaimedMessage` follows when all of it is done.
struct PurchaseGrantedMessage {
    Text transactionId;
    List<Poly<PlayerReward>> rewards;
};

// Buys an offer that is paid with something of the game, or with nothing.
class PurchaseSoftOfferAction : public PlayerAction {
public:
    PurchaseSoftOfferAction() = default;
    PurchaseSoftOfferAction(OfferGroupId group, OfferId offer, const RewardSource& source);

    ActionOutcome Execute(PlayerModel& player, bool commit) const override;
    static void Describe(Record<PurchaseSoftOfferAction>& record);

private:
    ActionOutcome CheckOfferPurchaseState(PlayerModel& player) const;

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

// The player has seen which offers are new there.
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
