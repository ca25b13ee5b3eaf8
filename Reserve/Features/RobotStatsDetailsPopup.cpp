#include "Reserve/Features/RobotStatsDetailsPopup.h"

#include "Services/GameServices.h"
#include "Services/Robots/RobotService.h"
#include "Services/Texts/Amounts.h"

namespace vettle {

void RobotStatsDetailsPopup::DoInitialize() {
    const RobotContainer& robot = *payload.robotContainer;
    _unitCharacteristics->Show(robot.GetCharacteristics());
    _powerText->text = FormattedAmount(robot.GetTotalPower());
    _energyText->text = std::to_string(robot.skeletonModule->GetTotalEnergy());
    const AbilityContainers abilities = Services().robots.GetRobotContainerAbilities(robot);
    for (std::size_t i = 0; i < abilities.size(); ++i) {
        auto& item = Build<UIAbilityItem>(*_abilitiesParent, std::to_string(i));
        item.Initialize(abilities[i]);
        item.showsTooltipOnTheLeft = i < abilities.size() / 2;
    }
    CloseOn(*_closeButton);
}

} // namespace vettle
