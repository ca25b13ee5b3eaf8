#pragma once

#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/Enum.h"
#include "Platform/Values/EpochTime.h"
#include "Platform/Values/Owned.h"
#include "SharedCode/BossFight/BossFightContent.h"
#include "SharedCode/LiveOps/LiveOpsEventModelBase.h"

namespace vettle {

struct PlayerModel;
struct RewardSource;

VETTLE_ENUM(BossFightSourceDetail, None = 0, Free, Paid, EndlessChest);
VETTLE_ENUM(BossFightSourceKind, Milestone = 0, FreeTicket);

struct BossTicketState {
    int currentAmount = 0;
    std::optional<EpochTime> freeTicketTimerStartUtc;
    int freeTicketAmountAvailable = 0;

    static void Describe(Record<BossTicketState>& record);
};

struct BossFightEventModel : LiveOpsEventModelBase<BossFightEventContent> {
    bool isInfoPopupShown = false;
    bool isPremiumUnlocked = false;
    int highestReachedMilestoneIndex = -1;
    int highestClaimedFreeMilestoneIndex = -1;
    bool isWelcomePopupShown = false;
    int currentMilestoneIndex = -1;
    std::int64_t totalDealtDamage = 0;
    bool isUserVisitedEvent = false;
    Owned<BossTicketState> ticketState = New;
    bool isEndPopupShown = false;
    int completedBattlesCount = 0;
    int highestClaimedPremiumMilestoneIndex = -1;
    std::optional<EpochTime> acceptedOnClientTime;
    int endlessChestEarnedCount = 0;
    std::int64_t endlessChestProgress = 0;

    void AddTickets(PlayerModel& player, const RewardSource& source, int amount);
    bool TryConsumeTickets(PlayerModel& player, const RewardSource& source, int amount); // false if there are too few

    static void Describe(Record<BossFightEventModel>& record);

private:
    void ReportTickets(PlayerModel& player, const RewardSource& source, int change) const;
};

// The event that tickets and premium rewards with that key belong to: of several active ones, the one that the player
// joined first. Null if there is none.
BossFightEventModel* FindBossFightEvent(PlayerModel& player, const BossFightEventMatchingKeyId& key);

} // namespace vettle
