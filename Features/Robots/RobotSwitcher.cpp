#include "Features/Robots/RobotSwitcher.h"

#include "Services/GameServices.h"
#include "Services/Robots/RobotService.h"
#include "Services/Robots/SquadService.h"

namespace vettle {

void RobotSwitcher::Initialize(const Text& currentId, bool isSquad, RobotSortingMode sorting) {
    _robots = isSquad ? Services().squads.GetSquadRobotContainers() : Services().robots.GetRobotContainers();
    const auto power = [](const RobotPtr& robot) { return robot->GetTotalPower(); };
    if (sorting == RobotSortingMode::ByPowerDescending) std::ranges::stable_sort(_robots, std::greater(), power);
    if (sorting == RobotSortingMode::ByPowerAscending) std::ranges::stable_sort(_robots, std::less(), power);
    const auto current = std::ranges::find(_robots, currentId, &RobotContainer::Id);
    _index = current == _robots.end() ? -1 : current - _robots.begin();
}

RobotSwitcher::RobotPtr RobotSwitcher::MoveTo(std::ptrdiff_t index) {
    _index = index;
    const RobotPtr robot = _robots[static_cast<std::size_t>(index)];
    Services().robots.UpdateCurrentRobot(robot->Id());
    return robot;
}

} // namespace vettle
