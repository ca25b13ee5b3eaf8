#include "UI/Robots/RobotPortrait.h"

#include "Platform/Engine/Core/AnimationLibrary.h"
#include "Platform/Engine/Scene/NodeMotions.h"
#include "Platform/Engine/Scene/Stage.h"
#include "Services/GameServices.h"
#include "Services/Player/ITutorialService.h"
#include "Services/Robots/ModuleService.h"
#include "Services/Robots/RobotService.h"
#include "Services/StaticData/CommonStaticData.h"
#include "Services/StaticData/ModuleData.h"
#include "SharedCode/Config/SharedGameConfig.h"

namespace vettle {

std::string_view ColorOf(ElementType element) {
    switch (element) {
    case ElementType::Fire: return "fire";
    case ElementType::Water: return "water";
    case ElementType::Earth: return "earth";
    default: return "steel";
    }
}

static void Equip(RobotFigure& figure, ModuleType type, const Text& skin, ElementType element) {
    const Color accent = Stage::Current().look.GetColor(std::string(ColorOf(element)) + "Glow");
    StaticData().skins->Equip(figure, ToRobotModule(type), skin, accent);
}

void Dress(RobotFigure& figure, const RobotContainer& robot) {
    figure.SetElement(ColorOf(robot.GetElementType()));
    const SkeletonStaticData* const skeleton = robot.GetSkeletonStaticData();
    figure.SetBuild(skeleton ? skeleton->build.figure : nullptr);
    figure.SetFace(robot.IsEnemy() ? "" : robot.Id().View());
    if (robot.IsEnemy()) // its boxes have no element of their own
        for (std::size_t module = 0; module < kRobotModules; ++module)
            figure.SetDrawing(static_cast<RobotModule>(module), nullptr, {},
                              Stage::Current().look.GetColor("legendary"));
    for (const auto& module : robot.modules)
        Equip(figure, module->Type(), module->GetSkin(), module->SharedData().element);
}

void Dress(RobotFigure& figure, const ModuleContainer& module) {
    const ElementType element = module.SharedData().element;
    figure.SetElement(ColorOf(element));
    figure.SetFace("");
    if (module.Type() != ModuleType::Skeleton) {
        figure.SetBuild(FigureBuild::OfOne(ToRobotModule(module.Type())));
        return Equip(figure, module.Type(), module.GetSkin(), element);
    }
    const auto* const skeleton = dynamic_cast<const SkeletonStaticData*>(module.staticData);
    figure.SetBuild(skeleton ? skeleton->build.figure : nullptr);
    for (const auto& [type, skin] : Services().modules.GetSkeletonDefaultModulesSkins(module.SharedData()))
        Equip(figure, type, skin, ElementType::None);
}

void RobotPortrait::UpdateSkins(const RobotContainer& robot) {
    const bool appears = std::exchange(_robotId, robot.Id()).IsNull();
    Dress(*this, robot);
    if (appears && isOnStage) Services().tutorial.TriggerEvent(TutorialEvent::RobotAppeared);
}

void RobotPortrait::UpdateSkins(const ModuleContainer& module) {
    _robotId = {};
    Dress(*this, module);
}

void RobotPortrait::SetIdleAnimation(std::string_view animation) {
    _idling.Kill();
    SetPose(RobotPose::Stand);
    const auto animations = AnimationLibrary::Current().Skeleton("Robot");
    const auto found = std::ranges::find(*animations, animation, &Animation::name);
    if (found == animations->end()) return;
    const RobotPose pose = FromName<RobotPose>(found->pose).value_or(RobotPose::Stand);
    const auto show = [this, pose](float share) { SetPose(pose, share); };
    _idling.Start(ChangeFrom(0.0f, 1.0f, found->length, show).Of(TargetOf(*this)).With(Ease::Linear),
                  {.isEndless = true});
}

void RobotPortrait::FollowUpdates() {
    Listen(Services().robots.onRobotUpdated,
           [this](const std::shared_ptr<RobotContainer>& robot) { UpdateSkins(*robot); });
}

void RobotPortrait::HighlightModule(ModuleType type, float othersOpacity) {
    for (std::size_t module = 0; module < kRobotModules; ++module) {
        const auto each = static_cast<RobotModule>(module);
        SetLook(each, {.opacity = each == ToRobotModule(type) ? 1 : othersOpacity});
    }
}

void RobotPortrait::HighlightRobot() {
    const Color outline = StaticData().colors->outlineColor.ToColor();
    for (std::size_t module = 0; module < kRobotModules; ++module)
        SetLook(static_cast<RobotModule>(module), {.outline = outline});
}

void RobotPortrait::FadeInRobot(Duration length) {
    SetActive(true);
    _fading.Start(FadeTo(*this, 1, length));
}

void RobotPortrait::FadeOutRobot(Duration length) {
    _fading.Start(FadeTo(*this, 0, length), {.onCompleted = [this] { SetActive(false); }});
}

void RobotPortrait::MoveRobotView(float x, Duration length) {
    _moving.Start(MoveAxis(*this, anchoredPosition, &Vector3::x, x, length));
}

void RobotPortrait::PopIn(Duration length) {
    scale = Vector3(1.2f, 1.2f, 1);
    _scaling.Start(ScaleTo(*this, 1, length));
}

} // namespace vettle
