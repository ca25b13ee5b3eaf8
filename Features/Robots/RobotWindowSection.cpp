#include "Features/Robots/RobotWindowSection.h"

#include "Platform/Engine/Scene/NodeMotions.h"
#include "Services/GameServices.h"
#include "Services/Player/ITutorialService.h"
#include "Services/Robots/RobotService.h"
#include "Services/StaticData/ModuleData.h"

namespace vettle {

static const Duration kFadeInTime = Seconds(0.25);
// value of `cameraZoomSelectModule` for the normal size; a smaller value enlarges the module
constexpr float kDefaultZoom = 9;

void RobotStage::MoveRobot(const Node& place, ModuleType closeTo, Duration length) const {
    const Transform toParent = robot.Parent()->ToWorld().Inverse() * place.ToWorld();
    Vector2 middle = toParent(place.Rectangle().Centre());
    float size = place.Size().y / RobotFigure::fieldSize.y;
    const auto current = Services().robots.GetCurrentRobotContainer();
    const auto module = current ? current->GetInstalledModuleContainerByType(closeTo) : nullptr;
    if (module && module->staticData && closeTo != ModuleType::Skeleton) {
        // The square root reduces the zoom, so that the rest of the robot stays visible.
        size *= std::sqrt(kDefaultZoom / static_cast<float>(std::max(module->staticData->cameraZoomSelectModule, 1)));
        const Vector2 offset = module->staticData->cameraOffsetSelectModule;
        middle = middle - (robot.BoundsOf(ToRobotModule(closeTo)).Centre() + offset) * size;
    }
    Play(MoveLocalTo(robot, middle, length));
    Play(ScaleTo(robot, size, length));
    const float feet = RobotFigure::fieldSize.y / 2 + platform.Size().y / 2 - 45;
    Play(MoveLocalTo(platform, middle - Vector2(0, feet * size), length));
    Play(ScaleTo(platform, size, length));
}

void RobotWindowSection::OnCreated() {
    _tabButton->OnClick([this] { OnTabPressed(); });
}

void RobotWindowSection::Initialize(const RobotStage& stage, const RobotWindowParameter& parameter) {
    _stage.emplace(stage);
    OnInitialized(parameter);
}

void RobotWindowSection::Hide() {
    _tabButton->SetSubViewsState(false);
    _content->SetActive(false);
}

void RobotWindowSection::Select(bool isActivated) {
    _isSelected = isActivated;
    _tabButton->SetSubViewsState(isActivated);
    _content->group.blocksTouches = isActivated; // a tap must not open a list while the content disappears
    OnSelectionChanged(isActivated);
    if (isActivated) {
        _content->SetActive(true);
        PlaceRobot(kFadeInTime);
        _content->group.alpha = 0;
        _fading.Start(FadeTo(*_content, 1, kFadeInTime),
                      {.onCompleted = [] { Services().tutorial.TriggerEvent(TutorialEvent::RobotSectionSwitched); }});
    } else {
        _fading.Start(FadeTo(*_content, 0, Seconds(0.15)), {.onCompleted = [this] { _content->SetActive(false); }});
    }
}

void RobotWindowSection::PlaceRobot(Duration length) const {
    Stage().MoveRobot(RobotPlace(), GetZoomedModule(), length);
}

} // namespace vettle
