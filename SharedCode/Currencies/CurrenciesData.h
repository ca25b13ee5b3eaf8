#pragma once

#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/List.h"
#include "Platform/Values/OrderedSet.h"
#include "Platform/Values/Owned.h"
#include "Platform/Values/Text.h"
#include "SharedCode/Analytics/DeferredAnalyticsModel.h"
#include "SharedCode/Config/GameEnums.h"

namespace vettle {

struct PlayerModel;
struct RewardSource;

struct CurrencySaveData {
    CurrenciesType type{};
    int amount = 0;

    static void Describe(Record<CurrencySaveData>& record);
};

// The player's balance of each currency. Each change is reported to the client, open tasks and analytics. It also
// starts or stops the refill of a rechargeable currency.
struct CurrenciesData {
    List<Owned<CurrencySaveData>> currencies = Empty; // a currency gets an entry with its first change

    int GetAmount(CurrenciesType type) const;
    bool IsEnough(CurrenciesType type, int required) const;

    // Adds a signed amount without checking the balance. To spend, call `IsEnough` first, or use `TrySpend`.
    void AddCurrency(CurrenciesType type, int amount, PlayerModel& player, const RewardSource& source,
                     AnalyticsDispatch dispatch = AnalyticsDispatch::Stream);
    bool TrySpend(CurrenciesType type, int amount, PlayerModel& player, const RewardSource& source);
    void SetCurrency(CurrenciesType type, int amount, PlayerModel& player, const RewardSource& source);

    static void Describe(Record<CurrenciesData>& record);

private:
    friend struct RechargeablesData;
    // Does not start or stop refills.
    void Change(CurrenciesType type, int newAmount, PlayerModel& player, const RewardSource& source,
                AnalyticsDispatch dispatch);
    const CurrencySaveData* Find(CurrenciesType type) const;
};

// One-time grants that the player has claimed.
struct BonusCurrenciesData {
    OrderedSet<Text> claimedBonusCurrencies = Empty;

    static void Describe(Record<BonusCurrenciesData>& record);
};

} // namespace vettle
