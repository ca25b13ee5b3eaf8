// What a player has reached in a growth fund, bought or not.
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

const GrowthFundMilestonesConfig* GetMilestonesConfig(const GrowthFundConfig& fund, PlayerModel& player);
int GetReachedCount(const GrowthFundConfig& fund, PlayerModel& player); // of milestones, from the first on
std::vector<GrowthFundMilestoneState> GetMilestoneStates(const GrowthFundConfig& fund, PlayerModel& player);
List<int> GetClaimableIndexes(const GrowthFundConfig& fund, PlayerModel& player);

bool IsPurchased(const GrowthFundConfig& fund, PlayerModel& player);
bool IsCompleted(const GrowthFundConfig& fund, PlayerModel& player);
bool IsAvailable(const GrowthFundConfig& fund, PlayerModel& player);
bool IsRedLabelRequired(const GrowthFundConfig& fund, PlayerModel& player);

// All rewards of the featured one's kind as one. Null if there are none.
Poly<PlayerReward> GetFeaturedTotal(const PlayerReward& featured, const List<Poly<PlayerReward>>& rewards);

} // namespace GrowthFundExtensions
} // namespace vettle
