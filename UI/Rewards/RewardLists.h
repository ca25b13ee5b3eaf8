// What screens make of lists of rewards before they show them.
#pragma once

#include "Platform/Values/List.h"
#include "Platform/Values/Owned.h"
#include "SharedCode/Config/GameEnums.h"
#include "SharedCode/Config/Ids.h"
#include "SharedCode/Rewards/PlayerReward.h"

namespace vettle {

// What the player is shown in place of rewards that stand for others.
List<Poly<PlayerReward>> GetResolvedRewardsToView(const List<Poly<PlayerRewardRoot>>& rewards, PlayerModel& player);
List<Poly<PlayerReward>> GetResolvedRewardsToView(const List<Poly<PlayerReward>>& rewards, PlayerModel& player);

// A module that the player hasn't got stands for its first blueprint. Asked before they are granted.
List<Poly<PlayerReward>> WithNewModules(const List<Poly<PlayerReward>>& rewards);

// Kind by kind, the rarest first, then the largest.
List<Poly<PlayerReward>> GetRarestFirst(const List<Poly<PlayerReward>>& rewards);
// The same for the reward windows. They show neither new modules, which have windows of their own, nor unlocks.
List<Poly<PlayerReward>> GetSortedByRarity(const List<Poly<PlayerReward>>& rewards);
// News may come late: what has gone with its event since, or left the game, is no longer the player's.
List<Poly<PlayerReward>> WithoutWhatHasGone(List<Poly<PlayerReward>> rewards);
bool HasRewardScreen(const List<Poly<PlayerReward>>& rewards); // else there is nothing to be seen in its windows
std::string NameAll(const List<Poly<PlayerReward>>& rewards);  // "3,000 Vettle, Print key"
Rarity GetRarity(const PlayerReward& reward);

int GetExperienceRewardsAmount(const List<Poly<PlayerReward>>& rewards);
bool IsNewModule(const ModuleTemplateId& templateId); // the player has none of it
void PlayTargetRaritySound(Rarity rarity);

} // namespace vettle
