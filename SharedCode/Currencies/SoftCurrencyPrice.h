#pragma once

#include "Platform/Records/RecordFwd.h"
#include "SharedCode/Config/GameEnums.h"

namespace vettle {

struct PlayerModel;
struct RewardSource;

struct SoftCurrencyPrice {
    CurrenciesType currencyType{};
    int amount = 0;

    bool IsEnough(const PlayerModel& player) const;
    // Does not check the balance: call `IsEnough` first.
    void Spend(PlayerModel& player, const RewardSource& source) const;

    static void Describe(Record<SoftCurrencyPrice>& record);
};

} // namespace vettle
