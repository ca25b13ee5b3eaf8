#pragma once

#include "Services/Robots/RobotContainer.h"

namespace vettle {

// The energy that a robot would use and have if it replaced one module by another.
struct RobotEnergyPreview {
    int used = 0;
    int available = 0;

    bool Exceeds() const { return available < used; }

    // Both modules may be null. `installed` counts only if the robot wears it. A default module gives no energy.
    RobotEnergyPreview(const RobotContainer& robot, const ModuleContainer* installed, const ModuleContainer* preview)
        : used(robot.GetUsedEnergy()), available(robot.GetAvailableEnergy()) {
        const bool isWorn = installed && robot.GetInstalledModuleContainerByType(installed->Type()).get() == installed;
        if (isWorn && (!installed->IsDefault() || installed->GetTotalEnergy() < 0))
            Add(-installed->GetTotalEnergy(), installed->GetTotalEnergy() < 0);
        if (preview) Add(preview->GetTotalEnergy(), preview->GetTotalEnergy() < 0);
    }

private:
    void Add(int energy, bool isTaken) { isTaken ? used -= energy : available += energy; }
};

} // namespace vettle
