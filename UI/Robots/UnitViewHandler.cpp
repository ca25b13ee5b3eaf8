#include "UI/Robots/UnitViewHandler.h"

#include "Platform/Engine/Scene/NodeMotions.h"
#include "Services/GameServices.h"
#include "Services/Player/ITutorialService.h"
#include "Services/Robots/RobotContainer.h"
#include "Services/StaticData/CommonStaticData.h"
#include "Services/StaticData/SkinData.h"
#include "SharedCode/Config/SharedGameConfig.h"

namespace vettle {

static const char* ColorOf(ElementType element) {
    switch (element) {
    case ElementType::Fire: return "fire";
    case ElementType::Water: return "water";
    case ElementType::Earth: return "earth";
    default: return "steel";
    }
}

void UnitViewHandler::UpdateSkins(const RobotContainer& robot) {
    const bool appears = std::exchange(_robotId, robot.Id()).IsNull();
    SetElement(ColorOf(robot.GetElementType()));
    constexpr int firstModule = static_cast<int>(ModuleType::Torso);
    for (const auto& module : robot.modules)
        StaticData().skins->Equip(*this, static_cast<RobotModule>(static_cast<int>(module->Type()) - firstModule),
                                  module->GetSkin());
    if (appears) Services().tutorial.TriggerEvent(TutorialEvent::RobotAppeared);
}

void UnitViewHandler::FadeInRobot(Duration length) {
    SetActive(true);
    _fading.Start(FadeTo(*this, 1, length));
}

void UnitViewHandler::FadeOutRobot(Duration length) {
    _fading.Start(FadeTo(*this, 0, length), {.onCompleted = [this] { SetActive(false); }});
}

void UnitViewHandler::MoveRobotView(float x, Duration length) {
    _moving.Start(MoveAxis(*this, anchoredPosition, &Vector3::x, x, length));
}

} // namespace vettle
