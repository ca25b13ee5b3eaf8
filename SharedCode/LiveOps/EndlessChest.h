// After the last stage of an event, further progress fills chests. Their rewards are drawn from a pool when the player
// claims them.
#pragma once

#include "SharedCode/LiveOps/EndlessChestConfig.h"
#include "SharedCode/LiveOps/EventAction.h"
#include "SharedCode/Rewards/PlayerReward.h"

namespace vettle {

// The base of event models with endless chests. `Describe` of the model must list the two members.
struct IEndlessChestHost {
    int endlessChestEarnedCount = 0;       // not claimed yet
    std::int64_t endlessChestProgress = 0; // towards the next chest

    virtual ~IEndlessChestHost() = default;
    virtual EndlessChestConfigId EndlessChestId() const = 0; // null if the event has none
    virtual bool IsEndlessChestUnlocked(const PlayerModel& player) const = 0;
    virtual int GetEndlessChestUnlockStageNumber(const PlayerModel& player) const = 0; // for display
    virtual RewardSource GetEndlessChestAnalyticsSource() const = 0;

    // Earned chests keep their pool when operators change the event.
    void PreserveEarnedChests(EndlessChestContent& planned) const {
        if (endlessChestEarnedCount > 0) planned.endlessChestId = EndlessChestId();
    }
};

namespace EndlessChestLogic {
const EndlessChestConfig* FindConfig(const PlayerModel& player, const IEndlessChestHost& host);
void AddProgress(PlayerModel& player, IEndlessChestHost& host, std::int64_t amount);
// Claims all earned chests, at most `kMaxDraws` at once.
void Claim(PlayerModel& player, IEndlessChestHost& host, GrantRecorder& grants);
} // namespace EndlessChestLogic

std::vector<std::string> CollectConfigErrors(const EndlessChestConfig& config);
std::vector<std::string> FindEndlessChestProblems(const SharedGameConfig& config, const EndlessChestConfigId& id);

struct EndlessChestClaimedMessage {
    ModelGuid eventId;
    List<Poly<PlayerReward>> claimedRewards;
};

struct ClaimEndlessChestAction final : PlayerAction {
    ModelGuid eventId;

    ClaimEndlessChestAction() = default;
    explicit ClaimEndlessChestAction(ModelGuid eventId) : eventId(eventId) {}
    ActionOutcome Execute(PlayerModel& player, bool commit) const override;
    static void Describe(Record<ClaimEndlessChestAction>& record);
};

} // namespace vettle
