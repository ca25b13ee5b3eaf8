#include "SharedCode/Player/PlayerStatistics.h"

#include "Platform/Records/Record.h"
#include "SharedCode/Player/PlayerModel.h"

namespace vettle {

bool PlayerStatistics::CalculateTotalActiveDays(const PlayerModel& player) {
    const auto day = [](EpochTime time) { return std::chrono::floor<std::chrono::days>(time.ToChrono()); };
    const auto& logins = player.loginHistory; // includes the login of this session
    const bool isNewDay =
        logins.Size() < 2 ? totalActiveDays <= 0 : day(player.Now()) > day(logins[logins.Size() - 2]->timestamp);
    if (isNewDay) totalActiveDays = logins.Size() < 2 ? 1 : totalActiveDays + 1;
    return isNewDay;
}

void PlayerStatistics::Describe(Record<PlayerStatistics>& record) {
    record.Base<PlayerStatisticsBase>();
    record.Member(101, "TotalActiveDays", &PlayerStatistics::totalActiveDays);
    record.Member(102, "LastLoginDate", &PlayerStatistics::lastLoginDate);
}

} // namespace vettle
