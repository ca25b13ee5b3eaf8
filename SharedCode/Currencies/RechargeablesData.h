#pragma once

#include "Platform/Records/ConfigRow.h"
#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/Enum.h"
#include "Platform/Values/EpochTime.h"
#include "Platform/Values/OrderedMap.h"
#include "Platform/Values/Owned.h"
#include "SharedCode/Config/GameEnums.h"

namespace vettle {

struct PlayerModel;
struct RechargeableConfig;

VETTLE_NAMED_ENUM(SynchResult, "RechargeablesData.SynchResult", NothingChanged = 0, RechargeableAdded,
                  RechargeableRemoved);

struct RechargeableModel {
    ConfigPtr<RechargeableConfig> rechargeableConfig;
    EpochTime rechargeStartTime;

    EpochTime FinishTime() const;
    static void Describe(Record<RechargeableModel>& record);
};

// Currencies below their limit, which refill over time.
struct RechargeablesData {
    OrderedMap<CurrenciesType, Owned<RechargeableModel>> activeRechargeables = Empty;

    void OnCurrencyUpdated(CurrenciesType type, PlayerModel& player);
    // Adds at most one portion to each currency. After a long absence, it takes several ticks to catch up.
    void TickRechargeables(PlayerModel& player);

    static void Describe(Record<RechargeablesData>& record);

private:
    SynchResult SynchRechargeableState(const RechargeableConfig& config, int amount, PlayerModel& player);
};

} // namespace vettle
