#include "UI/Robots/RobotPortrait.h"

#include "Platform/Engine/Core/AnimationLibrary.h"
#include "Platform/Engine/Scene/NodeMotions.h"
#include "Platform/Engine/Scene/Stage.h"
#include "Services/GameServices.h"
#include "Services/Player/ITutorialService.h"
#include "Services/Robots/ModuleService.h"
#include "Services/Robots/RobotService.h"
#include "Services/StaticData/BattleData.h"
#include "Services/StaticData/CommonStaticData.h"
#include "Services/StaticData/ModuleData.h"
#include "Services/StaticData/StaticDataFiles.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Modules/ModuleConfigs.h"

namespace vettle {

std::string_view ColorOf(ElementType element) {
    switch (element) {
    case ElementType::Fire: return "fire";
    case ElementType::Water: return "water";
    case ElementType::Earth: return "earth";
    default: return "steel";
    }
}

// not blue, which is the colour of water and of the player's robots
static std::string_view ColorOfEnemy(ElementType element) {
    return element == ElementType::None ? "scrap" : ColorOf(element);
}

static void Equip(RobotFigure& figure, ModuleType type, const Text& skin, ElementType element) {
    const Color accent = Stage::Current().look.GetColor(std::string(ColorOf(element)) + "Glow");
    StaticData().skins->Equip(figure, ToRobotModule(type), skin, accent);
}

void Dress(RobotFigure& figure, const RobotContainer& robot) {
    figure.SetElement(robot.IsEnemy() ? ColorOfEnemy(robot.GetElementType()) : ColorOf(robot.GetElementType()));
    const SkeletonStaticData* const skeleton = robot.GetSkeletonStaticData();
    figure.SetBuild(skeleton ? skeleton->build.figure : nullptr);
    figure.SetFace(robot.IsEnemy() ? "" : robot.Id().View());
    if (robot.IsEnemy()) // the boxes of enemies have no element
        for (const RobotModule module : ValuesOf<RobotModule>())
            figure.SetDrawing(module, nullptr, {}, Stage::Current().look.GetColor("legendary"));
    // each part keeps the colour of its own element
    const bool isMixed = !robot.IsEnemy() && robot.GetElementType() == ElementType::None;
    for (const auto& module : robot.modules) {
        const ElementType element = module->SharedData().element;
        Equip(figure, module->Type(), module->GetSkin(), element);
        if (isMixed) figure.SetElementOf(ToRobotModule(module->Type()), ColorOf(element));
    }
}

void Dress(RobotFigure& figure, const ModuleContainer& module) {
    const ElementType element = module.SharedData().element;
    figure.SetElement(ColorOf(element));
    figure.SetFace("");
    if (module.Type() != ModuleType::Skeleton) {
        figure.SetBuild(FigureBuild::ForModule(ToRobotModule(module.Type())));
        return Equip(figure, module.Type(), module.GetSkin(), element);
    }
    const auto* const skeleton = dynamic_cast<const SkeletonStaticData*>(module.staticData);
    figure.SetBuild(skeleton ? skeleton->build.figure : nullptr);
    for (const auto& [type, skin] : Services().modules.GetSkeletonDefaultModulesSkins(module.SharedData()))
        Equip(figure, type, skin, ElementType::None);
}

void DressAsEnemy(RobotFigure& figure, const UnitLevelData& enemy) {
    const Text& skeleton = enemy.unit->skeletonStaticData.Key();
    Stage::Current().dress(figure, {skeleton.String(), std::string(ColorOfEnemy(enemy.elementType))});
}

// The robot on the workshop's stage comes first.
static void DressAsOwnRobot(RobotFigure& figure, std::size_t number) {
    RobotContainers mine = Services().robots.GetRobotContainers();
    const auto current = std::ranges::find(mine, Services().robots.GetCurrentRobotContainer());
    if (current != mine.end()) std::rotate(mine.begin(), current, current + 1);
    figure.SetActive(number < mine.size());
    if (number < mine.size()) Dress(figure, *mine[number]);
}

void AddCostumes(Stage& stage, const std::shared_ptr<StaticDataFiles>& files) {
    stage.dress = [files, &look = stage.look](RobotFigure& figure, const std::vector<std::string>& costume) {
        if (costume.at(0) == "mine")
            return DressAsOwnRobot(figure, costume.size() > 1 ? std::stoul(costume[1]) - 1 : 0);
        figure.SetElement(costume.at(1));
        const Color accent = look.GetColor(costume[1] + "Glow");
        const auto* const skeleton = files->Find<SkeletonStaticData>(Text(costume[0]));
        if (!skeleton) throw std::invalid_argument("there is no skeleton " + costume[0]);
        figure.SetBuild(skeleton->build.figure);
        const bool isEnemy = costume.size() < 3; // enemies have their own boxes without an element
        for (const RobotModule module : ValuesOf<RobotModule>()) {
            if (module == RobotModule::Skeleton) continue;
            if (isEnemy)
                figure.SetDrawing(module, nullptr, {}, look.GetColor("legendary"));
            else
                files->Get<SkinsData>().Equip(figure, module, Text(costume[2]), accent);
        }
    };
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

void RobotPortrait::ShowFirstOf(const RobotContainers& squad) {
    SetActive(!squad.empty());
    if (!squad.empty()) UpdateSkins(*squad.front());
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

constexpr Color kChosen{1, 0.945f, 0.77f, 1}; // the same as the frames of selected items

void RobotPortrait::HighlightModule(ModuleType type, float othersOpacity) {
    for (const RobotModule module : ValuesOf<RobotModule>()) SetLook(module, {.opacity = othersOpacity});
    SetLook(ToRobotModule(type), {.outline = kChosen});
}

void RobotPortrait::HighlightRobot() {
    const Color outline = StaticData().colors->outlineColor.ToColor();
    for (const RobotModule module : ValuesOf<RobotModule>()) SetLook(module, {.outline = outline});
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
