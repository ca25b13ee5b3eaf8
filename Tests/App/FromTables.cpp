#include "Tests/App/FromTables.h"

#include "SharedCode/Config/ServerGameConfig.h"
#include "SharedCode/League/LeagueConfigs.h"
#include "Simulation/SimulatedPlayer.h"

namespace vettle {

static Round NextOf(const ScheduleBase& schedule, UtcTime after) {
    const auto round = schedule.NextAfter(EpochTime(std::chrono::floor<std::chrono::milliseconds>(after)), {}).value();
    return {round.startsAt.ToChrono(), round.endsAt.ToChrono()};
}

Round NextRound(const char* event, UtcTime after) {
    return NextOf(*GameContent::Get().operations->events[event].schedule, after);
}

Round NextLeagueSeason(UtcTime after) { return NextOf(*LeagueRules().schedule, after); }

const DayByDayEventContent& GetDayByDayContent(const char* event) {
    return *dynamic_cast<const ServerGameConfig&>(*GameContent::Get().server).dayByDayTemplates[event].content;
}

const TournamentLeagueConfig& LeagueRules() { return *GameContent::Get().config->tournamentLeagueConfigs.begin(); }

int LeagueReward(int place, CurrenciesType type) {
    const TournamentLeagueRewardsInfo& rewards = *LeagueRules().rewardsInfo;
    int amount = AmountIn(rewards.seasonRewards, type);
    for (const auto& places : rewards.placementRewards)
        if (places->range->min <= place && place <= places->range->max) amount += AmountIn(places->rewards, type);
    return amount;
}

} // namespace vettle
