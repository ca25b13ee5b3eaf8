#pragma once

#include "Gameplay/Battles/EnemyTeam.h"
#include "Services/Robots/RobotContainer.h"

namespace vettle {

class ModuleService;
struct PlayerModel;
class RobotService;

// Creates the robots that the player attacks in the league. Empty if there is no such battle.
RobotContainers CreateLeagueEnemies(const PlayerModel& player, const ModuleService& modules,
                                    const RobotService& robots);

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
