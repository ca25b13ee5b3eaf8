// What a squad would reach against the boss of an event, without a fight and without chance.
#pragma once

#include "SharedCode/Battles/SquadSnapshot.h"

namespace vettle {

struct BossFightEventContent;

struct BossFightSkipResult {
    int reachedWave = 1;
    std::int64_t lastWaveDamage = 0;   // dealt there
    std::int64_t baseBattleDamage = 0; // with the health of all waves before it

    bool IsValid() const { return reachedWave >= 1 && lastWaveDamage > 0; }
};

// None if there is nothing to compare: no robots, no attack, or a boss that does no harm. The squad has its bonus.
std::optional<BossFightSkipResult> EstimateBossFight(const SharedGameConfig& config, const BossFightEventContent& event,
                                                     const List<AbilityId>& bossAbilities, const Squad& squad);

} // namespace vettle
