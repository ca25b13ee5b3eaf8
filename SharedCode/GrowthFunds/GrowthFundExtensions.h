// The player's progress in a growth fund, even if the player has not bought it.
#pragma once

#include "Platform/Values/Enum.h"
#include "Platform/Values/List.h"
#include "Platform/Values/Owned.h"

namespace vettle {

struct GrowthFundConfig;
struct GrowthFundMilestonesConfig;
struct PlayerModel;
struct PlayerReward;

VETTLE_ENUM(GrowthFundMilestoneState, InProgress = 0, ReadyToClaim, Claimed);

namespace GrowthFundExtensions {

const GrowthFundMilestonesConfig* GetMilestonesConfig(const GrowthFundConfig& fund, const PlayerModel& player);
// Milestones before the first one that is not reached.
int GetReachedCount(const GrowthFundConfig& fund, const PlayerModel& player);
std::vector<GrowthFundMilestoneState> GetMilestoneStates(const GrowthFundConfig& fund, const PlayerModel& player);
List<int> GetClaimableIndexes(const GrowthFundConfig& fund, const PlayerModel& player);

bool IsPurchased(const GrowthFundConfig& fund, const PlayerModel& player);
bool IsCompleted(const GrowthFundConfig& fund, const PlayerModel& player);
bool IsAvailable(const GrowthFundConfig& fund, const PlayerModel& player);
bool IsRedLabelRequired(const GrowthFundConfig& fund, const PlayerModel& player);

// Adds up all rewards of the same kind as the featured one. Null if there are none.
Poly<PlayerReward> GetFeaturedTotal(const PlayerReward& featured, const List<Poly<PlayerReward>>& rewards);

} // namespace GrowthFundExtensions
} // namespace vettle
