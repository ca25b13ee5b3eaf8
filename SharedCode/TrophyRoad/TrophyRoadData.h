#pragma once

#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/List.h"

namespace vettle {

class SharedGameConfig;
struct PlayerModel;
struct RewardSource;
struct TrophyRoadLevelConfig;

// The player's level, which depends on all experience ever gained, and the claimed rewards of the levels.
struct TrophyRoadData {
    int playerLevel = 1;
    int currentPlayerExperience = 0;
    List<int> unlockedModuleClasses{1};
    int maxLevelConsumedRewards = 0;

    void AddPlayerExperience(PlayerModel& player, int amount, const RewardSource& source);
    // Raises the level as far as the experience allows. Never lowers it, even if the table has become shorter.
    void RecalculatePlayerLevelByExperience(const SharedGameConfig& config);
    void SetTutorialProgress(const SharedGameConfig& config, int experience, int highestClaimedLevel);

    void UnlockModuleClass(int moduleClass);
    int GetMaxUnlockedModuleClass() const;

    void RegisterConsumedItem(int level);
    bool IsConsumedByLevel(int level) const { return maxLevelConsumedRewards >= level; }
    // A level with an unlock is claimed if the unlock is in effect. Any other level is claimed if this level or a
    // higher one was claimed.
    bool GetIsClaimedReward(const TrophyRoadLevelConfig& level, const PlayerModel& player) const;

    static void Describe(Record<TrophyRoadData>& record);
};

} // namespace vettle
