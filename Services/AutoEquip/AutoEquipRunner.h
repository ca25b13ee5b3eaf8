#pragma once

#include "Platform/Engine/Core/Flows.h"
#include "Services/AutoEquip/AutoEquipSolver.h"

namespace vettle {

struct AutoEquipExecutionOptions {
    bool useThreadPool = true;        // false: search on the main thread, for a limited time in each frame
    int workersPerCore = 4;           // the maximum number of search parts for each processor
    int frameBudgetMilliseconds = 20; // on the main thread
};

// `NoCandidates`: the player owns no other modules than those on the robot.
VETTLE_ENUM(AutoEquipStatus, Improved, NotImproved, NoCandidates);

struct AutoEquipStatistics {
    std::int64_t fullCombinations = 1; // of all candidates and default modules
    std::int64_t searchedCombinations = 1;
    std::int64_t evaluatedCombinations = 0;
    std::array<int, kAutoEquipSlotCount> allCandidatesPerSlot{};
    std::array<int, kAutoEquipSlotCount> searchedCandidatesPerSlot{};
    std::int64_t elapsedMilliseconds = 0;
};

struct AutoEquipOutcome {
    AutoEquipStatus status{};
    std::optional<std::array<ModuleTemplateId, kAutoEquipSlotCount>> bestModuleIds{}; // as in `AutoEquipBuild`
    int currentPower = 0;
    int bestPower = 0; // the current power if no set is stronger
    AutoEquipStatistics statistics;
};

// Finds the strongest set of modules for a skeleton. The result does not depend on the mode or the number of
// processors. The search stops when the caller stops waiting.
Task<AutoEquipOutcome> RunAutoEquipAsync(ByWaiter, AutoEquipRequest request, AutoEquipExecutionOptions execution = {});

} // namespace vettle
