#pragma once

#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/Enum.h"
#include "Platform/Values/EpochTime.h"
#include "Platform/Values/List.h"
#include "Platform/Values/Owned.h"
#include "Platform/Values/Text.h"
#include "SharedCode/Config/GameEnums.h"

namespace vettle {

VETTLE_ENUM(RiskyCurrencyTransactionGroup, Cheat = 0, Tutorial, SagaMilestones);

struct PlayerStatistics {
    int totalActiveDays = 0;
    EpochTime lastLoginDate;

    static void Describe(Record<PlayerStatistics>& record);
};

struct RiskyCurrencyAccrual {
    EpochTime time;
    std::int64_t amount = 0;

    static void Describe(Record<RiskyCurrencyAccrual>& record);
};

struct RiskyCurrencyAccrualEntry {
    RiskyCurrencyTransactionGroup group{};
    CurrenciesType currencyType{};
    std::int64_t totalAccrued = 0;
    List<Owned<RiskyCurrencyAccrual>> recentAccruals = Empty;

    static void Describe(Record<RiskyCurrencyAccrualEntry>& record);
};

struct RiskyCurrencyAccrualStats {
    List<Owned<RiskyCurrencyAccrualEntry>> entries = Empty;
    int revision = 0;

    static void Describe(Record<RiskyCurrencyAccrualStats>& record);
};

struct SessionDeviceData {
    Text lastDeviceIdInitiatedSession;
    bool isSessionContinuityBroken = false;

    static void Describe(Record<SessionDeviceData>& record);
};

} // namespace vettle
