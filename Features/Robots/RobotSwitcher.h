#pragma once

#include "Services/Robots/RobotContainer.h"
#include "UI/Windows/WindowParameters.h"

namespace vettle {

// The order in which the player switches between robots in the robot window. It does not wrap around.
class RobotSwitcher {
public:
    using RobotPtr = std::shared_ptr<RobotContainer>;

    void Initialize(const Text& currentId, bool isSquad, RobotSortingMode sorting);

    bool CanMoveNext() const { return _index + 1 < std::ssize(_robots); }
    bool CanMovePrevious() const { return _index > 0; }
    // makes the next robot the current one and returns it, or null after the last one
    RobotPtr MoveNext() { return CanMoveNext() ? MoveTo(_index + 1) : nullptr; }
    RobotPtr MovePrevious() { return CanMovePrevious() ? MoveTo(_index - 1) : nullptr; }

private:
    RobotPtr MoveTo(std::ptrdiff_t index);

    RobotContainers _robots;
    std::ptrdiff_t _index = -1; // -1: the current robot is not in the list
};

} // namespace vettle
