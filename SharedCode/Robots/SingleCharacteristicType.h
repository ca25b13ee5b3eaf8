#pragma once

#include "Platform/Values/Enum.h"

namespace vettle {

VETTLE_ENUM(SingleCharacteristicType, Attack = 0, Health, Defense, Initiative, Piercing, CritRate, CritAvoidance,
            CritDamage, Dodge, Accuracy, Resistance, Tenacity, ToxicImmunity, DischargeImmunity, BurningImmunity);

} // namespace vettle
