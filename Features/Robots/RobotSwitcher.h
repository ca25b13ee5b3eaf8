#pragma once

#include "Services/Robots/RobotContainer.h"
#include "UI/Windows/WindowParameters.h"

namespace vettle {

// The robots through which the player steps in the robot window. There is no way round from the last to the first.
class RobotSwitcher {
public:
    using RobotPtr = std::shared_ptr<RobotContainer>;

    void Initialize(const Text& currentId, bool isSquad, RobotSortingMode sorting);

    bool CanMoveNext() const { return _index + 1 < std::ssize(_robots); }
    bool CanMovePrevious() const { return _index > 0; }
    RobotPtr MoveNext() { return CanMoveNext() ? MoveTo(_index + 1) : nullptr; } // it is the current one now
    RobotPtr MovePrevious() { return CanMovePrevious() ? MoveTo(_index - 1) : nullptr; }

private:
    RobotPtr MoveTo(std::ptrdiff_t index);

    RobotContainers _robots;
    std::ptrdiff_t _index = -1; // of a robot that is not among them
};

} // namespace vettle
