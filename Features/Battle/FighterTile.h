#pragma once

#include "Platform/Engine/UI/Image.h"
#include "SharedCode/Config/GameEnums.h"
#include "UI/Robots/ItemMarks.h"
#include "UI/Robots/RobotPortrait.h"

namespace vettle {

// A fighter's head and element, with a border in its team's colour.
class FighterTile : public View {
public:
    void Show(const RobotContainer& robot, Team team);
    void SetDimmed(bool isDimmed);

private:
    void ShowHead();

    Part<Image> _border{this, "border"};
    Part<Image> _bg{this, "bg"};
    Part<View> _window{this, "window"}; // shows only the head
    Part<RobotPortrait> _robot{this, "robot", Required, "window"};
    Part<UIItemElementTypeSprite> _elementImage{this, "elementImage"};
    Setting<Color> _playerGround{this, "playerGround"};
    Setting<Color> _enemyGround{this, "enemyGround"};
};

} // namespace vettle
