// Fights without a view, a session or a clock: thousands in a few seconds, each repeatable by its seeds.
#pragma once

#include "Gameplay/Battles/Battle.h"
#include "Services/Events/EventService.h"

namespace vettle {

struct ModuleSaveData;

struct FightSeeds {
    std::int32_t battle = 0; // of hits, dodges, effects
    std::int32_t ai = 0;     // of the choices of both sides
};

struct SimulatedFight {
    BattleEndResult result = BattleEndResult::Retreat;
    int stars = 0;    // of a victory
    int moves = 0;    // skills that were used, by both sides
    int waves = 0;    // that were cleared
    float hpLeft = 0; // of the squad, as a share of what it had
    float enemyHpLeft = 0;
    bool IsWon() const { return result == BattleEndResult::Victory; }
};

using BattleMaking = std::shared_ptr<Battle>(const BattleSurroundings&, LevelContainer, const BattleStartParams&);

struct FightSides {
    RobotContainers squad;
    LevelContainer level;                     // its waves are fought,
    RobotContainers opponents = {};           // unless there are robots made of modules, as in the league
    std::function<void(Battle&)> player = {}; // makes each turn of the squad; without him the AI does
    std::function<BattleMaking> mode = {};    // with other rules than those of a plain fight
};

// A fight in which the AI plays what nobody else does. It is over at once if its presentation answers at once.
class FightSimulation {
public:
    FightSimulation(FightSides sides, const SharedGameConfig& config, FightSeeds seeds,
                    std::shared_ptr<BattlePresentation> presentation = std::make_shared<BattlePresentation>());
    ~FightSimulation(); // its robots are as fresh as before
    FightSimulation(const FightSimulation&) = delete;

    bool IsOver() const { return _isOver; }
    SimulatedFight Result() const;

    EventService events;
    std::shared_ptr<Battle> battle;

private:
    void End(BattleEndResult result, int stars);

    RobotContainers _squad;
    SimulatedFight _fight;
    bool _isOver = false;
};

inline SimulatedFight SimulateFight(RobotContainers squad, LevelContainer level, const SharedGameConfig& config,
                                    FightSeeds seeds = {}) {
    return FightSimulation({std::move(squad), std::move(level)}, config, seeds).Result();
}

// A robot that nobody owns. Levels and ranks count from 0. It must have a skeleton.
std::shared_ptr<RobotContainer> CreateRobot(const std::vector<ModuleTemplateId>& modules, int level, int rank,
                                            const SharedGameConfig& config);
std::shared_ptr<RobotContainer> CreateRobot(const std::vector<ModuleSaveData>& modules, const SharedGameConfig& config);

} // namespace vettle
