#pragma once

#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/List.h"
#include "Platform/Values/Owned.h"
#include "SharedCode/IdleIncome/IdleIncomeConfigs.h"

namespace vettle {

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

// One kind of income, with its own period.
struct IdleIncomeStream {
    int IdleIncomeLevelsConfig::* income;
    ModelDuration IdleIncomeConfig::* period;

    // The income until the limit is reached.
    int GetWholeIncome(const IdleIncomeLevelsConfig& level, const IdleIncomeConfig& config, int multiplier) const;
};
inline constexpr IdleIncomeStream kVettleStream{&IdleIncomeLevelsConfig::vettleIncome,
                                                &IdleIncomeConfig::vettleDropPeriod};
inline constexpr IdleIncomeStream kExperienceStream{&IdleIncomeLevelsConfig::xpIncome, &IdleIncomeConfig::xpDropPeriod};
inline constexpr IdleIncomeStream kItemStream{&IdleIncomeLevelsConfig::randomItemsNumberIncome,
                                              &IdleIncomeConfig::randomDropPeriod};

} // namespace vettle
