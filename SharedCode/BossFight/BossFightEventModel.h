#pragma once

#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/Enum.h"
#include "Platform/Values/EpochTime.h"
#include "Platform/Values/Owned.h"
#include "SharedCode/BossFight/BossFightContent.h"
#include "SharedCode/LiveOps/EndlessChest.h"
#include "SharedCode/LiveOps/LiveOpsEventModelBase.h"

namespace vettle {

struct BossFightRewardsConfig;

VETTLE_ENUM(BossFightSourceDetail, None = 0, Free, Paid, EndlessChest);
VETTLE_ENUM(BossFightSourceKind, Milestone = 0, FreeTicket);
RewardSource BossFightRewardSource(BossFightSourceKind kind, BossFightSourceDetail detail,
                                   std::optional<int> value = {});

struct BossTicketState {
    int currentAmount = 0;
    std::optional<EpochTime> freeTicketTimerStartUtc;
    int freeTicketAmountAvailable = 0; // can be claimed when the timer has run out

    bool IsEmpty() const { return currentAmount <= 0 && !freeTicketTimerStartUtc && freeTicketAmountAvailable < 1; }
    void StartFreeTicketTimer(EpochTime start, int amount);

    static void Describe(Record<BossTicketState>& record);
};

// Battles cost tickets and add their damage to a total. The total reaches milestones, which have rewards to claim.
// After the last milestone, it fills endless chests.
struct BossFightEventModel final : LiveOpsEventModelBase<BossFightEventContent>, IEndlessChestHost {
    bool isInfoPopupShown = false;
    bool isPremiumUnlocked = false;
    int highestReachedMilestoneIndex = -1;
    int highestClaimedFreeMilestoneIndex = -1;
    bool isWelcomePopupShown = false;
    int currentMilestoneIndex = -1; // the one that the player works towards
    std::int64_t totalDealtDamage = 0;
    bool isUserVisitedEvent = false;
    Owned<BossTicketState> ticketState = New;
    bool isEndPopupShown = false;
    int completedBattlesCount = 0; // including skipped ones
    int highestClaimedPremiumMilestoneIndex = -1;
    std::optional<EpochTime> acceptedOnClientTime;

    // Null if the event does not name an existing configuration.
    const BossFightRewardsConfig* FindRewardsConfig(const PlayerModel& player) const;
    void RegisterCompletedBattle(PlayerModel& player, std::int64_t damage, const BossFightRewardsConfig& config);
    void SetTotalDamage(std::int64_t damage, const BossFightRewardsConfig& config);
    bool IsTooLateToFight(EpochTime now) const; // the event is about to end: a result would arrive too late
    bool IsTooLateToBegin(EpochTime now) const; // a battle that starts now would end too late
    bool HasCompletedRewardsToClaim(const BossFightRewardsConfig& config) const;
    // The event's last popup lists the reached milestones.
    bool IsWaitingForPlayer() const override { return highestReachedMilestoneIndex >= 0; }
    List<Poly<PlayerReward>> GetClaimedMilestoneRewards(const PlayerModel& player) const;
    std::int64_t CountEndlessChests(const PlayerModel& player) const; // including claimed ones
    void ClaimCompletedRewards(PlayerModel& player, const BossFightRewardsConfig& config);
    // Returns the premium rewards of all milestones reached so far. None if premium could not be unlocked.
    std::optional<List<Poly<PlayerReward>>> UnlockPremium(PlayerModel& player);

    void AddTickets(PlayerModel& player, const RewardSource& source, int amount);
    bool TryConsumeTickets(PlayerModel& player, const RewardSource& source, int amount); // false if there are too few
    std::optional<EpochTime> GetFreeTicketReadyTime() const;                             // none if no timer runs
    bool IsFreeTicketReadyToClaim(EpochTime now) const;
    void ClaimFreeTickets(PlayerModel& player); // starts the next period
    int GetFreeTicketAmountPerClaim() const;

    void SetUserVisitedEvent(PlayerModel& player);
    void SetEndPopupShown(PlayerModel& player);
    void SetAcceptedOnClient(EpochTime now) override;

    EndlessChestConfigId EndlessChestId() const override;
    bool IsEndlessChestUnlocked(const PlayerModel& player) const override;
    int GetEndlessChestUnlockStageNumber(const PlayerModel& player) const override;
    RewardSource GetEndlessChestAnalyticsSource() const override;

    void OnPhaseChanged(PlayerModelBase&, LiveOpsEventPhase old, Phases skipped, LiveOpsEventPhase now) override;
    void PreserveProgressIn(BossFightEventContent& planned, const PlayerModelBase& player) const override;
    void OnParamsUpdated(PlayerModelBase&, const LiveOpsEventInfo& old, const LiveOpsEventInfo& now) override;

    static void Describe(Record<BossFightEventModel>& record);

private:
    const BossTicketFreeTicketRules* FreeTicketRules() const;
    void RefreshProgress(const BossFightRewardsConfig& config);
    void ClaimReachedMilestones(PlayerModel& player);
    void GrantInitialTickets();
    void StartFreeTicketTimer(EpochTime now);
    List<Poly<PlayerReward>> ClaimFreeRewards(PlayerModel& player, const BossFightRewardsConfig& config);
    List<Poly<PlayerReward>> ClaimPremiumRewards(PlayerModel& player, const BossFightRewardsConfig& config);
    void ReportTickets(PlayerModel& player, const RewardSource& source, int change) const;
};

// Finds the event that tickets and premium rewards with this key belong to. If several are active, it is the one that
// the player joined first. Null if there is none.
BossFightEventModel* FindBossFightEvent(PlayerModel& player, const BossFightEventMatchingKeyId& key);
const BossFightEventModel* FindBossFightEvent(const PlayerModel& player, const BossFightEventMatchingKeyId& key);

} // namespace vettle
