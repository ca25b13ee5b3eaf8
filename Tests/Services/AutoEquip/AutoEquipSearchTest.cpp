#include "Platform/Engine/Core/GameFiles.h"
#include "Platform/Engine/Core/ThreadPool.h"
#include "Platform/Model/ConfigValidationResult.h"
#include "Platform/Values/PcgRandom.h"
#include "Services/AutoEquip/AutoEquipCandidateFilter.h"
#include "Services/AutoEquip/AutoEquipRunner.h"
#include "SharedCode/Config/Parsing/GameConfigBuild.h"
#include "SharedCode/Config/PowerConstants.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Modules/ModuleConfigs.h"
#include "SharedCode/Power/PowerCalculators.h"
#include "SharedCode/Robots/RobotModules.h"

#include <gmock/gmock.h>

namespace vettle {
namespace {

using namespace std::chrono_literals;
using testing::ElementsAre;

using Ids = std::array<ModuleTemplateId, kAutoEquipSlotCount>;

const std::shared_ptr<const SharedGameConfig>& Config() {
    static const std::shared_ptr<const SharedGameConfig> config = [] {
        ConfigValidationResult problems;
        return BuildGameConfigs(SourceFetcherProvider(GameFile("Content/Config")), problems).shared;
    }();
    return config;
}

ModuleSaveData Module(const ModuleTemplateId& id, int level = 0, int rank = 0) {
    return {.level = level, .rank = rank, .sharedData = &Config()->modulesConfig[id]};
}

// Random modules of the game, at random levels and ranks.
AutoEquipRequest RandomRequest(std::uint64_t seed, int modulesOfAType) {
    PcgRandom random(seed);
    std::map<ModuleType, std::vector<ModuleSaveData>> modules;
    for (const ModuleSharedData& row : Config()->modulesConfig)
        if (row.chestsClassNumber > 0)
            modules[row.type].push_back(Module(row.templateId, random.NextInt(row.GetMaxLevel() + 1),
                                               random.NextInt(row.ranks->rankData.Size())));
    const auto take = [&](ModuleType type) {
        auto& left = modules[type];
        const auto taken = left.begin() + random.NextInt(static_cast<int>(left.size()));
        ModuleSaveData module = *taken;
        left.erase(taken);
        return module;
    };
    AutoEquipRequest request{.skeleton = take(ModuleType::Skeleton), .config = Config()};
    for (const ModuleType type : kAutoEquipSlots)
        for (int count = random.NextInt(modulesOfAType + 1); count > 0; --count)
            request.candidates.push_back(take(type));
    return request;
}

// Calculates the power of every possible set of modules.
struct BruteForce {
    explicit BruteForce(const AutoEquipRequest& request) : request(request) { Try({&request.skeleton}, {}); }

    void Try(ModuleSet worn, std::vector<ModulePowerData> defaults) {
        const std::size_t slot = worn.size() + defaults.size() - 1;
        if (slot == kAutoEquipSlotCount) return Rate(worn, std::move(defaults));
        std::vector<ModulePowerData> more = defaults;
        more.push_back(
            ModulePowerData::FromSharedData(*request.skeleton.sharedData->defaultModules->Modules()[slot], 0, 0, true));
        Try(worn, more);
        for (const ModuleSaveData& candidate : request.candidates) {
            if (candidate.Type() != kAutoEquipSlots[slot]) continue;
            ModuleSet with = worn;
            with.push_back(&candidate);
            Try(with, defaults);
        }
    }
    void Rate(const ModuleSet& worn, std::vector<ModulePowerData> modules) {
        if (!EnergyUtils::IsEnoughEnergyForModules(worn)) return;
        ++count;
        for (const ModuleSaveData* const module : worn)
            modules.push_back(ModulePowerData::FromSharedData(*module->sharedData, module->level, module->rank, false));
        const PowerConstants& constants = *Config()->powerConstants;
        const Fix64 rated = GetTotalRobotPower(RobotPowerData::Of(std::move(modules), {}, 0, constants), constants);
        if (count > 1 && rated <= power) return;
        power = rated;
        ids = {};
        for (const ModuleSaveData* const module : worn | std::views::drop(1))
            ids[static_cast<std::size_t>(std::ranges::find(kAutoEquipSlots, module->Type()) -
                                         kAutoEquipSlots.begin())] = module->TemplateId();
    }

