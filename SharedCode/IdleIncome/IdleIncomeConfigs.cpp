#include "SharedCode/IdleIncome/IdleIncomeConfigs.h"

#include "Platform/Records/Record.h"
#include "SharedCode/Currencies/MetaResources.h"
#include "SharedCode/Rewards/PlayerReward.h"

namespace vettle {

void IdleIncomeReward::Describe(Record<IdleIncomeReward>& record) {
    record.Member(1, "Reward", &IdleIncomeReward::reward);
    record.Member(2, "Weight", &IdleIncomeReward::weight);
}

void IdleIncomeLevelsConfig::Describe(Record<IdleIncomeLevelsConfig>& record) {
    record.Member(1, "Level", &IdleIncomeLevelsConfig::level);
    record.Member(2, "UnlockCostByStars", &IdleIncomeLevelsConfig::unlockCostByStars);
    record.Member(3, "VettleIncome", &IdleIncomeLevelsConfig::vettleIncome);
    record.Member(4, "XpIncome", &IdleIncomeLevelsConfig::xpIncome);
    record.Member(5, "RandomItemsNumberIncome", &IdleIncomeLevelsConfig::randomItemsNumberIncome);
    record.Member(6, "RandomItemsRewards", &IdleIncomeLevelsConfig::randomItemsRewards);
    record.Key(&IdleIncomeLevelsConfig::level);
}

void IdleIncomeConfig::Describe(Record<IdleIncomeConfig>& record) {
    record.Member(1, "IsFeatureActive", &IdleIncomeConfig::isFeatureActive);
    record.Member(2, "LimitDuration", &IdleIncomeConfig::limitDuration);
    record.Member(3, "VettleDropPeriod", &IdleIncomeConfig::vettleDropPeriod);
    record.Member(4, "XpDropPeriod", &IdleIncomeConfig::xpDropPeriod);
    record.Member(5, "RandomDropPeriod", &IdleIncomeConfig::randomDropPeriod);
    record.Member(6, "IsActiveAbilityPurchaseMaxPassiveCurrency",
                  &IdleIncomeConfig::isActiveAbilityPurchaseMaxPassiveCurrency);
    record.Member(7, "LimitNPurchasesPerDay", &IdleIncomeConfig::limitNPurchasesPerDay);
    record.Member(8, "MaxPassivePurchasePrice", &IdleIncomeConfig::maxPassivePurchasePrice);
    record.Member(9, "IsActiveAbilityPurchaseMaxPassiveFree", &IdleIncomeConfig::isActiveAbilityPurchaseMaxPassiveFree);
    record.Member(10, "LimitNPurchasesPerDayFree", &IdleIncomeConfig::limitNPurchasesPerDayFree);
}

} // namespace vettle
