// What the checks of the configuration ask of rewards.
#pragma once

#include "SharedCode/Rewards/PlayerReward.h"

namespace vettle {

class SharedGameConfig;

std::string NameOfKind(const PlayerReward& reward); // "CurrencyReward"
bool IsBlueprint(const PlayerReward& reward);       // of a certain module or of any
// Things of which a player can have any number: no unlocks, nothing that is paid for.
bool MayBeRandom(const PlayerReward& reward);
int AmountOf(const PlayerReward& reward); // of a currency, blueprints or experience; 1 of anything else
// Throws if it is a currency, blueprints or experience, and there is nothing of it.
void CheckAmount(const PlayerReward& reward, std::string_view table, int level);
// What it names that the configuration does not have: "module no_such_module". Empty if it can be granted.
std::string MissingIn(const SharedGameConfig& config, const PlayerReward& reward);
// Whether a price may be taken for them.
bool CanBeGranted(const List<Poly<PlayerReward>>& rewards, const PlayerModel& player);

} // namespace vettle
