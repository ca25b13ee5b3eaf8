// The server's record of currencies that players get from sources which are open to cheating.
#pragma once

#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/Enum.h"
#include "Platform/Values/EpochTime.h"
#include "Platform/Values/List.h"
#include "Platform/Values/Owned.h"
#include "SharedCode/Config/GameEnums.h"

namespace vettle {

// Sources of currency that a changed client could abuse.
VETTLE_ENUM(RiskyCurrencyTransactionGroup, Cheat = 0, Tutorial, SagaMilestones);

// Finds the group by the item type that the client sends with its analytics.
RiskyCurrencyTransactionGroup GroupOfAnalyticsItem(int analyticsItemType);

struct RiskyCurrencyAccrual {
    EpochTime time;
    std::int64_t amount = 0;

    static void Describe(Record<RiskyCurrencyAccrual>& record);
};

struct RiskyCurrencyAccrualEntry {
    static constexpr int kMaxRecentAccruals = 1'000; // a list of more than 16'384 items can't be saved

    RiskyCurrencyTransactionGroup group{};
    CurrenciesType currencyType{};
    std::int64_t totalAccrued = 0;
    List<Owned<RiskyCurrencyAccrual>> recentAccruals = Empty; // oldest first

    void Add(std::int64_t amount, EpochTime now, ModelDuration window);
    void Prune(EpochTime now, ModelDuration window);
    std::int64_t GetAccruedWithin(EpochTime now, ModelDuration window) const;

    static void Describe(Record<RiskyCurrencyAccrualEntry>& record);
};

struct RiskyCurrencyAccrualStats {
    List<Owned<RiskyCurrencyAccrualEntry>> entries = Empty; // one for each group and currency
    int revision = 0;

    void Reset(int newRevision);
    RiskyCurrencyAccrualEntry& GetOrCreateEntry(RiskyCurrencyTransactionGroup group, CurrenciesType currency);

    static void Describe(Record<RiskyCurrencyAccrualStats>& record);
};

} // namespace vettle
