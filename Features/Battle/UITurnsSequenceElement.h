#pragma once

#include "Platform/Engine/Core/Tween.h"
#include "Platform/Engine/UI/Image.h"
#include "SharedCode/Config/GameEnums.h"
#include "UI/Robots/ItemMarks.h"

namespace vettle {

class RobotContainer;

// A robot in the bar of turns: a tile in the colour of its element, with a rim in that of its side.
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

    Part<View> _container{this, "container"};
    Part<Image> _currentQueueBg{this, "currentQueueBg", Required, "container"};
    Part<Image> _border{this, "border", Required, "container"};
    Part<Image> _bg{this, "bg", Required, "container"};
    Part<Image> _icon{this, "icon", Required, "container"};
    Part<UIItemElementTypeSprite> _elementImage{this, "elementImage", Required, "container"};
    Setting<float> _hideY{this, "hideY", 135};
    Setting<Color> _disabledBGColor{this, "disabledBGColor", {0.23f, 0.27f, 0.38f, 1}};

    Vector2 _initialSize;
    Color _defaultBGColor;
    LatestTween _size, _place, _fade, _highlight;
};

} // namespace vettle
