#pragma once

#include "Platform/Model/PurchaseContent.h"
#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/Enum.h"
#include "Platform/Values/List.h"
#include "Platform/Values/ModelGuid.h"
#include "Platform/Values/Owned.h"
#include "SharedCode/Config/Ids.h"
#include "SharedCode/Rewards/PlayerReward.h"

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

struct BossFightTicketReward : PlayerReward {
    int amount = 0;
    BossFightEventMatchingKeyId eventMatchingKey;

    static void Describe(Record<BossFightTicketReward>& record);
};

struct BossFightTicketRewardContainer : PlayerReward {
    Owned<BossFightTicketReward> ticketReward;
    Poly<PlayerReward> alternativeReward;

    static void Describe(Record<BossFightTicketRewardContainer>& record);
};

struct BossFightPremiumPurchaseContent : BackendPurchaseContent {
    ModelGuid eventId;
    List<Poly<PlayerReward>> rewards;

    static void Describe(Record<BossFightPremiumPurchaseContent>& record);
};

} // namespace vettle
