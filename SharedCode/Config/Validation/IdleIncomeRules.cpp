#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Config/Validation/ConfigChecks.h"
#include "SharedCode/Config/Validation/Rules.h"
#include "SharedCode/Currencies/MetaResources.h"
#include "SharedCode/IdleIncome/IdleIncomeConfigs.h"
#include "SharedCode/IdleIncome/IdleIncomeLevelsConfig.h"
#include "SharedCode/Rewards/RewardChecks.h"

namespace vettle {
namespace {

using namespace std::chrono_literals;

constexpr int kMaxPurchases = 10, kMaxLevels = 100, kMaxItemCount = 75, kMaxDrawnItems = 100, kMaxWeight = 255;

void CheckReward(const Owned<IdleIncomeReward>& item, int level) {
    if (!item || !item->reward) Fail("IdleIncomeParameters: in {0} level the base rewards not valid", level);
    if (item->weight < 1) Fail("IdleIncomeParameters: Weight in {0} level can't be less than 1", level);
    if (item->weight > kMaxWeight)
        Fail("IdleIncomeParameters: Weight in {0} level can't be higher than {1}", level, kMaxWeight);
    CheckAmount(*item->reward, "IdleIncomeParameters", level);
    if (!CanBeRandom(*item->reward))
        Fail("IdleIncomeParameters: level {0} has reward {1} which is not in White list for", level,
             GetKindName(*item->reward));
}

void CheckLevel(const IdleIncomeLevelsConfig& row) {
    if (row.level < 1) Fail("IdleIncome level {0} is not invalid. Level can't be less than 1", row.level);
    if (row.xpIncome < 1) Fail("Idle income XpIncome can't be less than 1");
    if (row.vettleIncome < 1) Fail("Idle income VettleIncome can't be less than 1");
    if (row.unlockCostByStars < 1) Fail("Idle income UnlockCostByStars can't be less than 1");

    if (row.randomItemsRewards.IsEmpty()) Fail("IdleIncomeParameters: random rewards can't be empty.");
    if (row.randomItemsNumberIncome < 1) Fail("IdleIncomeParameters: RandomItemsNumberIncome can't be less than 1");
    if (row.randomItemsNumberIncome > kMaxDrawnItems)
        Fail("IdleIncomeParameters: RandomItemsNumberIncome can't be higher than {0}", kMaxDrawnItems);
    if (row.randomItemsRewards.Size() > kMaxItemCount)
        Fail("IdleIncomeParameters: RandomItemsRewards can't be higher than {0} items", kMaxItemCount);
    for (const Owned<IdleIncomeReward>& item : row.randomItemsRewards) CheckReward(item, row.level);
}

void CheckDuration(ModelDuration duration, const char* name) {
    if (duration <= ModelDuration()) Fail("{0} must be greater than 0 minutes.", name);
    if (duration.milliseconds % ModelDuration(1min).milliseconds != 0)
        Fail("IdleIncome {0} must be specified in whole minutes.", name);
    if (duration > ModelDuration(48h)) Fail("IdleIncome {0} must be more than 48 hours in minutes.", name);
}

} // namespace

void ValidateIdleIncomePositiveStarsUpValues(const SharedGameConfig& config) {
    const auto& levels = config.idleIncomeLevelsConfig;
    for (int level = 2; level <= levels.Count(); ++level)
        if (levels[level].unlockCostByStars <= levels[level - 1].unlockCostByStars)
            throw BrokenRule(std::to_string(level), Format("IdleIncome level {0} is invalid. ", level) +
                                                        "UnlockCostByStars must be greater than the previous level.");
}

void ValidateIdleIncomePositiveAndNegativeValues(const SharedGameConfig& config) {
    const IdleIncomeConfig& idle = *config.idleIncomeConfig;
    if (idle.limitNPurchasesPerDayFree < 1) Fail("IdleIncome LimitNPurchasesPerDayFree can't be less than 1");
    if (idle.limitNPurchasesPerDay < 1) Fail("IdleIncome LimitNPurchasesPerDay can't be less than 1");
    if (!idle.maxPassivePurchasePrice || idle.maxPassivePurchasePrice->amount < 1)
        Fail("IdleIncome Amount can't be less than 1");
    if (idle.limitNPurchasesPerDayFree > kMaxPurchases)
        Fail("IdleIncome LimitNPurchasesPerDayFree can't be more than {0}", kMaxPurchases);
    if (idle.limitNPurchasesPerDay > kMaxPurchases)
        Fail("IdleIncome LimitNPurchasesPerDay can't be more than {0}", kMaxPurchases);
    if (config.idleIncomeLevelsConfig.Count() > kMaxLevels)
        Fail("IdleIncome levels can't be more than {0}", kMaxLevels);
    CheckEach(config.idleIncomeLevelsConfig, CheckLevel);
}

void ValidateIdleIncomeDuration(const SharedGameConfig& config) {
    const IdleIncomeConfig& idle = *config.idleIncomeConfig;
    CheckDuration(idle.vettleDropPeriod, "VettleDropPeriod");
    CheckDuration(idle.xpDropPeriod, "XpDropPeriod");
    CheckDuration(idle.limitDuration, "LimitDuration");
    CheckDuration(idle.randomDropPeriod, "RandomDropPeriod");
    const auto checkLimit = [&](ModelDuration period, const char* name) {
        if (idle.limitDuration < period) Fail("IdleIncome : LimitDuration must be greater than {0} in minutes", name);
    };
    checkLimit(idle.vettleDropPeriod, "VettleDropPeriod");
    checkLimit(idle.xpDropPeriod, "XpDropPeriod");
    checkLimit(idle.randomDropPeriod, "RandomDropPeriod");
}

} // namespace vettle
