// Estimates the result of a squad against an event's boss without a fight. The same squad always gets the same result.
#pragma once

#include "SharedCode/Battles/SquadSnapshot.h"

namespace vettle {

struct BossFightEventContent;

struct BossFightSkipResult {
    int reachedWave = 1;
    std::int64_t lastWaveDamage = 0;   // damage to the last boss
    std::int64_t baseBattleDamage = 0; // total damage, including the health of all earlier bosses

    bool IsValid() const { return reachedWave >= 1 && lastWaveDamage > 0; }
};

// Empty if there is nothing to calculate: no robots, no attack, or a boss that causes no damage. `squad` must include
// its bonus.
std::optional<BossFightSkipResult> EstimateBossFight(const SharedGameConfig& config, const BossFightEventContent& event,
                                                     const List<AbilityId>& bossAbilities, const Squad& squad);

} // namespace vettle
