#pragma once

#include "Services/AutoEquip/AutoEquipBuild.h"

namespace vettle {

struct AutoEquipCandidate {
    const AutoEquipModule* module;
    Fix64 score; // the power of a robot that wears it
};

// Those that no other candidate beats in both power and energy, in their order. If they are grouped, only a module of
// the same element beats another. Behind them follow the strongest of the elements that fall short of the quota.
std::vector<const AutoEquipModule*> KeepPowerEnergyFront(const std::vector<AutoEquipCandidate>& candidates,
                                                         bool groupByElement, int elementQuota);

} // namespace vettle
