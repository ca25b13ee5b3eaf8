#pragma once

#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/EpochTime.h"
#include "Platform/Values/Owned.h"

namespace vettle {

struct MetaResourcePrice;

struct IdleIncomeConfig {
    bool isFeatureActive = false;
    ModelDuration limitDuration;
    ModelDuration vettleDropPeriod;
    ModelDuration xpDropPeriod;
    ModelDuration randomDropPeriod;
    bool isActiveAbilityPurchaseMaxPassiveCurrency = false;
    int limitNPurchasesPerDay = 0;
    Owned<MetaResourcePrice> maxPassivePurchasePrice;
    bool isActiveAbilityPurchaseMaxPassiveFree = false;
    int limitNPurchasesPerDayFree = 0;

    static void Describe(Record<IdleIncomeConfig>& record);
};

} // namespace vettle
