#include "Platform/Model/PlayerStatisticsBase.h"

#include "Platform/Records/Record.h"

namespace vettle {

void PlayerStatisticsBase::Describe(Record<PlayerStatisticsBase>& record) {
    record.Member(1, "CreatedAt", &PlayerStatisticsBase::createdAt);
    record.Member(2, "LastLoginAt", &PlayerStatisticsBase::lastLoginAt);
    record.Member(3, "TotalLogins", &PlayerStatisticsBase::totalLogins);
    record.Member(4, "TotalDesyncs", &PlayerStatisticsBase::totalDesyncs);
    record.Member(6, "InitialClientVersion", &PlayerStatisticsBase::initialClientVersion);
    record.Member(7, "LastImportAt", &PlayerStatisticsBase::lastImportAt);
}

} // namespace vettle