    const AutoEquipRequest& request;
    Fix64 power;
    Ids ids;
    int count = 0;
};

AutoEquipSearchResult Search(const AutoEquipRequest& request, int parts) {
    AutoEquipSearchResult all;
    for (AutoEquipSolver& solver : AutoEquipSolver::Split(std::make_shared<AutoEquipSearchSpace>(request), parts)) {
        while (!solver.Advance(parts)) {
        }
        all.Append(solver.GetResult());
    }
    return all;
}

TEST(AutoEquipSearch, FindsTheSameSetAsBruteForce) {
    for (std::uint64_t seed = 1; seed <= 20; ++seed) {
        SCOPED_TRACE(seed);
        AutoEquipRequest request = RandomRequest(seed, 4);
        const BruteForce expected(request);
        request.searchOptions.usePowerEnergyFront = false;
        for (const int parts : {1, 3, 32}) {
            const AutoEquipSearchResult found = Search(request, parts);
            ASSERT_TRUE(found.best);
            EXPECT_EQ(found.best->power, expected.power);
            EXPECT_EQ(found.best->moduleIds, expected.ids);
            EXPECT_EQ(found.evaluatedCombinations, expected.count);
        }
        request.searchOptions.usePowerEnergyFront = true;
        const AutoEquipSearchResult quick = Search(request, 4);
        EXPECT_LE(quick.best->power, expected.power);
        EXPECT_GE(quick.best->power, expected.power * Fix64::Ratio(95, 100)) << "the filter left out too much";
    }
}

struct AutoEquipRunner : testing::Test {
    AutoEquipOutcome Run(const AutoEquipRequest& request, const AutoEquipExecutionOptions& execution = {}) {
        const auto task = RunAutoEquipAsync({}, request, execution);
        RunUntilDone(task);
        return task.Result();
    }
    void RunUntilDone(const auto& task) {
        for (frames = 0; frames < 10'000 && !task.IsDone(); ++frames) {
            loop.Frame(1ms);
            if (loop.pool) std::this_thread::sleep_for(1ms);
        }
        ASSERT_TRUE(task.IsDone());
    }
    Loop loop;
    int frames = 0;
};

TEST_F(AutoEquipRunner, FindsTheSameSetOnAnyNumberOfThreads) {
    AutoEquipRequest request = RandomRequest(7, 5);
    const AutoEquipOutcome expected =
        Run(request, {.useThreadPool = false, .frameBudgetMilliseconds = 0}); // one step in each frame
    EXPECT_EQ(frames, expected.statistics.evaluatedCombinations / 32);
    for (const int workersPerCore : {0, 1, 4}) {
        const AutoEquipOutcome outcome = Run(request, {.workersPerCore = workersPerCore});
        EXPECT_EQ(outcome.status, AutoEquipStatus::Improved);
        EXPECT_EQ(outcome.bestModuleIds, expected.bestModuleIds);
        EXPECT_EQ(outcome.bestPower, expected.bestPower);
        EXPECT_EQ(outcome.statistics.evaluatedCombinations, expected.statistics.evaluatedCombinations);
    }
}

TEST_F(AutoEquipRunner, StopsWhenTheCallerStopsWaiting) {
    AutoEquipRequest request = RandomRequest(1, 0);
    request.searchOptions.usePowerEnergyFront = false;
    for (int i = 0; i < 100; ++i) // ten billion sets
        for (const char* id : {"torso_scrap", "head_scrap", "legs_scrap", "left_hand_scrap", "right_hand_scrap"})
            request.candidates.push_back(Module(id));
    const auto search = RunAutoEquipAsync({}, request);
    loop.Frame(1ms);
    EXPECT_FALSE(search.IsDone());
    Running(search).End();
    RunUntilDone(RunOnPool([](const WorkToken&) {}));
}

TEST_F(AutoEquipRunner, ReportsWhetherTheRobotCanBecomeStronger) {
    AutoEquipRequest request{.skeleton = Module("skeleton_common"), .config = Config()};
    const AutoEquipOutcome bare = Run(request);
    EXPECT_EQ(bare.status, AutoEquipStatus::NoCandidates) << "the player owns no modules";
    EXPECT_EQ(bare.bestModuleIds, Ids());
    EXPECT_EQ(bare.statistics.evaluatedCombinations, 1);

    request.candidates = {Module("head_scrap")};
    const AutoEquipOutcome improved = Run(request);
    EXPECT_EQ(improved.status, AutoEquipStatus::Improved);
    EXPECT_EQ(improved.bestModuleIds, (Ids{{{}, "head_scrap", {}, {}, {}}}));
    EXPECT_EQ(improved.currentPower, bare.currentPower);
    EXPECT_GT(improved.bestPower, improved.currentPower);

    request.currentModuleIds = {"head_scrap"};
    EXPECT_EQ(Run(request).status, AutoEquipStatus::NoCandidates) << "the robot has all of the player's modules";
    request.candidates.push_back(Module("torso_scrap"));
    request.currentModuleIds.push_back("torso_scrap");
    request.candidates.push_back(Module("head_ember"));
    request.candidates.front().level = 19;
    const AutoEquipOutcome best = Run(request);
    EXPECT_EQ(best.status, AutoEquipStatus::NotImproved) << "the robot already has the best modules";
    EXPECT_EQ(best.bestPower, best.currentPower);

    request.skeleton = Module("head_scrap");
    EXPECT_THROW(Run(request), std::invalid_argument);
}

TEST(AutoEquipCandidates, SkipsModulesWithLessPowerAndEnergyThanAnother) {
    struct Candidate {
        const char* id;
        ElementType element;
        int energy, score;
    };
    using enum ElementType;
    const std::vector<Candidate> candidates{
        {"weak", Fire, -8, 10},   {"strong", Fire, -8, 30}, {"frugal", Fire, -2, 20},
        {"drop", Water, -9, 5},   {"b", Earth, -1, 40},     {"a", Earth, -1, 40},
        {"plain", None, -10, 50}, {"poor", None, -12, 9},   {"rain", Water, -9, 4}};
    std::vector<AutoEquipModule> modules;
    for (const Candidate& each : candidates)
        modules.push_back({.power = {.element = each.element, .templateId = each.id}, .energy = each.energy});
    const auto keep = [&](bool groupByElement, int quota) {
        std::vector<AutoEquipCandidate> scored;
        for (std::size_t i = 0; i < modules.size(); ++i) scored.push_back({&modules[i], candidates[i].score});
        std::string kept;
        for (const AutoEquipModule* const module : KeepPowerEnergyFront(scored, groupByElement, quota))
            kept += (kept.empty() ? "" : " ") + module->power.templateId.String();
        return kept;
    };
    EXPECT_EQ(keep(true, 0), "strong frugal drop a plain");
    EXPECT_EQ(keep(true, 2), "strong frugal drop a plain rain b");
    EXPECT_EQ(keep(false, 0), "a plain");
    EXPECT_EQ(keep(false, 1), "a plain strong drop");
}

} // namespace
} // namespace vettle
