#pragma once

#include "Platform/Engine/Core/Tween.h"
#include "Platform/Engine/UI/Image.h"
#include "SharedCode/Config/GameEnums.h"
#include "UI/Robots/ItemMarks.h"
#include "UI/Robots/RobotPortrait.h"

namespace vettle {

// A robot's head in the bar of turns, with a rim in the colour of its side.
class UITurnsSequenceElement : public View {
public:
    void Initialize(const RobotContainer& robot, Team team);
    void Appear();                          // from nothing, while the others make room
    void Leave();                           // and is gone afterwards
    void Activate(bool isItsTurn);          // the largest tile of the bar
    void SetDisabledState(bool isDisabled); // it is stunned

private:
    void OnCreated() override;
    void ResizeTo(float share);
    void ShowHead();

    Part<View> _container{this, "container"};
    Part<Image> _currentQueueBg{this, "currentQueueBg", Required, "container"};
    Part<Image> _border{this, "border", Required, "container"};
    Part<Image> _bg{this, "bg", Required, "container"};
    Part<View> _window{this, "window", Required, "container"}; // cuts off all but the head
    Part<RobotPortrait> _robot{this, "robot", Required, "window"};
    Part<UIItemElementTypeSprite> _elementImage{this, "elementImage", Required, "container"};
    Setting<float> _hideY{this, "hideY", 135};
    Setting<Color> _playerGround{this, "playerGround"};
    Setting<Color> _enemyGround{this, "enemyGround"};

    Vector2 _initialSize;
    LatestTween _size, _place, _fade, _highlight;
};

} // namespace vettle
