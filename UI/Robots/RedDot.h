#pragma once

#include "Platform/Engine/UI/Image.h"

namespace vettle {

class RobotContainer;

// Seen while there is something to do. It asks again whenever robots, modules, artifacts or what they cost change.
class RedDot : public Image {
public:
    void ShowWhile(std::function<bool()> isNeeded);
    void ShowWhileCurrentRobot(bool (*isNeeded)(const RobotContainer& robot)); // never without one
    void Refresh();

private:
    void Follow();

    std::function<bool()> _isNeeded;
};

} // namespace vettle
