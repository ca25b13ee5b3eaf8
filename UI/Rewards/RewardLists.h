// Functions that prepare lists of rewards for screens.
#pragma once

#include "Platform/Values/List.h"
#include "Platform/Values/Owned.h"
#include "SharedCode/Config/GameEnums.h"
#include "SharedCode/Config/Ids.h"
#include "SharedCode/Rewards/PlayerReward.h"

namespace vettle {

// Replaces rewards that stand for others by those that the player gets.
List<Poly<PlayerReward>> GetResolvedRewardsToView(const List<Poly<PlayerRewardRoot>>& rewards,
                                                  const PlayerModel& player);
List<Poly<PlayerReward>> GetResolvedRewardsToView(const List<Poly<PlayerReward>>& rewards, const PlayerModel& player);

// Replaces the first blueprint of each new module by the module. Call this before the rewards are granted.
List<Poly<PlayerReward>> ReplaceNewBlueprints(const List<Poly<PlayerReward>>& rewards);

// Sorts by kind, then by rarity, then by amount, the highest first.
List<Poly<PlayerReward>> GetRarestFirst(const List<Poly<PlayerReward>>& rewards);
// The same for the reward windows. Leaves out unlocks, and new modules, which have their own windows.
List<Poly<PlayerReward>> GetSortedByRarity(const List<Poly<PlayerReward>>& rewards);
// Removes rewards that the player can no longer get, because their event or the game no longer has them. For news that
// are shown late.
List<Poly<PlayerReward>> WithoutExpiredRewards(List<Poly<PlayerReward>> rewards);
bool HasRewardScreen(const List<Poly<PlayerReward>>& rewards);  // false: the reward windows would be empty
std::string JoinNames(const List<Poly<PlayerReward>>& rewards); // such as "3,000 Vettle, Print key"
Rarity GetRarity(const PlayerReward& reward);

int GetExperienceRewardsAmount(const List<Poly<PlayerReward>>& rewards);
bool IsNewModule(const ModuleTemplateId& templateId); // the player does not own this module
void PlayTargetRaritySound(Rarity rarity);

} // namespace vettle
