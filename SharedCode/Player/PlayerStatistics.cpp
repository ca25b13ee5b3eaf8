#include "SharedCode/Player/PlayerStatistics.h"

#include "Platform/Records/Record.h"

namespace vettle {

void PlayerStatistics::Describe(Record<PlayerStatistics>& record) {
    record.Member(101, "TotalActiveDays", &PlayerStatistics::totalActiveDays);
    record.Member(102, "LastLoginDate", &PlayerStatistics::lastLoginDate);
}

void RiskyCurrencyAccrual::Describe(Record<RiskyCurrencyAccrual>& record) {
    record.Member(1, "Time", &RiskyCurrencyAccrual::time);
    record.Member(2, "Amount", &RiskyCurrencyAccrual::amount);
}

void RiskyCurrencyAccrualEntry::Describe(Record<RiskyCurrencyAccrualEntry>& record) {
    record.Member(1, "Group", &RiskyCurrencyAccrualEntry::group);
    record.Member(2, "CurrencyType", &RiskyCurrencyAccrualEntry::currencyType);
    record.Member(3, "TotalAccrued", &RiskyCurrencyAccrualEntry::totalAccrued);
    record.Member(4, "RecentAccruals", &RiskyCurrencyAccrualEntry::recentAccruals);
}

void RiskyCurrencyAccrualStats::Describe(Record<RiskyCurrencyAccrualStats>& record) {
    record.Member(1, "Entries", &RiskyCurrencyAccrualStats::entries);
    record.Member(2, "Revision", &RiskyCurrencyAccrualStats::revision);
}

void SessionDeviceData::Describe(Record<SessionDeviceData>& record) {
    record.Member(1, "LastDeviceIdInitiatedSession", &SessionDeviceData::lastDeviceIdInitiatedSession)
        .Flags(ServerOnly);
    record.Member(2, "IsSessionContinuityBroken", &SessionDeviceData::isSessionContinuityBroken)
        .Flags(NoChecksum | Transient);
}

} // namespace vettle
