#include "Gameplay/Battles/LeagueEnemyTeam.h"

#include "Gameplay/Battles/Battle.h"
#include "Platform/Values/Format.h"
#include "Services/Robots/RobotAssembly.h"
#include "Services/Robots/RobotService.h"
#include "SharedCode/League/FullSquadData.h"
#include "SharedCode/League/TournamentDivisionClientState.h"
#include "SharedCode/Player/PlayerModel.h"

namespace vettle {

RobotContainers CreateLeagueEnemies(const PlayerModel& player, const ModuleService& modules,
                                    const RobotService& robots) {
    const TournamentDivisionClientState* const league = player.TournamentState();
    if (!league || !league->activeBattle || !league->activeBattle->enemyFullSquadData) return {};
    RobotContainers created;
    for (const auto& data : league->activeBattle->enemyFullSquadData->robots) {
        const auto robot = CreateRobotContainer(*data, modules, player.Config());
        if (!robot) continue;
        robot->UpdateSkills(robots.GetRobotContainerAbilities(*robot));
        created.push_back(robot);
    }
    return created;
}

void LeagueEnemyTeam::SpawnWaveRobots() {
    layout = std::ssize(robots) < MaxUnits ? EnemyLayout::Big : EnemyLayout::Default;
    for (int i = 0; i < std::ssize(robots); ++i) {
        const auto& robot = robots[static_cast<std::size_t>(i)];
        Spawn({.id = robot->Id(), .team = Team::Enemy, .container = robot, .positionIndex = i});
    }
}

int LeagueEnemyTeam::GetTeamPower() const { return ApplyElementBonusAndGetPower(robots); }

std::string LeagueEnemyTeam::GetRobotAnalyticsDescription(const Unit* unit) const {
    return unit ? Format("AI_{0}", unit->initialPositionIndex + 1) : "";
}

} // namespace vettle
