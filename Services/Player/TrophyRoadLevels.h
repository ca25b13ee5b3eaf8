// What screens ask about the player's levels.
#pragma once

namespace vettle {

class SharedGameConfig;
struct PlayerModel;
struct TrophyRoadLevelConfig;

int GetLevelByExperience(const SharedGameConfig& config, int experience);
int GetMaxLevel(const SharedGameConfig& config);
// Reached with the present experience, above that level, and not claimed yet.
std::vector<const TrophyRoadLevelConfig*> GetReadyToClaimLevels(PlayerModel& player, int fromLevel);
std::string GetFormattedProgressText(int left, int right); // "60/100"

} // namespace vettle
