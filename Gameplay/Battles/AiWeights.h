// How the AI weighs its moves.
#pragma once

#include "Gameplay/Battles/BattleAi.h"
#include "Gameplay/Battles/RecalculatedPower.h"
#include "SharedCode/Modules/CharacteristicsData.h"

namespace vettle {

struct AiRobot {
    UnitPtr unit;
    float hp, maxHp;
    ElementType element;
    CharacteristicsData characteristics;
    RecalculatedPowerRobotData power;
};

// What a robot knows when it decides.
struct AiDecision {
    AiDecision(const UnitPtr& robot, BattleTeam& team);

    BattleTeam& team;
    std::vector<AiRobot> ownTeam, opponents;
    const AiRobot* robot = nullptr; // in its own team

    const AiRobot& Find(const UnitPtr& unit) const;
};

// All moves of one type of skill: the strongest first with the first of the configured weights, and then step by step.
void WeighMoves(std::span<MovePrediction> moves, SkillType type, const AiDecision& decision, const AiConfig& config);

} // namespace vettle
