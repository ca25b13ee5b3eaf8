#include "Features/Robots/RobotBirthPopup.h"

#include "Platform/Engine/Scene/NodeMotions.h"
#include "Services/GameServices.h"
#include "Services/Sound/AudioService.h"
#include "SharedCode/Robots/RobotSaveData.h"

namespace vettle {

constexpr Duration kAssembling = Seconds(1.3), kGateRises = Seconds(0.35);
constexpr Color kByNight{0.56f, 0.58f, 0.71f, 1};

void RobotBirthPopup::DoInitialize() {
    const RobotContainer& robot = *payload.robot;
    _robot->UpdateSkins(robot);
    _robot->tint = kByNight;
    _robot->SetPose(RobotPose::Fall, 1);
    _nameText->text = robot.Data().name.String();
    for (Node* hidden : std::initializer_list<Node*>{&*_day, &*_dayStage, &*_greeting, &*_welcomeButton})
        hidden->group.alpha = 0;
    _welcomeButton->group.blocksTouches = false;
    CloseOn(*_welcomeButton);
}

Task<> RobotBirthPopup::DoShowFirstTimeAnimationAsync() {
    Sequence show;
    show.Pause(Seconds(0.4));
    show.Append(ChangeFrom(1.0f, 0.0f, kAssembling, [this](float left) {
                    _robot->SetPose(RobotPose::Fall, left);
                }).With(Ease::InOutSine));
    show.Call([this] { Rise(); });
    for (Node* seen : std::initializer_list<Node*>{&*_day, &*_dayStage, &*_greeting, &*_welcomeButton})
        show.Insert(Seconds(0.4) + kAssembling, FadeTo(*seen, 1, kGateRises));
    _show.Start(show, {.clock = Clock::Real, .boundTo = TargetOf(*this)});
    co_return;
}

void RobotBirthPopup::Rise() {
    Services().audio.PlaySound(GameSound::RobotCreated);
    _robot->tint = Color();
    _robot->SetIdleAnimation("Cheer");
    _sparks->Play();
    _welcomeButton->group.blocksTouches = true;
}

} // namespace vettle
