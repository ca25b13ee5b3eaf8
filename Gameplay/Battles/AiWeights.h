// Calculates how good the possible moves of a robot are.
#pragma once

#include "Gameplay/Battles/BattleAi.h"
#include "Gameplay/Battles/RecalculatedPower.h"
#include "SharedCode/Robots/CharacteristicsData.h"

namespace vettle {

struct AiRobot {
    UnitPtr unit;
    float hp, maxHp;
    ElementType element;
    CharacteristicsData characteristics;
    RecalculatedPowerRobotData power;
};

// The situation in which a robot chooses its move.
struct AiDecision {
    AiDecision(const UnitPtr& robot, BattleTeam& team);

    BattleTeam& team;
    std::vector<AiRobot> ownTeam, opponents;
    const AiRobot* robot = nullptr; // in `ownTeam`

    const AiRobot& Find(const UnitPtr& unit) const;
};

// Weighs all moves of one type of skill. The strongest move gets the first of the configured weights, the next one the
// second, and so on. Then each step changes the weights.
void WeighMoves(std::span<MovePrediction> moves, SkillType type, const AiDecision& decision, const AiConfig& config);

} // namespace vettle
