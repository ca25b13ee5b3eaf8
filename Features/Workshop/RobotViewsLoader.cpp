#include "Features/Workshop/RobotViewsLoader.h"

#include "Platform/Values/Format.h"

namespace vettle {

constexpr int kExpectedMinLoadersCount = 3;

RobotViewsLoader::RobotViewsLoader(std::vector<RobotPortrait*> views) : _views(std::move(views)) {
    if (std::ssize(_views) < kExpectedMinLoadersCount)
        throw std::invalid_argument(
            Format("Expected at least {0} elements but was {1}", kExpectedMinLoadersCount, std::ssize(_views)));
}

void RobotViewsLoader::Assign(const RobotContainers& robots) {
    const auto isFree = [&](const RobotPortrait* view) {
        return std::ranges::none_of(robots, [&](const auto& robot) { return robot->Id() == view->RobotId(); });
    };
    for (const auto& robot : robots)
        if (!TryGetExistingActiveHandler(robot->Id())) (*std::ranges::find_if(_views, isFree))->UpdateSkins(*robot);
}

RobotPortrait* RobotViewsLoader::TryGetExistingActiveHandler(const Text& robotId) const {
    const auto view = std::ranges::find(_views, robotId, &RobotPortrait::RobotId);
    return view == _views.end() ? nullptr : *view;
}

} // namespace vettle
