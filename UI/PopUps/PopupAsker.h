#pragma once

#include "UI/Robots/RobotPortrait.h"

namespace vettle {

class PopupAskerHands : public View { // the robot's hands, in its colours
public:
    Watched<Color> body, trim;

    void Draw(Brush& brush) override;
};

// The player's current robot, looking over the upper edge of a pop-up. Hidden if the player has no robot.
class PopupAsker : public View {
private:
    void OnCreated() override;

    Part<View> _behind{this, "behind"}; // clips the robot at the edge
    Part<RobotPortrait> _robot{this, "robot", Required, "behind"};
    Part<PopupAskerHands> _hands{this, "hands"};
};

} // namespace vettle
