#pragma once

#include "Platform/Engine/UI/Label.h"
#include "Platform/Engine/UI/ParticleEffect.h"
#include "UI/PopUps/PopupViewBase.h"
#include "UI/Robots/RobotPortrait.h"

namespace vettle {

struct RobotBirthPayload {
    std::shared_ptr<RobotContainer> robot;
};

// Shows a new robot. It assembles itself by the light of a lamp, then a gate rises, and the robot says its name.
class RobotBirthPopup : public PopupViewBase<RobotBirthPayload> {
private:
    void DoInitialize() override;
    Task<> DoShowFirstTimeAnimationAsync() override;
    void CreateParts();
    void Land(std::size_t part);
    void FinishAssembly(); // when the gate has risen

    Part<View> _day{this, "day"};
    Part<RobotFigure> _friend{this, "friend"}; // a robot that watches
    Part<View> _lever{this, "lever"};          // before it is pulled
    Part<View> _dayStage{this, "dayStage"};
    Part<RobotPortrait> _robot{this, "robot"};
    Part<ParticleEffect> _sparks{this, "sparks"};
    Part<View> _greeting{this, "greeting"};
    Part<Label> _nameText{this, "nameText", Required, "greeting"};
    Part<Button> _welcomeButton{this, "welcomeButton"};
    std::vector<RobotPortrait*> _parts; // the parts that fly to the robot
    LatestTween _show;
};

} // namespace vettle
