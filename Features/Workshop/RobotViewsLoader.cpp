#include "Features/Workshop/RobotViewsLoader.h"

#include "Platform/Values/Format.h"
#include "Services/GameServices.h"
#include "Services/Robots/SquadService.h"

namespace vettle {
namespace {

constexpr int kExpectedMinLoadersCount = 3;

// The robot itself, the one after it and the one before it, as far as they are different ones.
RobotContainers WithNeighbours(const std::shared_ptr<RobotContainer>& robot) {
    const RobotContainers squad = Services().squads.GetSquadRobotContainers();
    const int count = static_cast<int>(squad.size());
    const auto position = static_cast<int>(std::ranges::find(squad, robot) - squad.begin());
    RobotContainers expected{robot};
    if (count >= 2) expected.push_back(squad[(position + 1) % count]);
    if (count >= 3) expected.push_back(squad[(position + count - 1) % count]);
    return expected;
}

} // namespace

RobotViewsLoader::RobotViewsLoader(std::vector<RobotPortrait*> views) : _views(std::move(views)) {
    if (std::ssize(_views) < kExpectedMinLoadersCount)
        throw std::invalid_argument(
            Format("Expected at least {0} elements but was {1}", kExpectedMinLoadersCount, std::ssize(_views)));
}

RobotPortrait& RobotViewsLoader::SwitchToRobot(const std::shared_ptr<RobotContainer>& robot) {
    const RobotContainers expected = WithNeighbours(robot);
    for (const auto& each : expected) FindHandler(each->Id(), expected).UpdateSkins(*each);
    return *TryGetExistingActiveHandler(robot->Id());
}

RobotPortrait* RobotViewsLoader::TryGetExistingActiveHandler(const Text& robotId) const {
    const auto view = std::ranges::find(_views, robotId, &RobotPortrait::RobotId);
    return view == _views.end() ? nullptr : *view;
}

// Its own one, else one that shows nobody who is expected.
RobotPortrait& RobotViewsLoader::FindHandler(const Text& robotId, const RobotContainers& expected) const {
    if (RobotPortrait* const own = TryGetExistingActiveHandler(robotId)) return *own;
    const auto isFree = [&](const RobotPortrait* view) {
        return std::ranges::none_of(expected, [&](const auto& robot) { return robot->Id() == view->RobotId(); });
    };
    return **std::ranges::find_if(_views, isFree);
}

} // namespace vettle
