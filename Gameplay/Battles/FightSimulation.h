// Fights without a view, a session or a clock: thousands in a few seconds, each repeatable by its seeds.
#pragma once

#include "Gameplay/Battles/Battle.h"

namespace vettle {

struct ModuleSaveData;

struct FightSeeds {
    std::int32_t battle = 0; // of hits, dodges, effects
    std::int32_t ai = 0;     // of the choices of both sides
};

struct SimulatedFight {
    BattleEndResult result{};
    int stars = 0;    // of a victory
    int moves = 0;    // skills that were used, by both sides
    int waves = 0;    // that were cleared
    float hpLeft = 0; // of the squad, as a share of what it had
    float enemyHpLeft = 0;
    bool IsWon() const { return result == BattleEndResult::Victory; }
};

// The AI plays both sides, as the mode has it. The robots are fresh before and after it.
SimulatedFight SimulateFight(const RobotContainers& squad, const LevelContainer& level, const SharedGameConfig& config,
                             FightSeeds seeds = {}, std::shared_ptr<BattlePresentation> presentation = {});
// Against robots made of modules, as in the league.
SimulatedFight SimulateFight(const RobotContainers& squad, const RobotContainers& opponents,
                             const SharedGameConfig& config, FightSeeds seeds = {},
                             std::shared_ptr<BattlePresentation> presentation = {});

// A robot that nobody owns. Levels and ranks count from 0. It must have a skeleton.
std::shared_ptr<RobotContainer> CreateRobot(const std::vector<ModuleTemplateId>& modules, int level, int rank,
                                            const SharedGameConfig& config);
std::shared_ptr<RobotContainer> CreateRobot(const std::vector<ModuleSaveData>& modules, const SharedGameConfig& config);

} // namespace vettle
