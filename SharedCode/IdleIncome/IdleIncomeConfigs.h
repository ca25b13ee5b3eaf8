#pragma once

#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/EpochTime.h"
#include "Platform/Values/List.h"
#include "Platform/Values/Owned.h"

namespace vettle {

struct MetaResourcePrice;
struct PlayerReward;

struct IdleIncomeReward {
    Poly<PlayerReward> reward;
    int weight = 0;

    static void Describe(Record<IdleIncomeReward>& record);
};

struct IdleIncomeLevelsConfig {
    int level = 0;
    int unlockCostByStars = 0;
    int vettleIncome = 0;
    int xpIncome = 0;
    int randomItemsNumberIncome = 0;
    List<Owned<IdleIncomeReward>> randomItemsRewards;

    static void Describe(Record<IdleIncomeLevelsConfig>& record);
};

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
