#pragma once

#include "UI/Robots/RobotPortrait.h"

namespace vettle {

class AskerHands : public View { // in the colours of who has them
public:
    Watched<Color> body, trim;

    void Draw(Brush& brush) override;
};

// Who asks looks over the upper edge of a pop-up: the robot that the player has on his stage. Nobody while there is
// none.
class PopupAsker : public View {
private:
    void OnCreated() override;

    Part<View> _behind{this, "behind"}; // the edge, which cuts him off
    Part<RobotPortrait> _robot{this, "robot", Required, "behind"};
    Part<AskerHands> _hands{this, "hands"};
};

} // namespace vettle
