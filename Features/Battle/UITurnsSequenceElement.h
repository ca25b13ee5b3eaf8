#pragma once

#include "Features/Battle/FighterTile.h"
#include "Platform/Engine/Core/Tween.h"

namespace vettle {

// A fighter in the turn order.
class UITurnsSequenceElement : public View {
public:
    void Initialize(const RobotContainer& robot, Team team) { _fighter->Show(robot, team); }
    void Appear();                 // grows from zero width, so that the others make room
    void Leave();                  // destroys the element after the animation
    void Activate(bool isItsTurn); // the active element is the largest
    void SetStunned(bool isStunned) { _fighter->SetDimmed(isStunned); }

private:
    void OnCreated() override;
    void ResizeTo(float share);

    Part<View> _container{this, "container"};
    Part<Image> _currentQueueBg{this, "currentQueueBg", Required, "container"};
    Part<FighterTile> _fighter{this, "fighter", Required, "container"};
    Setting<float> _hideY{this, "hideY", 135};

    Vector2 _initialSize;
    LatestTween _size, _place, _fade, _highlight;
};

} // namespace vettle
