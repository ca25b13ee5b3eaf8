#include "Services/AutoEquip/AutoEquipRunner.h"

#include "Platform/Engine/Core/Scope.h"
#include "Platform/Engine/Core/ThreadPool.h"
#include "Platform/Engine/Core/Waits.h"

namespace vettle {

constexpr int kEvaluationsPerMainThreadStep = 32, kEvaluationsPerThreadPoolChunk = 1024;

using SpacePtr = AutoEquipSolver::SpacePtr;

static Task<AutoEquipSearchResult> SearchOnThreadPoolAsync(ByWaiter, SpacePtr space, int maxParts) {
    Scope scope; // stops the other parts if one fails or the caller stops waiting
    std::vector<Task<AutoEquipSearchResult>> parts;
    for (AutoEquipSolver& solver : AutoEquipSolver::Split(space, maxParts)) {
        auto search = [solver = std::move(solver)](const WorkToken& token) mutable {
            while (!solver.Advance(kEvaluationsPerThreadPoolChunk)) token.ThrowIfCancelled();
            return solver.GetResult();
        };
        parts.push_back(RunOnPool(std::move(search), scope.Token()));
    }
    AutoEquipSearchResult all;
    for (const AutoEquipSearchResult& part : co_await WhenAll(std::move(parts))) all.Append(part);
    co_return all;
}

static Task<AutoEquipSearchResult> SearchOnMainThreadAsync(ByWaiter, SpacePtr space, int frameBudgetMilliseconds) {
    AutoEquipSolver solver(std::move(space));
    Stopwatch frame;
    while (!solver.Advance(kEvaluationsPerMainThreadStep)) {
        if (frame.ElapsedMilliseconds() < frameBudgetMilliseconds) continue;
        co_await NextFrame();
        frame.Restart();
    }
    co_return solver.GetResult();
}

static AutoEquipStatistics CreateStatistics(const AutoEquipSearchSpace& space) {
    AutoEquipStatistics statistics;
    for (std::size_t i = 0; i < kAutoEquipSlotCount; ++i) {
        const AutoEquipSearchSpace::Slot& slot = space.Slots()[i];
        statistics.fullCombinations *= std::ssize(slot.all);
        statistics.searchedCombinations *= std::ssize(slot.searched);
        statistics.allCandidatesPerSlot[i] = static_cast<int>(slot.all.size()) - 1;
        statistics.searchedCandidatesPerSlot[i] = static_cast<int>(slot.searched.size()) - 1;
    }
    return statistics;
}

Task<AutoEquipOutcome> RunAutoEquipAsync(ByWaiter, AutoEquipRequest request, AutoEquipExecutionOptions execution) {
    const Stopwatch stopwatch;
    const auto space = std::make_shared<const AutoEquipSearchSpace>(request);
    const Fix64 current = space->CreateEvaluator().Evaluate(space->Skeleton(), space->CurrentModules());
    const AutoEquipSearchResult result =
        execution.useThreadPool
            ? co_await SearchOnThreadPoolAsync({}, space, ThreadPool::ProcessorCount() * execution.workersPerCore)
            : co_await SearchOnMainThreadAsync({}, space, execution.frameBudgetMilliseconds);

    const bool isStronger = result.best && result.best->power > current;
    AutoEquipOutcome outcome{.status = !result.hasAlternatives ? AutoEquipStatus::NoCandidates
                                       : isStronger            ? AutoEquipStatus::Improved
                                                               : AutoEquipStatus::NotImproved,
                             .currentPower = current.RoundToInt(),
                             .bestPower = (isStronger ? result.best->power : current).RoundToInt(),
                             .statistics = CreateStatistics(*space)};
    if (result.best) outcome.bestModuleIds = result.best->moduleIds;
    outcome.statistics.evaluatedCombinations = result.evaluatedCombinations;
    outcome.statistics.elapsedMilliseconds = stopwatch.ElapsedMilliseconds();
    co_return outcome;
}

} // namespace vettle
