#include "Features/Robots/RobotWindow.h"

#include "Services/GameServices.h"
#include "Services/Robots/RobotService.h"
#include "UI/Controls/PressFeedback.h"
#include "UI/Windows/UIService.h"

namespace vettle {

static RobotWindowParameter ParameterOf(const RobotWindowParameter* given) {
    RobotWindowParameter parameter = given ? *given : RobotWindowParameter{.isSquadActive = true};
    const bool hasRobot = Services().robots.GetCurrentRobotContainer() != nullptr;
    if (!hasRobot) parameter.layerType = RobotWindowLayerType::CreateRobot;
    return parameter;
}

// If the squad is empty, there is no current robot. All sections need one, so this selects the first of all robots.
static void EnsureCurrentRobot() {
    RobotService& robots = Services().robots;
    const RobotContainers& all = robots.GetRobotContainers();
    if (!robots.GetCurrentRobotContainer() && !all.empty()) robots.UpdateCurrentRobot(all.front()->Id());
}

void RobotWindow::OnStateOpening() {
    EnsureCurrentRobot();
    const RobotWindowParameter parameter = ParameterOf(Parameter<RobotWindowParameter>());
    _robotView->isOnStage = true;
    _robotHandler->Initialize(*_robotView);
    for (RobotWindowSection* const section : Sections()) {
        section->Hide();
        section->Initialize({*_robotView, *_platform, *_robotHandler}, parameter);
        Listen(section->onTabPressed, [this, section] {
            if (section == _activeSection) return;
            Services().audio.PlaySound(GameSound::ClickTab);
            SwitchTo(*section);
        });
        Listen(section->onRedirectToSection, [this](SectionType type) { SwitchTo(FindSection(type)); });
        Listen(section->onReturnToSquad, [this] {
            Close();
            Services().ui.OpenWindow(UIId::SquadWindow);
        });
    }
    Listen(_robotHandler->onChangeRobot, [this] { // the next robot comes from the side
        if (_activeSection) _activeSection->PlaceRobot(Seconds(0.25));
    });
    Listen(Services().robots.onRobotRemoved, [this](const auto& robot) {
        if (_robotHandler->Shows(*robot)) ShowRemainingRobot();
    });
    // The first section may not show the robot, but the player can switch to the others.
    _robotHandler->Execute(Services().robots.GetCurrentRobotContainer(), parameter.isSquadActive, ModuleType::None,
                           parameter.robotSortingMode);
    const bool isForArtifacts = parameter.layerType == RobotWindowLayerType::Artifacts;
    SwitchTo(isForArtifacts ? static_cast<RobotWindowSection&>(*_artifactSection) : *_moduleSection);
}

RobotWindowSection& RobotWindow::FindSection(SectionType type) const {
    if (type == SectionType::RobotSection) return *_robotSection;
    if (type == SectionType::ArtifactsSection) return *_artifactSection;
    return *_moduleSection;
}

void RobotWindow::SwitchTo(RobotWindowSection& section) {
    if (&section == _activeSection) return;
    if (_activeSection) _activeSection->Select(false);
    _activeSection = &section;
    section.Select(true);
}

// Called when the robot is gone. The player may have disassembled it on another device.
void RobotWindow::ShowRemainingRobot() {
    EnsureCurrentRobot();
    const auto robot = Services().robots.GetCurrentRobotContainer();
    if (!robot) return Close();
    _robotHandler->ReplaceRobot(robot);
    if (RobotWindowSection* const section = std::exchange(_activeSection, nullptr)) {
        section->Select(false);
        SwitchTo(*section);
    }
}

void RobotWindow::OnButtonClose() {
    Services().vibration.PlayPreset(HapticPreset::SoftImpact);
    if (!_activeSection || !_activeSection->TryInterceptBackButtonClick()) WindowBase::OnButtonClose();
}

void RobotWindow::OnResized() {
    if (_activeSection) _activeSection->PlaceRobot({});
}

} // namespace vettle
