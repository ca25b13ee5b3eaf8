#include "SharedCode/IdleIncome/IdleIncomeConfigs.h"

#include "Platform/Records/Record.h"
#include "SharedCode/Currencies/MetaResources.h"

namespace vettle {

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
