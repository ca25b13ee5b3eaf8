#pragma once

#include "Services/AutoEquip/AutoEquipSearchSpace.h"

namespace vettle {

struct AutoEquipBuild {
    std::array<ModuleTemplateId, kAutoEquipSlotCount> moduleIds{}; // null where a default module or none is the best
    Fix64 power;
};

struct AutoEquipSearchResult {
    std::optional<AutoEquipBuild> best; // the first of the strongest; none if no set has enough energy
    std::int64_t evaluatedCombinations = 0;
    bool hasAlternatives = false; // it has tried something that the robot does not wear

    void Append(const AutoEquipSearchResult& next); // of the modules that follow in the first slot
};

// Tries all sets that do not lack energy. What it reads is shared and never changes, what it writes is its own.
class AutoEquipSolver {
public:
    using SpacePtr = std::shared_ptr<const AutoEquipSearchSpace>;

    explicit AutoEquipSolver(SpacePtr space) : AutoEquipSolver(space, 0, space->Slots().front().searched.size()) {}
    // A solver for each share of the first slot's options, in their order.
    static std::vector<AutoEquipSolver> Split(const SpacePtr& space, int maxParts);

    bool Advance(int maxEvaluations); // true when it has tried all
    const AutoEquipSearchResult& GetResult() const { return _result; }

private:
    AutoEquipSolver(SpacePtr space, std::size_t firstStart, std::size_t firstEnd);
    void Evaluate();
    void Backtrack();

    SpacePtr _space;
    AutoEquipBuildEvaluator _evaluator;
    std::size_t _firstSlotEnd;
    std::size_t _depth = 0;                                      // the slot that is decided next
    std::array<std::size_t, kAutoEquipSlotCount + 1> _indices{}; // of the options: chosen, and to be tried next
    std::array<int, kAutoEquipSlotCount + 1> _energy{};          // that is left before each slot
    AutoEquipModules _build{};
    bool _isCompleted = false;
    AutoEquipSearchResult _result;
};

} // namespace vettle
