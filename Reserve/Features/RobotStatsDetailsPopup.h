#pragma once

#include "Features/Battle/UnitCharacteristics.h"
#include "SharedCode/Config/GameEnums.h"
#include "UI/PopUps/PopupViewBase.h"
#include "UI/Robots/AbilityItems.h"

namespace vettle {

// The robot whose details a screen should show, and where the robot stands.
struct RobotInformationWindowParameters {
    std::shared_ptr<RobotContainer> robotContainer;
    Team team{};
    Vector3 robotPosition;
};

struct RobotStatsDetailsPopupPayload {
    std::shared_ptr<RobotContainer> robotContainer;
};

// A robot in numbers: its characteristics, power, energy and abilities.
class RobotStatsDetailsPopup : public PopupViewBase<RobotStatsDetailsPopupPayload> {
private:
    void DoInitialize() override;

    Part<UIUnitCharacteristics> _unitCharacteristics{this, "unitCharacteristics"};
    Part<Label> _powerText{this, "powerText"};
    Part<Label> _energyText{this, "energyText"};
    Part<View> _abilitiesParent{this, "abilitiesParent"};
    Part<Button> _closeButton{this, "closeButton"};
};

} // namespace vettle
