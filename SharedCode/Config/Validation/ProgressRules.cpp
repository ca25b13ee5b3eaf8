#include "SharedCode/Config/GlobalOptions.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Config/Validation/ConfigChecks.h"
#include "SharedCode/Config/Validation/Rules.h"
#include "SharedCode/Modules/ModuleConfigs.h"
#include "SharedCode/Rewards/RewardChecks.h"
#include "SharedCode/Rewards/RewardKinds.h"
#include "SharedCode/TrophyRoad/TrophyRoadConfigs.h"
#include "SharedCode/Tutorial/TutorialConfigs.h"

namespace vettle {
namespace {

using Level = TrophyRoadLevelConfig;

bool IsGeneral(const Level& level) { return level.GetRewardType() == TrophyRoadRewardType::General; }

void CheckRising(const ConfigLibrary<int, Level>& levels) {
    std::vector<const Level*> sorted;
    for (const Level& level : levels) sorted.push_back(&level);
    std::ranges::stable_sort(sorted, {}, &Level::level);
    for (std::size_t i = 1; i < sorted.size(); ++i)
        if (sorted[i]->experience <= sorted[i - 1]->experience)
            throw BrokenRule(std::to_string(sorted[i]->level),
                             Format("TrophyRoadLevelConfig: level {0} experience ({1}) must be greater than level {2} "
                                    "experience ({3})",
                                    sorted[i]->level, sorted[i]->experience, sorted[i - 1]->level,
                                    sorted[i - 1]->experience));
}

void CheckRewards(const ConfigLibrary<int, Level>& levels) {
    std::map<TowerId, int> unlockedAt;
    CheckEach(levels, [&](const Level& level) {
        for (const Poly<PlayerReward>& reward : level.rewards) {
            if (reward) CheckAmount(*reward, "TrophyRoadLevelConfig", level.level);
            const auto* module = reward.As<ModuleClassUnlockReward>();
            if (module && module->classLevel < 1)
                Fail("TrophyRoadLevelConfig: level {0} ModuleClassUnlockReward class level ({1}) must be > 0",
                     level.level, module->classLevel);
            const auto* tower = reward.As<TowerFeatureUnlockReward>();
            if (!tower) continue;
            if (tower->towerId.IsEmpty())
                Fail("TrophyRoadLevelConfig: level {0} TowerFeatureUnlockReward tower id must be set", level.level);
            const auto [earlier, isNew] = unlockedAt.try_emplace(tower->towerId, level.level);
            if (!isNew)
                Fail("TrophyRoadLevelConfig: tower '{0}' has duplicate TowerFeatureUnlockReward on levels {1} and {2}",
                     tower->towerId, earlier->second, level.level);
        }
    });
}

using Step = TutorialStepRewardConfig;

void CheckCurrencies(const Step& step) {
    for (const Owned<InitialCurrency>& item : step.currencies) {
        if (item->currency == CurrenciesType::XP)
            Fail("TutorialStepRewards {0}: XP must be set in PlayerExperience, not in Currencies", step.phase);
        if (item->amount <= 0)
            Fail("TutorialStepRewards {0}: amount for {1} must be positive", step.phase, item->currency);
    }
}

void CheckRobot(const Step& step) {
    const auto timesListed = [&](const ConfigRef<ModuleSharedData>& module) {
        return std::ranges::count_if(step.modules, [&](const auto& listed) { return listed->id == module; });
    };
    for (const Owned<TutorialStepModule>& module : step.modules) {
        if (module->level < 0)
            Fail("TutorialStepRewards {0}: level of {1} must not be negative", step.phase, module->id.Key());
        if (timesListed(module->id) > 1)
            Fail("TutorialStepRewards {0}: module {1} is listed twice", step.phase, module->id.Key());
    }
    const ConfigRef<ModuleSharedData>& skeleton = step.robotSkeleton;
    if (skeleton && (timesListed(skeleton) == 0 || skeleton->type != ModuleType::Skeleton))
        Fail("TutorialStepRewards {0}: RobotSkeleton {1} must be a skeleton listed in Modules", step.phase,
             skeleton.Key());
    if (!skeleton && !step.robotModules.IsEmpty())
        Fail("TutorialStepRewards {0}: RobotModules require RobotSkeleton", step.phase);
    for (const ConfigRef<ModuleSharedData>& module : step.robotModules)
        if (timesListed(module) == 0 || module->type == ModuleType::Skeleton)
            Fail("TutorialStepRewards {0}: robot module {1} must be a non-skeleton module listed in Modules",
                 step.phase, module.Key());
}

} // namespace

void ValidateTrophyRoadLevelConfig(const SharedGameConfig& config) {
    const ConfigLibrary<int, Level>& levels = config.trophyRoadLevels;
    if (levels.Count() == 0) Fail("TrophyRoadLevelConfig: no levels defined");
    CheckEach(levels, [](const Level& level) {
        if (level.rewards.IsEmpty())
            Fail("TrophyRoadLevelConfig: level {0} must have at least 1 reward setup", level.level);
    });
    CheckEach(levels, [](const Level& level) {
        if (level.level < 1) Fail("TrophyRoadLevelConfig: level {0} should start from 1", level.level);
    });
    CheckEach(levels, [&](const Level& level) {
        if (level.level > levels.Count())
            Fail("TrophyRoadLevelConfig: level {0} should not be greater than total levels count: {1}", level.level,
                 levels.Count());
    });
    CheckEach(levels, [](const Level& level) {
        if (level.experience < 0)
            Fail("TrophyRoadLevelConfig: level {0} experience ({1}) should not be negative", level.level,
                 level.experience);
    });
    CheckEach(levels, [](const Level& level) {
        if (level.GetRewardType() == TrophyRoadRewardType::None)
            Fail("TrophyRoadLevelConfig: level {0} reward type should not be None", level.level);
    });
    CheckEach(levels, [](const Level& level) {
        if (!IsGeneral(level) && level.rewards.Size() != 1)
            Fail("TrophyRoadLevelConfig: level {0} with Premium reward type should have ONLY 1 reward setup (currently "
                 "has {1})",
                 level.level, level.rewards.Size());
    });
    CheckRising(levels);
    CheckEach(levels, [](const Level& level) {
        if (!IsGeneral(level) && !level.assetKey)
            Fail("TrophyRoadLevelConfig: all the Premium rewards must have AssetKey defined");
    });
    CheckRewards(levels);
    if (const Level& first = levels.Values().front(); first.experience != 0)
        throw BrokenRule(std::to_string(first.level), "TrophyRoadLevelConfig: first level experience must be 0");
}

void ValidateTutorialStepRewards(const SharedGameConfig& config) {
    CheckEach(config.tutorialStepRewards, [](const Step& step) {
        const auto require = [&](bool holds, const char* text) {
            if (!holds) Fail(text, step.phase);
        };
        require(step.phase != MainTutorialPhase::None, "TutorialStepRewards {0}: Phase must be set");
        CheckCurrencies(step);
        require(step.playerExperience >= 0, "TutorialStepRewards {0}: PlayerExperience must not be negative");
        require(step.trophyRoadClaimedLevel >= 0,
                "TutorialStepRewards {0}: TrophyRoadClaimedLevel must not be negative");
        require(step.gachaDropNumber >= 1, "TutorialStepRewards {0}: GachaDropNumber must be at least 1");
        require(step.completedPveLevels >= 0, "TutorialStepRewards {0}: CompletedPveLevels must not be negative");
        CheckRobot(step);
    });
}

} // namespace vettle
