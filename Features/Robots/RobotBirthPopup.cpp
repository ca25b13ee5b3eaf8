#include "Features/Robots/RobotBirthPopup.h"

#include "Platform/Engine/Scene/NodeMotions.h"
#include "Services/GameServices.h"
#include "Services/Sound/AudioService.h"
#include "SharedCode/Robots/RobotSaveData.h"

namespace vettle {

constexpr Duration kAssembling = Seconds(1.3), kGateRises = Seconds(0.35), kFlight = Seconds(0.4);

struct FlyingPart {
    RobotModule module;
    Vector3 from; // offset from its place on the robot
    float turn;
};
constexpr std::array kFlyingParts{
    FlyingPart{RobotModule::Torso, {-330, -100, 0}, 13}, FlyingPart{RobotModule::LeftHand, {-260, 190, 0}, 10},
    FlyingPart{RobotModule::RightHand, {300, -60, 0}, -14}, FlyingPart{RobotModule::Head, {310, 80, 0}, -14}};
constexpr Color kNightTint{0.56f, 0.58f, 0.71f, 1};

void RobotBirthPopup::DoInitialize() {
    const RobotContainer& robot = *payload.robot;
    _robot->UpdateSkins(robot);
    _robot->tint = _friend->tint = kNightTint;
    CreateParts();
    _nameText->text = robot.Data().name.String();
    for (Node* hidden : std::initializer_list<Node*>{&*_day, &*_dayStage, &*_greeting, &*_welcomeButton})
        hidden->group.alpha = 0;
    _welcomeButton->group.blocksTouches = false;
    CloseOn(*_welcomeButton);
}

// Each part is a copy of the robot with only that part visible, so it lands exactly in place.
void RobotBirthPopup::CreateParts() {
    for (const FlyingPart& flight : kFlyingParts) {
        auto& part = Build<RobotPortrait>(*_robot->Parent(), "part");
        part.SetSiblingIndex(_robot->SiblingIndex() + 1);
        part.SetSize(_robot->Size());
        part.UpdateSkins(*payload.robot);
        part.tint = kNightTint;
        part.hasShadow = part.breathes = false;
        for (const RobotModule other : ValuesOf<RobotModule>())
            if (other != flight.module) part.SetLook(other, {.opacity = 0});
        part.SetLocalPosition(_robot->LocalPosition() + flight.from);
        part.rotation = flight.turn;
        _robot->SetLook(flight.module, {.opacity = 0});
        _parts.push_back(&part);
    }
    _robot->breathes = false;
}

void RobotBirthPopup::Land(std::size_t part) {
    _robot->SetLook(kFlyingParts.at(part).module, {});
    _parts[part]->SetActive(false);
    Services().audio.PlaySound(GameSound::ModuleEquipped);
}

Task<> RobotBirthPopup::DoShowFirstTimeAnimationAsync() {
    Sequence show;
    show.Pause(Seconds(0.4) + kAssembling);
    show.Call([this] { FinishAssembly(); });
    const Vector3 place = _robot->LocalPosition();
    for (std::size_t i = 0; i < _parts.size(); ++i) {
        const auto fly = [this, i, place](float left) {
            const FlyingPart& flight = kFlyingParts.at(i);
            _parts[i]->SetLocalPosition(place + flight.from * left);
            _parts[i]->rotation = flight.turn * left;
            if (left == 0) Land(i);
        };
        show.Insert(Seconds(0.5 + 0.25 * static_cast<double>(i)),
                    ChangeFrom(1.0f, 0.0f, kFlight, fly).With(Ease::InQuad));
    }
    for (Node* seen : std::initializer_list<Node*>{&*_day, &*_dayStage, &*_greeting, &*_welcomeButton})
        show.Insert(Seconds(0.4) + kAssembling, FadeTo(*seen, 1, kGateRises));
    show.Insert(Seconds(0.4) + kAssembling, FadeTo(*_lever, 0, kGateRises));
    _show.Start(show, {.clock = Clock::Real, .boundTo = TargetOf(*this)});
    co_return;
}

void RobotBirthPopup::FinishAssembly() {
    Services().audio.PlaySound(GameSound::RobotCreated);
    _robot->tint = _friend->tint = Color();
    _robot->breathes = true;
    _robot->SetIdleAnimation("Cheer");
    _sparks->Play();
    _welcomeButton->group.blocksTouches = true;
}

} // namespace vettle
