#pragma once

#include "Platform/Records/ConfigRow.h"
#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/Enum.h"
#include "Platform/Values/EpochTime.h"
#include "Platform/Values/OrderedMap.h"
#include "Platform/Values/Owned.h"
#include "SharedCode/Config/GameEnums.h"

namespace vettle {

struct RechargeableConfig;

VETTLE_NAMED_ENUM(SynchResult, "RechargeablesData.SynchResult", NothingChanged = 0, RechargeableAdded,
                  RechargeableRemoved);

struct RechargeableModel {
    ConfigPtr<RechargeableConfig> rechargeableConfig;
    EpochTime rechargeStartTime;

    static void Describe(Record<RechargeableModel>& record);
};

struct RechargeablesData {
    OrderedMap<CurrenciesType, Owned<RechargeableModel>> activeRechargeables = Empty;

    static void Describe(Record<RechargeablesData>& record);
};

} // namespace vettle
