// Fights of simulated players, calculated turn by turn.
#pragma once

#include "Gameplay/Battles/FightSimulation.h"

namespace vettle {

struct BossFightEventModel;
struct PlayerFullSquadData;

// Counts the events of a fight that matter for tasks.
struct CountingPresentation : BattlePresentation {
    Task<> ShowSkillAsync(SkillPresentation show) override;
    Task<> ShowDeathAsync(UnitPtr robot) override;
    void OnHpChanged(const UnitPtr& unit, HpChange kind, float change) override;

    int heals = 0, attacks = 0, kills = 0;
    float damage = 0;
};

// Plays a turn as a skilled player does: heals a robot that has less than half of its health, otherwise uses the
// strongest attack on the weakest enemy.
void PlayWell(Battle& battle);

struct EnemyRating {
    int wave = 0; // starts at 1
    std::string enemy;
    int level = 0;
    double power = 0; // on the same scale as the power of robots
};
// Each enemy has its own level unless `enemyLevel` is given.
std::vector<EnemyRating> RateEnemies(const LevelContainer& level, std::optional<int> enemyLevel = {});
double RatingOf(const LevelContainer& level); // the sum of all enemies

RobotContainers AsSquad(RobotContainers robots); // with the bonus that robots have in a squad

// Creates another player's robots from the league's data.
RobotContainers CreateOpponents(const PlayerFullSquadData& squad, const SharedGameConfig& config);

struct BossFightOutcome {
    int wave = 1; // in which the squad was defeated
    std::int64_t waveDamage = 0;
};
BossFightOutcome FightBoss(FightSides sides, const BossFightEventModel& event, const SharedGameConfig& config,
                           FightSeeds seeds, std::shared_ptr<BattlePresentation> presentation);

} // namespace vettle
