// When an event's track is completed, further progress fills chests. Each is drawn from a pool when the player claims
// it.
#pragma once

#include "SharedCode/LiveOps/EndlessChestConfig.h"
#include "SharedCode/LiveOps/EventAction.h"
#include "SharedCode/Rewards/PlayerReward.h"

namespace vettle {

class ConfigValidationResult;

// An event model with such chests. It describes the two members itself.
struct IEndlessChestHost {
    int endlessChestEarnedCount = 0;       // not claimed yet
    std::int64_t endlessChestProgress = 0; // towards the next one

    virtual ~IEndlessChestHost() = default;
    virtual EndlessChestConfigId EndlessChestId() const = 0; // null if the event has none
    virtual bool IsEndlessChestUnlocked(PlayerModel& player) const = 0;
    virtual int GetEndlessChestUnlockStageNumber(const PlayerModel& player) const = 0; // for display
    virtual RewardSource GetEndlessChestAnalyticsSource() const = 0;

    void KeepEarnedChests(EndlessChestContent& planned) const { // they hold what they held when he filled them
        if (endlessChestEarnedCount > 0) planned.endlessChestId = EndlessChestId();
    }
};

namespace EndlessChestLogic {
const EndlessChestConfig* FindConfig(const PlayerModel& player, const IEndlessChestHost& host);
void AddProgress(PlayerModel& player, IEndlessChestHost& host, std::int64_t amount);
void Claim(PlayerModel& player, IEndlessChestHost& host, GrantRecorder& grants); // all of them, within reason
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
