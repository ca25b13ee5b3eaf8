#include "SharedCode/Currencies/RechargeablesData.h"

#include "Platform/Records/Record.h"
#include "SharedCode/Currencies/EconomyConfigs.h"

namespace vettle {

void RechargeableModel::Describe(Record<RechargeableModel>& record) {
    record.Member(1, "RechargeableConfig", &RechargeableModel::rechargeableConfig);
    record.Member(2, "RechargeStartTime", &RechargeableModel::rechargeStartTime);
}

void RechargeablesData::Describe(Record<RechargeablesData>& record) {
    record.Member(1, "ActiveRechargeables", &RechargeablesData::activeRechargeables);
}

} // namespace vettle
