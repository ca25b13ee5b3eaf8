// What the search for a robot's best modules compares: modules, and how strong the robot is with a set of them.
#pragma once

#include "SharedCode/Power/RobotPowerData.h"
#include "SharedCode/Robots/RobotSaveData.h"

namespace vettle {

struct ModuleSaveData;
struct SkeletonDefaultModules;

// All that the search needs to know, so that it never looks at the player.
struct AutoEquipModule {
    ModulePowerData power{};
    int energy = 0;                                         // below 0 if the module takes energy
    const SkeletonDefaultModules* defaultModules = nullptr; // of a skeleton

    static AutoEquipModule FromOwned(const ModuleSaveData& module);
    static AutoEquipModule CreateDefault(const ModuleSharedData& module); // neither supplies energy nor takes any
};

// The slots of a skeleton, in the order in which they are searched.
constexpr std::span kAutoEquipSlots = RobotSaveData::BodySlotTypes;
constexpr std::size_t kAutoEquipSlotCount = kAutoEquipSlots.size();

using AutoEquipModules = std::array<const AutoEquipModule*, kAutoEquipSlotCount>; // null where nothing is fitted

// Rates one set of modules after another, without artifacts and squad. It reuses its memory: each thread has its own.
class AutoEquipBuildEvaluator {
public:
    explicit AutoEquipBuildEvaluator(const PowerConstants& constants) : _constants(constants) {}

    Fix64 Evaluate(const AutoEquipModule& skeleton, const AutoEquipModules& modules);

private:
    void Add(const AutoEquipModule& module);

    const PowerConstants& _constants;
    RobotPowerData _robot;
};

} // namespace vettle
