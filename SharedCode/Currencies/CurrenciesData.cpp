#include "SharedCode/Currencies/CurrenciesData.h"

#include "Platform/Records/Record.h"
#include "SharedCode/Currencies/CurrencySaveData.h"

namespace vettle {

void CurrenciesData::Describe(Record<CurrenciesData>& record) {
    record.Member(1, "currencies", &CurrenciesData::currencies);
}

void BonusCurrenciesData::Describe(Record<BonusCurrenciesData>& record) {
    record.Member(1, "_claimedBonusCurrencies", &BonusCurrenciesData::claimedBonusCurrencies);
}

} // namespace vettle
