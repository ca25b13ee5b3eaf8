// Rates robots against an average enemy: the number that the game shows on every robot, compares in skips and matches
// in the league.
#pragma once

#include "SharedCode/Power/RobotPowerData.h"

namespace vettle {

class SharedGameConfig;

// What the robot is rated against.
struct RobotPowerCharacteristics {
    Fix64 defence, dodge, critAvoidance, critRate, critDamage;
    Fix64 toxicImmunity, burningImmunity, dischargeImmunity;
    Fix64 resistance, accuracy, hp, attack, piercing, tenacity;

    static RobotPowerCharacteristics Average(const PowerConstants& constants);
};

Fix64 GetTotalRobotPower(const RobotPowerData& robot, const PowerConstants& constants);

// Its four parts.
Fix64 GetCalculatedDamagePower(const RobotPowerData&, const PowerConstants&, const RobotPowerCharacteristics& target);
Fix64 GetCalculatedSupportingPower(const RobotPowerData&, const PowerConstants&,
                                   const RobotPowerCharacteristics& target);
Fix64 GetCalculatedControlPower(const RobotPowerData&, const PowerConstants&, const RobotPowerCharacteristics& target);
Fix64 GetCalculatedSurvivabilityPower(const RobotPowerData&, const PowerConstants&,
                                      const RobotPowerCharacteristics& target);

// What the elements of all its modules earn a squad. Each of its robots gets the whole bonus.
Fix64 GetSquadBonus(std::span<const ElementType> elementsOfModules, const PowerConstants& constants);

Fix64 GetNpcPower(const CharacteristicsData& characteristics, std::span<const AbilityId> abilities, ElementType element,
                  const SharedGameConfig& config);
Fix64 GetNpcPower(const NPCTemplateId& npc, int level, std::span<const AbilityId> abilities, ElementType element,
                  const SharedGameConfig& config);

// What one module adds to a robot: by itself, and together with the others.
namespace ModuleTotalPower {
Fix64 General(const RobotPowerData& robot, const ModulePowerData& module, const SharedGameConfig& config);
Fix64 Base(const ModulePowerData& module, const SharedGameConfig& config);
Fix64 Synergy(const RobotPowerData& robot, const ModulePowerData& module, const SharedGameConfig& config);
} // namespace ModuleTotalPower

} // namespace vettle
