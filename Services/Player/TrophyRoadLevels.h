// Queries about the player's trophy road levels.
#pragma once

#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/TrophyRoad/TrophyRoadConfigs.h"

namespace vettle {

struct PlayerModel;

int GetLevelByExperience(const SharedGameConfig& config, int experience);
int GetMaxLevel(const SharedGameConfig& config);
// Levels above `fromLevel` that the player has reached and whose rewards are unclaimed.
std::vector<const TrophyRoadLevelConfig*> GetReadyToClaimLevels(const PlayerModel& player, int fromLevel = 0);
int GetRemainingExperience(const PlayerModel& player, int required); // never below 0

// The first level whose rewards include a `Reward` that matches `isMeant`, if any.
//     FindUnlockLevel<ArtifactsFeatureUnlockReward>(player.Config())
template <class Reward> std::optional<int> FindUnlockLevel(const SharedGameConfig& config,
                                                           const std::function<bool(const Reward&)>& isMeant = {}) {
    for (const TrophyRoadLevelConfig& level : config.trophyRoadLevels)
        for (const Poly<PlayerReward>& reward : level.rewards)
            if (const auto* const found = reward.As<Reward>(); found && (!isMeant || isMeant(*found)))
                return level.level;
    return std::nullopt;
}

std::string GetFormattedProgressText(int left, int right); // "60/100"

} // namespace vettle
