// What the checks of the configuration ask of rewards.
#pragma once

#include "SharedCode/Rewards/PlayerReward.h"

namespace vettle {

std::string NameOfKind(const PlayerReward& reward); // "CurrencyReward"
bool IsBlueprint(const PlayerReward& reward);       // of a certain module or of any
// Things of which a player can have any number: no unlocks, nothing that is paid for.
bool MayBeRandom(const PlayerReward& reward);
// Throws if it is a currency, blueprints or experience, and there is nothing of it.
void CheckAmount(const PlayerReward& reward, std::string_view table, int level);

} // namespace vettle
