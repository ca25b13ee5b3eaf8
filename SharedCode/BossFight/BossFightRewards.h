#pragma once

#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/Enum.h"
#include "Platform/Values/List.h"
#include "Platform/Values/ModelGuid.h"
#include "Platform/Values/Owned.h"
#include "SharedCode/Config/Ids.h"
#include "SharedCode/Rewards/LiveEventRewards.h"
#include "SharedCode/Rewards/RewardsPurchaseContent.h"

namespace vettle {

VETTLE_ENUM(BossFightPremiumPurchaseLocation, MainMenu = 0, ResultScreen);
VETTLE_ENUM(ResolveByMatchingKeyResult, NotFound = 0, Success);

struct BossFightEventModel;

// Unlocks the premium rewards of one event.
struct BossFightPremiumReward final : PlayerReward {
    ModelGuid eventId;

    BossFightPremiumReward() = default;
    explicit BossFightPremiumReward(ModelGuid eventId) : eventId(eventId) {}

    bool IsUseful(const PlayerModel& player) const override;
    void ConsumeCore(PlayerModel& player, const RewardSource& source, GrantRecorder& grants) const override;
    static void Describe(Record<BossFightPremiumReward>& record);
};

struct BossFightPremiumRewardByKey final : PlayerReward {
    BossFightEventMatchingKeyId eventMatchingKey;

    BossFightPremiumRewardByKey() = default;
    explicit BossFightPremiumRewardByKey(BossFightEventMatchingKeyId key) : eventMatchingKey(std::move(key)) {}

    bool IsUseful(const PlayerModel& player) const override;
    void ConsumeCore(PlayerModel& player, const RewardSource& source, GrantRecorder& grants) const override;
    static void Describe(Record<BossFightPremiumRewardByKey>& record);
};

struct BossFightTicketReward final : ICurrencyStaticDataLinkedReward {
    BossFightEventMatchingKeyId eventMatchingKey;

    BossFightTicketReward() = default;
    BossFightTicketReward(int amount, BossFightEventMatchingKeyId key)
        : ICurrencyStaticDataLinkedReward(amount), eventMatchingKey(std::move(key)) {}

    bool IsUseful(const PlayerModel& player) const override;
    void ConsumeCore(PlayerModel& player, const RewardSource& source, GrantRecorder& grants) const override;
    std::optional<int> TryGetGrantedAmount(const PlayerModel& player, const MetaResourceBase& resource) const override;
    Poly<PlayerReward> MergedWith(const PlayerReward& other) const override;
    static void Describe(Record<BossFightTicketReward>& record);
};

struct BossFightTicketRewardContainer final : EventRewardContainer {
    Owned<BossFightTicketReward> ticketReward;
    Poly<PlayerReward> alternativeReward; // granted if there is no such event; null: tournament tickets

    BossFightTicketRewardContainer() = default;
    explicit BossFightTicketRewardContainer(BossFightTicketReward tickets, Poly<PlayerReward> alternative = nullptr)
        : ticketReward(std::move(tickets)), alternativeReward(std::move(alternative)) {}

    Poly<PlayerReward> Resolve(const PlayerModel& player) const override;
    Poly<PlayerReward> MergedWith(const PlayerReward& other) const override;
    static void Describe(Record<BossFightTicketRewardContainer>& record);
};

struct BossFightPremiumPurchaseContent final : RewardsPurchaseContent {
    ModelGuid eventId;

    BossFightPremiumPurchaseContent() = default;
    explicit BossFightPremiumPurchaseContent(ModelGuid eventId);
    static void Describe(Record<BossFightPremiumPurchaseContent>& record);
};

// Returns false and changes nothing if `event` is null or premium is already unlocked.
bool TryUnlockPremium(PlayerModel& player, BossFightEventModel* event);

} // namespace vettle
