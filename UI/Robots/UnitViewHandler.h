#pragma once

#include "Platform/Engine/Core/Tween.h"
#include "Platform/Engine/UI/RobotFigure.h"
#include "Platform/Values/Text.h"

namespace vettle {

class RobotContainer;

// A robot on a screen, in what it wears.
class UnitViewHandler : public RobotFigure {
public:
    const Text& RobotId() const { return _robotId; } // null until it shows one
    void UpdateSkins(const RobotContainer& robot);   // and shows that robot from now on

    // Each takes the place of the last one of its kind. Without length they are done at once.
    void FadeInRobot(Duration length);
    void FadeOutRobot(Duration length);
    void MoveRobotView(float x, Duration length); // to the right of the middle

private:
    Text _robotId;
    LatestTween _fading, _moving;
};

} // namespace vettle
