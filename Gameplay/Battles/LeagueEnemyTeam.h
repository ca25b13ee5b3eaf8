#pragma once

#include "Gameplay/Battles/EnemyTeam.h"
#include "Services/Robots/RobotContainer.h"

namespace vettle {

// An enemy side with another player's robots, which are made of modules.
class LeagueEnemyTeam : public EnemyTeam {
public:
    LeagueEnemyTeam(Battle& battle, RobotContainers robots) : EnemyTeam(battle), robots(std::move(robots)) {}

    RobotContainers robots;

    int GetTeamPower() const override;
    std::string GetRobotAnalyticsDescription(const Unit* unit) const override;

protected:
    void SpawnWaveRobots() override;
};

} // namespace vettle
