// The value of an ability in the current situation, against certain robots. The AI ranks its moves by it.
#pragma once

#include "SharedCode/Power/PowerFormulas.h"

namespace vettle {

class RobotContainer;
struct AbilityConfig;
struct AbilityLevelData;
struct CharacteristicsData;

// The current state of a robot in a battle.
struct RecalculatedPowerRobotData {
    RecalculatedPowerRobotData(const RobotContainer& robot, const CharacteristicsData& characteristics, float hp,
                               float maxHp);

    Fix64 defence, dodge, critAvoidance, critRate, critDamage, resistance, accuracy, attack, piercing, tenacity;
    int toxicImmunity, burningImmunity, dischargeImmunity;
    Fix64 hp, maxHp;
    PowerFormulas::ElementCounts elementCounts; // in the order of their first appearance
    Fix64 pump, nerf;
};

struct PowerCalculationTeamsDetails {
    Fix64 opponentsAverageCav; // average crit avoidance
    int aliveOpponentsCount = 0;
    Fix64 alliesSummedAttack;
};

// The first target is the main one; the others get the splash.
Fix64 GetRecalculatedModulePower(const RecalculatedPowerRobotData& robot,
                                 std::span<const RecalculatedPowerRobotData* const> targets,
                                 const AbilityConfig& ability, const AbilityLevelData& level,
                                 const PowerConstants& constants, const PowerCalculationTeamsDetails& teams);

} // namespace vettle
