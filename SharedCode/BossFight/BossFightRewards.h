#pragma once

#include "Platform/Model/PurchaseContent.h"
#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/Enum.h"
#include "Platform/Values/List.h"
#include "Platform/Values/ModelGuid.h"
#include "Platform/Values/Owned.h"
#include "SharedCode/Config/Ids.h"
#include "SharedCode/Rewards/LiveEventRewards.h"

namespace vettle {

VETTLE_ENUM(BossFightPremiumPurchaseLocation, MainMenu = 0, ResultScreen);
VETTLE_ENUM(ResolveByMatchingKeyResult, NotFound = 0, Success);

struct BossFightPremiumReward : PlayerReward {
    ModelGuid eventId;

    static void Describe(Record<BossFightPremiumReward>& record);
};

struct BossFightPremiumRewardByKey : PlayerReward {
    BossFightEventMatchingKeyId eventMatchingKey;

    static void Describe(Record<BossFightPremiumRewardByKey>& record);
};

struct BossFightTicketReward final : ICurrencyStaticDataLinkedReward {
    BossFightEventMatchingKeyId eventMatchingKey;

    BossFightTicketReward() = default;
    BossFightTicketReward(int amount, BossFightEventMatchingKeyId key)
        : ICurrencyStaticDataLinkedReward(amount), eventMatchingKey(std::move(key)) {}

    void ConsumeCore(PlayerModel& player, const RewardSource& source, GrantRecorder& grants) const override;
    std::optional<int> TryGetGrantedAmount(PlayerModel& player, const MetaResourceBase& resource) const override;
    Poly<PlayerReward> MergedWith(const PlayerReward& other) const override;
    static void Describe(Record<BossFightTicketReward>& record);
};

struct BossFightTicketRewardContainer final : EventRewardContainer {
    Owned<BossFightTicketReward> ticketReward;
    Poly<PlayerReward> alternativeReward; // a ticket of the tournament if there is none

    Poly<PlayerReward> Resolve(PlayerModel& player) const override;
    Poly<PlayerReward> MergedWith(const PlayerReward& other) const override;
    static void Describe(Record<BossFightTicketRewardContainer>& record);
};

struct BossFightPremiumPurchaseContent : BackendPurchaseContent {
    ModelGuid eventId;
    List<Poly<PlayerReward>> rewards;

    static void Describe(Record<BossFightPremiumPurchaseContent>& record);
};

} // namespace vettle
