#pragma once

#include "Platform/Engine/Core/Flows.h"
#include "Services/AutoEquip/AutoEquipSolver.h"

namespace vettle {

struct AutoEquipExecutionOptions {
    bool useThreadPool = true;        // else it runs on the main thread, a little in each frame
    int workersPerCore = 4;           // parts of the search for each processor, at most
    int frameBudgetMilliseconds = 20; // of the main thread
};

// No candidates: the player has nothing but what the robot wears.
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
    int bestPower = 0; // the current one if nothing is stronger
    AutoEquipStatistics statistics;
};

// Finds the strongest set of modules for a skeleton. The outcome is the same in either mode and on any number of
// processors. The search stops when nobody waits for it any more.
Task<AutoEquipOutcome> RunAutoEquipAsync(ByWaiter, AutoEquipRequest request, AutoEquipExecutionOptions execution = {});

} // namespace vettle
