// Functions with which the checks of the configuration examine rewards.
#pragma once

#include "SharedCode/Rewards/PlayerReward.h"

namespace vettle {

class SharedGameConfig;

std::string GetKindName(const PlayerReward& reward); // such as "CurrencyReward"
bool IsBlueprint(const PlayerReward& reward);        // of one module, or random
// True for rewards that a random draw may grant, because a player can have any number of them. Unlocks and paid
// features are not among them.
bool CanBeRandom(const PlayerReward& reward);
int AmountOf(const PlayerReward& reward); // the amount of a currency, of blueprints or of experience; 1 for all others
// Throws if `AmountOf` is below 1.
void CheckAmount(const PlayerReward& reward, std::string_view table, int level);
// Names the row that the reward refers to and the configuration does not have, such as "module no_such_module". Empty
// if nothing is missing.
std::string FindMissingRow(const SharedGameConfig& config, const PlayerReward& reward);
// Check this before the player pays for the rewards.
bool CanBeGranted(const List<Poly<PlayerReward>>& rewards, const PlayerModel& player);

} // namespace vettle
