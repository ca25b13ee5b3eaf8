// Fights without a view, a session or a clock. Thousands take a few seconds, and equal seeds give equal fights.
#pragma once

#include "Gameplay/Battles/Battle.h"
#include "Services/Events/EventService.h"

namespace vettle {

struct ModuleSaveData;

struct FightSeeds {
    std::int32_t battle = 0; // for hits, dodges and effects
    std::int32_t ai = 0;     // for the choices of both sides
};

struct SimulatedFight {
    BattleEndResult result = BattleEndResult::Retreat;
    int stars = 0;    // 0 unless the squad has won
    int moves = 0;    // skills used by both sides
    int waves = 0;    // number of cleared waves
    float hpLeft = 0; // share of the squad's initial hit points
    float enemyHpLeft = 0;
    bool IsWon() const { return result == BattleEndResult::Victory; }
};

using BattleFactory = std::shared_ptr<Battle>(const BattleSurroundings&, LevelContainer, const BattleStartParams&);

struct FightSides {
    RobotContainers squad;
    LevelContainer level;                     // has the enemies, unless there are `opponents`
    RobotContainers opponents = {};           // robots made of modules, as in the league
    std::function<void(Battle&)> player = {}; // makes the squad's turns; empty: the AI makes them
    std::function<BattleFactory> mode = {};   // creates the battle of another mode; empty: a plain fight
};

// Runs a fight. The AI makes all turns for which there is no player. If the presentation answers at once, the fight is
// over when the constructor returns.
class FightSimulation {
public:
    FightSimulation(FightSides sides, const SharedGameConfig& config, FightSeeds seeds,
                    std::shared_ptr<BattlePresentation> presentation = std::make_shared<BattlePresentation>());
    ~FightSimulation(); // restores the robots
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

// Creates a robot that belongs to no player. Levels and ranks start at 0. One of the modules must be a skeleton.
std::shared_ptr<RobotContainer> CreateRobot(const std::vector<ModuleTemplateId>& modules, int level, int rank,
                                            const SharedGameConfig& config);
std::shared_ptr<RobotContainer> CreateRobot(const std::vector<ModuleSaveData>& modules, const SharedGameConfig& config);

} // namespace vettle
