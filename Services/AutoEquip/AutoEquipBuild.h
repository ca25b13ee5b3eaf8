// The search for a robot's best modules: the modules that it compares, and the robot's power with a set of them.
#pragma once

#include "SharedCode/Power/RobotPowerData.h"
#include "SharedCode/Robots/RobotSaveData.h"

namespace vettle {

struct ModuleSaveData;
struct SkeletonDefaultModules;

// A copy of all module data that the search needs. The search does not access the player model.
struct AutoEquipModule {
    ModulePowerData power{};
    int energy = 0;                                         // negative: the module consumes energy
    const SkeletonDefaultModules* defaultModules = nullptr; // only for a skeleton

    static AutoEquipModule FromOwned(const ModuleSaveData& module);
    // Default modules neither supply nor consume energy.
    static AutoEquipModule CreateDefault(const ModuleSharedData& module);
};

// The slots of a skeleton, in search order.
constexpr std::span kAutoEquipSlots = RobotSaveData::BodySlotTypes;
constexpr std::size_t kAutoEquipSlotCount = kAutoEquipSlots.size();

using AutoEquipModules = std::array<const AutoEquipModule*, kAutoEquipSlotCount>; // null: the slot is empty

// Calculates the robot's power with a set of modules, without artifacts and squad. It reuses its memory, so each thread
// needs its own evaluator.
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
