#include "Services/AutoEquip/AutoEquipSolver.h"

namespace vettle {

void AutoEquipSearchResult::Append(const AutoEquipSearchResult& next) {
    if (next.best && (!best || next.best->power > best->power)) best = next.best;
    evaluatedCombinations += next.evaluatedCombinations;
    hasAlternatives |= next.hasAlternatives;
}

AutoEquipSolver::AutoEquipSolver(SpacePtr space, std::size_t firstStart, std::size_t firstEnd)
    : _space(std::move(space)), _evaluator(_space->CreateEvaluator()), _firstSlotEnd(firstEnd) {
    _indices.front() = firstStart;
    _energy.front() = _space->Skeleton().energy;
}

std::vector<AutoEquipSolver> AutoEquipSolver::Split(const SpacePtr& space, int maxParts) {
    const std::size_t options = space->Slots().front().searched.size();
    const std::size_t parts = std::min(static_cast<std::size_t>(std::max(maxParts, 1)), options);
    std::vector<AutoEquipSolver> solvers;
    for (std::size_t i = 0; i < parts; ++i)
        solvers.push_back(AutoEquipSolver(space, i * options / parts, (i + 1) * options / parts));
    return solvers;
}

bool AutoEquipSolver::Advance(int maxEvaluations) {
    while (!_isCompleted && maxEvaluations > 0) {
        if (_depth == kAutoEquipSlotCount) {
            Evaluate();
            --maxEvaluations;
            Backtrack();
            continue;
        }
        const AutoEquipSearchSpace::Slot& slot = _space->Slots()[_depth];
        std::size_t& index = _indices[_depth];
        if (index == (_depth == 0 ? _firstSlotEnd : slot.searched.size())) {
            Backtrack();
            continue;
        }
        const AutoEquipModule* const option = slot.searched[index];
        const int energy = _energy[_depth] + (option ? option->energy : 0);
        if (energy + slot.maxLaterEnergy < 0) {
            ++index; // no choice in the later slots can supply enough energy
            continue;
        }
        _build[_depth++] = option;
        _energy[_depth] = energy;
        _indices[_depth] = 0;
    }
    return _isCompleted;
}

void AutoEquipSolver::Backtrack() {
    if (_depth == 0)
        _isCompleted = true;
    else
        ++_indices[--_depth];
}

void AutoEquipSolver::Evaluate() {
    const Fix64 power = _evaluator.Evaluate(_space->Skeleton(), _build);
    ++_result.evaluatedCombinations;
    if (!_result.hasAlternatives)
        _result.hasAlternatives =
            std::ranges::any_of(_build, [this](const auto* module) { return _space->IsAlternative(module); });
    if (_result.best && power <= _result.best->power) return;

    AutoEquipBuild& best = _result.best.emplace(AutoEquipBuild{.power = power});
    for (std::size_t i = 0; i < _build.size(); ++i)
        if (_build[i] && !_build[i]->power.isDefault) best.moduleIds[i] = _build[i]->power.templateId;
}

} // namespace vettle
