#pragma once

#include "Services/AutoEquip/AutoEquipSearchSpace.h"

namespace vettle {

struct AutoEquipBuild {
    std::array<ModuleTemplateId, kAutoEquipSlotCount> moduleIds{}; // null: a default module or an empty slot is best
    Fix64 power;
};

struct AutoEquipSearchResult {
    std::optional<AutoEquipBuild> best; // the first one of equally strong sets; none if no set has enough energy
    std::int64_t evaluatedCombinations = 0;
    bool hasAlternatives = false; // at least one set contained a module that the robot does not wear

    void Append(const AutoEquipSearchResult& next); // adds the result of the next part, as returned by `Split`
};

// Tries all sets of modules that have enough energy. Solvers can run on several threads: they share only the search
// space, which never changes.
class AutoEquipSolver {
public:
    using SpacePtr = std::shared_ptr<const AutoEquipSearchSpace>;

    explicit AutoEquipSolver(SpacePtr space) : AutoEquipSolver(space, 0, space->Slots().front().searched.size()) {}
    // Divides the options of the first slot among several solvers, in order.
    static std::vector<AutoEquipSolver> Split(const SpacePtr& space, int maxParts);

    bool Advance(int maxEvaluations); // returns true after all sets have been tried
    const AutoEquipSearchResult& GetResult() const { return _result; }

private:
    AutoEquipSolver(SpacePtr space, std::size_t firstStart, std::size_t firstEnd);
    void Evaluate();
    void Backtrack();

    SpacePtr _space;
    AutoEquipBuildEvaluator _evaluator;
    std::size_t _firstSlotEnd;
    std::size_t _depth = 0; // the slot that is filled next
    // The current option of each slot, or the next one to try.
    std::array<std::size_t, kAutoEquipSlotCount + 1> _indices{};
    std::array<int, kAutoEquipSlotCount + 1> _energy{}; // the energy available before each slot
    AutoEquipModules _build{};
    bool _isCompleted = false;
    AutoEquipSearchResult _result;
};

} // namespace vettle
