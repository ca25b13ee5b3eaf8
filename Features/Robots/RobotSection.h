#pragma once

#include "Features/Robots/RobotTabs.h"
#include "Features/Robots/RobotWindowSection.h"

namespace vettle {

// Describes the robot on three tabs. The player can also disassemble it here.
class RobotSection : public RobotWindowSection {
private:
    void OnCreated() override;
    void OnInitialized(const RobotWindowParameter& parameter) override;
    void OnSelectionChanged(bool isActivated) override;
    void OnRobotChanged();
    static bool IsDisassemblePossible();
    Task<> DisassembleAsync();

    RobotTabSet _tabs;
    Part<GeneralInfoRobotTab> _generalInfoTab{this, "generalInfoTab", Required, "content"};
    Part<AbilitiesRobotTab> _abilitiesTab{this, "abilitiesTab", Required, "content"};
    Part<CharacteristicsRobotTab> _characteristicsTab{this, "characteristicsTab", Required, "content"};
    Part<Button> _disassembleButton{this, "disassembleButton", Required, "content"};
};

} // namespace vettle
