#pragma once

#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/List.h"
#include "Platform/Values/OrderedSet.h"
#include "Platform/Values/Owned.h"
#include "Platform/Values/Text.h"

namespace vettle {

struct CurrencySaveData;

struct CurrenciesData {
    List<Owned<CurrencySaveData>> currencies = Empty;

    static void Describe(Record<CurrenciesData>& record);
};

struct BonusCurrenciesData {
    OrderedSet<Text> claimedBonusCurrencies = Empty;

    static void Describe(Record<BonusCurrenciesData>& record);
};

} // namespace vettle
