#pragma once

#include "Gameplay/Battles/EnemyTeam.h"
#include "Services/Robots/RobotContainer.h"

namespace vettle {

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
