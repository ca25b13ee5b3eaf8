#pragma once

#include "Platform/Engine/UI/Image.h"
#include "UI/Windows/TransitionBackground.h"

namespace vettle {

// The doors of the tower's lift, with the number of the room.
class TowerTransitionBackgroundView : public TransitionBackgroundViewBase {
public:
    static constexpr Duration closingLength = Seconds(0.35); // after this time, the doors hide everything behind them

private:
    void SetRoomNumberText(int roomNumber) override { _roomNumberText->text = std::to_string(roomNumber); }
    void ApplyIconType(TransitionBackgroundIconType icon) override;
    Motion Appear(Duration length) override;
    Motion Disappear(Duration length) override;
    void MoveDoors(float closed); // 0: open, 1: closed

    Part<Image> _leftDoor{this, "leftDoor"};
    Part<Image> _rightDoor{this, "rightDoor"};
    Part<View> _plate{this, "plate"};
    Part<Image> _generalRoomIconRoot{this, "generalRoomIconRoot", Required, "plate"};
    Part<Image> _bossRoomIconRoot{this, "bossRoomIconRoot", Required, "plate"};
    float _closed = 0;
};

} // namespace vettle
