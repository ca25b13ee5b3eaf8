#pragma once

#include "Platform/Engine/UI/Image.h"

namespace vettle {

class RobotContainer;

// Visible while the player has something to do. Checks this again when robots, modules, artifacts or their costs
// change.
class RedDot : public Image {
public:
    void ShowWhile(std::function<bool()> isNeeded);
    void ShowWhileCurrentRobot(bool (*isNeeded)(const RobotContainer& robot)); // hidden if there is no current robot
    void Refresh();

private:
    void ListenToChanges();

    std::function<bool()> _isNeeded;
};

} // namespace vettle
