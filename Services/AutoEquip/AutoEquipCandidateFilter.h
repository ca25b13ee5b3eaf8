#pragma once

#include "Services/AutoEquip/AutoEquipBuild.h"

namespace vettle {

struct AutoEquipCandidate {
    const AutoEquipModule* module;
    Fix64 score; // the robot's power with this module
};

// Returns the candidates that no other candidate beats in both power and energy, in their order. With `groupByElement`,
// only a module of the same element can beat another. If an element then has fewer than `elementQuota` modules, its
// strongest ones are added at the end.
std::vector<const AutoEquipModule*> KeepPowerEnergyFront(const std::vector<AutoEquipCandidate>& candidates,
                                                         bool groupByElement, int elementQuota);

} // namespace vettle
