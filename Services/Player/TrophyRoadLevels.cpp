#include "Services/Player/TrophyRoadLevels.h"

#include "Services/Texts/Amounts.h"
#include "SharedCode/Config/GameConfig.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/TrophyRoad/TrophyRoadData.h"

namespace vettle {

int GetLevelByExperience(const SharedGameConfig& config, int experience) {
    int reached = GameConfig::MinPlayerLevel;
    for (const TrophyRoadLevelConfig& level : config.trophyRoadLevels) {
        if (level.experience > experience) break; // stop here even if a later level needs less experience
        reached = level.level;
    }
    return reached;
}

int GetMaxLevel(const SharedGameConfig& config) {
    const auto& levels = config.trophyRoadLevels;
    return levels.Count() == 0 ? GameConfig::MinPlayerLevel : levels.Values().back().level;
}

std::vector<const TrophyRoadLevelConfig*> GetReadyToClaimLevels(const PlayerModel& player, int fromLevel) {
    const TrophyRoadData& road = player.TrophyRoad();
    const int reached = GetLevelByExperience(player.Config(), road.currentPlayerExperience);
    std::vector<const TrophyRoadLevelConfig*> levels;
    for (const TrophyRoadLevelConfig& level : player.Config().trophyRoadLevels)
        if (level.level > fromLevel && level.level <= reached && !level.rewards.IsEmpty() &&
            !road.GetIsClaimedReward(level, player))
            levels.push_back(&level);
    return levels;
}

int GetRemainingExperience(const PlayerModel& player, int required) {
    return std::max(0, required - player.TrophyRoad().currentPlayerExperience);
}

std::string GetFormattedProgressText(int left, int right) {
    if (right < 1) return ""; // there is no next level
    return FormattedAmount(left) + "/" + FormattedAmount(right);
}

} // namespace vettle
