// Fights of a simulated player, blow by blow.
#pragma once

#include "Gameplay/Battles/FightSimulation.h"

namespace vettle {

struct BossFightEventModel;
struct PlayerFullSquadData;

// What tasks count in a fight.
struct CountingPresentation : BattlePresentation {
    Task<> ShowSkillAsync(SkillShow show) override;
    Task<> ShowDeathAsync(UnitPtr robot) override;
    void OnHpChanged(const UnitPtr& unit, HpChange kind, float change) override;

    int heals = 0, attacks = 0, kills = 0;
    float damage = 0;
};

// A turn of somebody who plays well: he heals who is under half, and strikes hardest at who is about to fall.
void PlayWell(Battle& battle);

struct EnemyRating {
    int wave = 0; // from 1
    std::string enemy;
    int level = 0;
    double power = 0; // as robots are rated
};
// Enemy by enemy, each at his own level unless another one is given.
std::vector<EnemyRating> RateEnemies(const LevelContainer& level, std::optional<int> enemyLevel = {});
double RatingOf(const LevelContainer& level); // all of them

RobotContainers AsSquad(RobotContainers robots); // as strong as they are together

// Somebody else's robots, as the league knows them.
RobotContainers CreateOpponents(const PlayerFullSquadData& squad, const SharedGameConfig& config);

struct BossFightOutcome {
    int wave = 1; // on which the squad has fallen
    std::int64_t waveDamage = 0;
};
BossFightOutcome FightBoss(FightSides sides, const BossFightEventModel& event, const SharedGameConfig& config,
                           FightSeeds seeds, std::shared_ptr<BattlePresentation> presentation);

} // namespace vettle
