#include "SharedCode/Config/AssetKeyId.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Config/Validation/ConfigChecks.h"
#include "SharedCode/Config/Validation/Rules.h"
#include "SharedCode/Modules/ModuleConfigs.h"
#include "SharedCode/PaidFeatures/FirstIAPBonusConfig.h"
#include "SharedCode/PaidFeatures/MonthlySubscriptionConfig.h"
#include "SharedCode/Rewards/PlayerReward.h"

namespace vettle {
namespace {

using namespace std::chrono_literals;
using Bonus = FirstIAPBonusConfig;

void CheckRobot(const SharedGameConfig& config, const Bonus& bonus) {
    using enum ModuleType;
    std::vector missing{Skeleton, Torso, Head, Legs, LeftHand, RightHand};
    if (bonus.robotVisual.Size() != static_cast<int>(missing.size()))
        Fail(Format("First IAP bonus config: {0} has invalid modules amount for RobotVisual: {1} ",
                    bonus.firstIAPBonusId, bonus.robotVisual.Size()) +
             Format("while expected: {0}", missing.size()));
    for (const ModuleTemplateId& id : bonus.robotVisual) {
        const ModuleSharedData* module = config.modulesConfig.Find(id);
        if (!module) Fail("First IAP bonus config: {0} failed to find module with id: {1}", bonus.firstIAPBonusId, id);
        std::erase(missing, module->type);
    }
    if (!missing.empty())
        Fail(Format("First IAP bonus config: {0} has invalid RobotVisual: setup don't have all required modules - ",
                    bonus.firstIAPBonusId) +
             "it must have 6 modules: skeleton + all other modules");
}

void CheckPriorities(const Bonus& bonus) {
    const auto isForAll = [](const Owned<FirstIAPBonusPriorityPerSegment>& element) {
        return element && element->segment.IsNull();
    };
    const auto& priorities = bonus.promoInfo->priorityPerSegment;
    if (priorities.IsEmpty() || !priorities.Last())
        Fail(Format("First IAP bonus config: {0} have no PriorityPerSegment setup, ", bonus.firstIAPBonusId) +
             "if Promo info present at least default priority should present - element with empty Segment");
    if (!isForAll(priorities.Last()))
        Fail(Format("First IAP bonus config: {0} PriorityPerSegment must have last element with default priority, ",
                    bonus.firstIAPBonusId) +
             "it's empty segment and priority value which will be used if no segments required or user doesn't matches "
             "any previous segment");
    const auto count = std::ranges::count_if(priorities, isForAll);
    if (count > 1)
        Fail(Format("First IAP bonus config: {0} PriorityPerSegment have more then 1 (amount: {1}) empty segments, ",
                    bonus.firstIAPBonusId, count) +
             "segment naming wrong and not found or several empty segments was added - expected only one empty segment "
             "with default priority");
}

} // namespace

void ValidateFirstIAPBonusConfigs(const SharedGameConfig& config) {
    if (std::ranges::count_if(config.firstIAPBonusConfigs, &Bonus::isActive) > 1)
        Fail("First IAP bonus have several active configs, only 1 active config must be present at the same time");
    CheckEach(config.firstIAPBonusConfigs, [&](const Bonus& bonus) {
        for (const Owned<FirstIAPBonusStep>& step : bonus.steps)
            if (!step || !HasShowableCount(step->rewards))
                Fail("First IAP bonus config: {0} have invalid rewards amount, should be > 0 and <= {1}",
                     bonus.firstIAPBonusId, kMaxShownRewards);
        CheckRobot(config, bonus);
        if (bonus.animation.IsEmpty())
            Fail("First IAP bonus config: {0} have no Animation setup but it's mandatory", bonus.firstIAPBonusId);
        if (bonus.promoInfo) CheckPriorities(bonus);
    });
}

void ValidateMonthlySubscriptionConfigs(const SharedGameConfig& config) {
    CheckEach(config.monthlySubscriptionConfigs, [](const MonthlySubscriptionConfig& row) {
        const auto require = [&](bool holds, const char* text, const auto& value) {
            if (!holds) Fail(text, row.monthlySubscriptionId, value);
        };
        require(HasShowableCount(row.instantReward),
                "Monthly Subscription config: {0} has invalid InstantReward amount, should be > 0 and <= {1}",
                kMaxShownRewards);
        require(HasShowableCount(row.dailyReward),
                "Monthly Subscription config: {0} has invalid DailyReward amount, should be > 0 and <= {1}",
                kMaxShownRewards);
        require(row.durationDays >= 1 && row.durationDays <= 100,
                "Monthly Subscription config: {0} has invalid DurationDays ({1}), must be between 1 and 100",
                row.durationDays);
        require(row.rewardInterval >= ModelDuration(1s) && row.rewardInterval <= ModelDuration(24h),
                "Monthly Subscription config: {0} has invalid RewardInterval ({1}), must be between 1 second and 24 "
                "hours",
                row.rewardInterval);
        constexpr const char* kNoKey = "Monthly Subscription config: {0} has invalid {1}, should not be null or empty";
        require(!IsAbsentOrEmpty(row.tabletAssetKey), kNoKey, "TabletAssetKey");
        require(!IsAbsentOrEmpty(row.idleIncomeBadgeAssetKey), kNoKey, "IdleIncomeBadgeAssetKey");
    });
}

} // namespace vettle
