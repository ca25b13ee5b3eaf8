#include "SharedCode/TrophyRoad/TrophyRoadData.h"

#include "Platform/Records/Record.h"
#include "Platform/Values/Wrapping.h"
#include "SharedCode/Analytics/EconomyTransaction.h"
#include "SharedCode/Config/GameConfig.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/TrophyRoad/TrophyRoadConfigs.h"
#include "SharedCode/TrophyRoad/TrophyRoadMessages.h"

namespace vettle {

void TrophyRoadData::AddPlayerExperience(PlayerModel& player, int amount, const RewardSource& source) {
    const int previousLevel = playerLevel;
    currentPlayerExperience = WrappingAdd(currentPlayerExperience, amount);
    RecalculatePlayerLevelByExperience(player.Config());
    ReportTransaction(
        player,
        {.itemId = "XP", .category = ItemCategory::Progression, .amount = amount, .balance = currentPlayerExperience},
        source);
    player.Publish(PlayerExperienceUpdatedMessage{previousLevel, playerLevel, amount, source});
}

void TrophyRoadData::RecalculatePlayerLevelByExperience(const SharedGameConfig& config) {
    const auto& levels = config.trophyRoadLevels;
    if (levels.Count() == 0) return;
    const int top = levels.Values().back().level;
    while (playerLevel < top && currentPlayerExperience >= levels[playerLevel + 1].experience) ++playerLevel;
}

void TrophyRoadData::SetTutorialProgress(const SharedGameConfig& config, int experience, int highestClaimedLevel) {
    maxLevelConsumedRewards = highestClaimedLevel;
    playerLevel = GameConfig::MinPlayerLevel;
    currentPlayerExperience = experience;
    RecalculatePlayerLevelByExperience(config);
}

void TrophyRoadData::UnlockModuleClass(int moduleClass) {
    if (!unlockedModuleClasses.Contains(moduleClass)) unlockedModuleClasses.Add(moduleClass);
}

int TrophyRoadData::GetMaxUnlockedModuleClass() const {
    return unlockedModuleClasses.IsEmpty() ? 0 : std::ranges::max(unlockedModuleClasses);
}

void TrophyRoadData::RegisterConsumedItem(int level) {
    maxLevelConsumedRewards = std::max(maxLevelConsumedRewards, level);
}

bool TrophyRoadData::GetIsClaimedReward(const TrophyRoadLevelConfig& level, const PlayerModel& player) const {
    const auto* unlock = level.rewards.First().As<IPermanentMetaReward>();
    return unlock ? unlock->IsConsumed(player) : IsConsumedByLevel(level.level);
}

void TrophyRoadData::Describe(Record<TrophyRoadData>& record) {
    record.Member(1, "PlayerLevel", &TrophyRoadData::playerLevel);
    record.Member(2, "CurrentPlayerExperience", &TrophyRoadData::currentPlayerExperience);
    record.Member(3, "UnlockedModuleClasses", &TrophyRoadData::unlockedModuleClasses);
    record.Member(4, "MaxLevelConsumedRewards", &TrophyRoadData::maxLevelConsumedRewards);
}

} // namespace vettle
