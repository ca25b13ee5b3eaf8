#pragma once

#include "Platform/Records/RecordFwd.h"
#include "SharedCode/Config/GameEnums.h"
#include "SharedCode/Rewards/PlayerReward.h"

namespace vettle {

struct CurrencyReward : PlayerReward {
    CurrenciesType type{};
    int amount = 0;

    static void Describe(Record<CurrencyReward>& record);
};

} // namespace vettle
