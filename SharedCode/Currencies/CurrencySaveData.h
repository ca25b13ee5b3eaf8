#pragma once

#include "Platform/Records/RecordFwd.h"
#include "SharedCode/Config/GameEnums.h"

namespace vettle {

struct CurrencySaveData {
    CurrenciesType type{};
    int amount = 0;

    static void Describe(Record<CurrencySaveData>& record);
};

} // namespace vettle
