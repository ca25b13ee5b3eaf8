#include "Features/Robots/RobotSwitcher.h"

#include "Services/GameServices.h"
#include "Services/Robots/RobotService.h"
#include "Services/Robots/SquadService.h"
#include "UI/Windows/UIService.h"

namespace vettle {

void RobotSwitcher::Initialize(const Text& currentId, bool isSquad, RobotSortingMode sorting) {
    const SquadService& squads = Services().squads;
    if (!isSquad)
        _robots = Services().robots.GetRobotContainers();
    else if (Services().ui.IsOpenedWindow(UIId::SquadWindow)) // may lie above a selection of other robots
        _robots = squads.GetSquadRobotContainers();
    else
        _robots = squads.GetTeam();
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
