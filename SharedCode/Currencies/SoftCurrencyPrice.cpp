#include "SharedCode/Currencies/SoftCurrencyPrice.h"

#include "Platform/Records/Record.h"
#include "Platform/Values/Wrapping.h"
#include "SharedCode/Currencies/CurrenciesData.h"
#include "SharedCode/Player/PlayerModel.h"

namespace vettle {

bool SoftCurrencyPrice::IsEnough(const PlayerModel& player) const {
    return player.Currencies().IsEnough(currencyType, amount);
}

void SoftCurrencyPrice::Spend(PlayerModel& player, const RewardSource& source) const {
    player.Currencies().AddCurrency(currencyType, WrappingSubtract(0, amount), player, source);
}

void SoftCurrencyPrice::Describe(Record<SoftCurrencyPrice>& record) {
    record.Member(1, "CurrencyType", &SoftCurrencyPrice::currencyType);
    record.Member(2, "Amount", &SoftCurrencyPrice::amount);
}

} // namespace vettle
