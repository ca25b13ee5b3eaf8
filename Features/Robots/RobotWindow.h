#pragma once

#include "Features/Robots/ArtifactSection.h"
#include "Features/Robots/ModuleSection.h"
#include "Features/Robots/RobotSection.h"
#include "UI/Windows/WindowBase.h"

namespace vettle {

// The player views and changes a robot here. The robot stands in the middle, and the sections surround it.
class RobotWindow : public WindowBase {
private:
    void OnStateOpening() override;
    void OnStateClosing() override { _activeSection = nullptr; }
    void OnButtonClose() override;
    void OnResized() override;

    std::array<RobotWindowSection*, 3> Sections() const {
        return {&*_moduleSection, &*_robotSection, &*_artifactSection};
    }
    RobotWindowSection& FindSection(SectionType type) const;
    void SwitchTo(RobotWindowSection& section);
    void ShowRemainingRobot();

    RobotWindowSection* _activeSection = nullptr;
    Part<RobotPlatform> _platform{this, "platform"};
    Part<RobotPortrait> _robotView{this, "robotView"};
    Part<RobotHandler> _robotHandler{this, "robotHandler"};
    Part<ModuleSection> _moduleSection{this, "moduleSection"};
    Part<RobotSection> _robotSection{this, "robotSection"};
    Part<ArtifactSection> _artifactSection{this, "artifactSection"};
};

} // namespace vettle
