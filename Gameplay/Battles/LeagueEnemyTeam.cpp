#include "Gameplay/Battles/LeagueEnemyTeam.h"

#include "Platform/Values/Format.h"

namespace vettle {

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
