#include "SharedCode/Currencies/SoftCurrencyPrice.h"

#include "Platform/Records/Record.h"

namespace vettle {

void SoftCurrencyPrice::Describe(Record<SoftCurrencyPrice>& record) {
    record.Member(1, "CurrencyType", &SoftCurrencyPrice::currencyType);
    record.Member(2, "Amount", &SoftCurrencyPrice::amount);
}

} // namespace vettle
