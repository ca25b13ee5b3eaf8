#include "SharedCode/IdleIncome/IdleIncomeLevelsConfig.h"

#include "Platform/Records/Record.h"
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

} // namespace vettle
