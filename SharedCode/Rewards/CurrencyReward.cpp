#include "SharedCode/Rewards/CurrencyReward.h"

#include "Platform/Records/Record.h"

namespace vettle {

void CurrencyReward::Describe(Record<CurrencyReward>& record) {
    record.Code(5);
    record.Member(1, "_type", &CurrencyReward::type);
    record.Member(2, "_amount", &CurrencyReward::amount);
}

} // namespace vettle
