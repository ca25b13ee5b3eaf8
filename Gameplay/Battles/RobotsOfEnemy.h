#pragma once

#include "Gameplay/Battles/EnemyTeam.h"
#include "Services/Robots/RobotContainer.h"

namespace vettle {

class ModuleService;
struct PlayerModel;
class RobotService;

// Those whom the player attacks in the league. None without such a battle.
RobotContainers CreateRobotsOfEnemy(PlayerModel& player, const ModuleService& modules, const RobotService& robots);

// Another player's robots, made of modules as one's own.
class RobotsOfEnemy : public EnemyTeam {
public:
    RobotsOfEnemy(Battle& battle, RobotContainers robots) : EnemyTeam(battle), robots(std::move(robots)) {}

    RobotContainers robots;

    int GetTeamPower() const override;
    std::string GetRobotAnalyticsDescription(const Unit* unit) const override;

protected:
    void SpawnWaveRobots() override;
};

} // namespace vettle
