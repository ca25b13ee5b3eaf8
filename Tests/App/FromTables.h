// Values from the current game tables, so that tests still hold after a designer changes the tables.
#pragma once

#include "Platform/Engine/Core/WallClock.h"
#include "SharedCode/Config/GameEnums.h"
#include "SharedCode/Rewards/CurrencyReward.h"

namespace vettle {

struct DayByDayEventContent;
struct TournamentLeagueConfig;

struct Round {
    UtcTime startsAt, endsAt;
};
Round NextRound(const char* event, UtcTime after);
Round NextLeagueSeason(UtcTime after);

const DayByDayEventContent& GetDayByDayContent(const char* event);
const TournamentLeagueConfig& LeagueRules();
int LeagueReward(int place, CurrenciesType type); // at the end of a season; the first place is 1

template <class Reward> int AmountIn(const List<Poly<Reward>>& rewards, CurrenciesType type) {
    int amount = 0;
    for (const Poly<Reward>& reward : rewards)
        if (const auto* const currency = reward.template As<CurrencyReward>(); currency && currency->type == type)
            amount += currency->amount;
    return amount;
}

} // namespace vettle
