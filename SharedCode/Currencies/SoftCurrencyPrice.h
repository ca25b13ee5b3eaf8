#pragma once

#include "Platform/Records/RecordFwd.h"
#include "SharedCode/Config/GameEnums.h"

namespace vettle {

struct SoftCurrencyPrice {
    CurrenciesType currencyType{};
    int amount = 0;

    static void Describe(Record<SoftCurrencyPrice>& record);
};

} // namespace vettle
