// Calculates the power of robots: the number that the game shows on each robot. It also decides skipped battles and the
// choice of a division in the league.
#pragma once

#include "SharedCode/Power/RobotPowerData.h"

namespace vettle {

class SharedGameConfig;

// The enemy against which the power of a robot is calculated.
struct RobotPowerCharacteristics {
    Fix64 defence, dodge, critAvoidance, critRate, critDamage;
    Fix64 toxicImmunity, burningImmunity, dischargeImmunity;
    Fix64 resistance, accuracy, hp, attack, piercing, tenacity;

    static RobotPowerCharacteristics Average(const PowerConstants& constants);
};

Fix64 GetTotalRobotPower(const RobotPowerData& robot, const PowerConstants& constants);

// The four parts of the total power.
Fix64 GetCalculatedDamagePower(const RobotPowerData&, const PowerConstants&, const RobotPowerCharacteristics& target);
Fix64 GetCalculatedSupportingPower(const RobotPowerData&, const PowerConstants&,
                                   const RobotPowerCharacteristics& target);
Fix64 GetCalculatedControlPower(const RobotPowerData&, const PowerConstants&, const RobotPowerCharacteristics& target);
Fix64 GetCalculatedSurvivabilityPower(const RobotPowerData&, const PowerConstants&,
                                      const RobotPowerCharacteristics& target);

// The bonus of a squad for the elements of all its modules. Each of its robots gets the whole bonus.
Fix64 GetSquadBonus(std::span<const ElementType> elementsOfModules, const PowerConstants& constants);

Fix64 GetNpcPower(const CharacteristicsData& characteristics, std::span<const AbilityId> abilities, ElementType element,
                  const SharedGameConfig& config);
Fix64 GetNpcPower(const NPCTemplateId& npc, int level, std::span<const AbilityId> abilities, ElementType element,
                  const SharedGameConfig& config);

// The power that one module adds to a robot: `General` is all of it, `Base` is what the module adds to an empty robot,
// and `Synergy` is the difference.
namespace ModuleTotalPower {
Fix64 General(const RobotPowerData& robot, const ModulePowerData& module, const SharedGameConfig& config);
Fix64 Base(const ModulePowerData& module, const SharedGameConfig& config);
Fix64 Synergy(const RobotPowerData& robot, const ModulePowerData& module, const SharedGameConfig& config);
} // namespace ModuleTotalPower

} // namespace vettle
