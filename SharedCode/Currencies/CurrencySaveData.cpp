#include "SharedCode/Currencies/CurrencySaveData.h"

#include "Platform/Records/Record.h"

namespace vettle {

void CurrencySaveData::Describe(Record<CurrencySaveData>& record) {
    record.Member(1, "type", &CurrencySaveData::type);
    record.Member(2, "amount", &CurrencySaveData::amount);
}

} // namespace vettle
