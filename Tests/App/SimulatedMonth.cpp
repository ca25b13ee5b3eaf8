/*
 * Runs a group of simulated players through the same daily routine and prints the averages as text
 * tables. The players are made first and handed to Live, which moves them on visit by visit; the
 * tables of fights and income then read what has gathered in those same players. Live and the
 * income table divide by the size of the group, so it must hold at least one player.
 */
#include "Tests/App/SimulatedMonth.h"

#include "SharedCode/Currencies/CurrenciesData.h"
#include "SharedCode/TrophyRoad/TrophyRoadData.h"

namespace vettle {

// The hours away add up to 23 in each of these lives, which leaves about an hour for play. A day
// in Live is one round through the list; the clock isn't brought to a full 24 hours but moves by
// these hours and by what the fights take.
const SimulatedLife kThreeVisits{"three visits a day", {10, 5, 8}};
const SimulatedLife kOneVisit{"one visit a day", {23}};
const SimulatedLife kNarrowVisits{"two visits a day, for campaign and towers alone", {14, 9}, {}, true};
const SimulatedLife kPayingVisits{
    "three visits a day, and he pays",
    {10, 5, 8},
    {{1, "starter_pack"}, {3, "vuvo_500"}, {8, "weekly_pack"}, {15, "weekly_pack"}, {22, "weekly_pack"}}};

template <class Of> static double MeanOf(const SimulatedPlayers& players, Of of) {
    double sum = 0;
    for (const auto& player : players) sum += static_cast<double>(of(*player));
    return sum / static_cast<double>(players.size());
}

int AskedFor(const char* variable, int usual) {
    // A variable that is set but holds no number gives 0, not the usual value, since atoi reports
    // no error.
    const char* const asked = std::getenv(variable);
    return asked ? std::atoi(asked) : usual;
}

SimulatedPlayers MakeSimulatedPlayers(int count) {
    SimulatedPlayers players;
    for (int seed = 1; seed <= count; ++seed) players.push_back(std::make_unique<SimulatedPlayer>(seed));
    return players;
}

void PrintFights(SimulatedPlayers& players, const std::string& name) {
    std::printf("%-22s %5s %8s %8s %8s %8s\n", name.c_str(), "won", "attempts", "defeats", "power", "day");
    for (int number = 1;; ++number) {
        FightStory sum;
        int won = 0, tried = 0;
        for (const auto& player : players) {
            const FightStory& one = player->story[Format("{0} {1}", name, number)];
            tried += one.attempts > 0;
            // Day 0 marks a fight not yet won. Such a player may count as having tried, but his
            // attempts stay out of the averages: if 5 tried and 3 won, the sums are divided by 3.
            if (one.day == 0) continue;
            ++won;
            sum.attempts += one.attempts;
            sum.defeats += one.defeats;
            sum.power += one.power;
            sum.day += one.day;
        }
        if (tried == 0 && number > 3) return; // the tutorial has won the first three levels
        // Nobody may have won a fight that some have tried; the 1 then avoids a division by zero
        // and the row shows zeros.
        const double count = std::max(1, won);
        std::printf("%22d %5d %8.1f %8.1f %8.0f %8.1f\n", number, won, sum.attempts / count, sum.defeats / count,
                    sum.power / count, sum.day / count);
    }
}

void PrintIncome(const SimulatedPlayers& players, int days) {
    const std::array items{"Vettle", "Vuvo", "PrintKey", "Didivar", "Battergy"};
    const auto print = [&](const char* title, SimulatedPlayer::Amounts SimulatedPlayer::* amounts) {
        std::set<std::string> sources;
        // Sources are gathered from all players first, because one may have a source that another
        // lacks; the set also sorts the rows by name.
        for (const auto& player : players)
            for (const auto& [source, sum] : (*player).*amounts) sources.insert(source);
        std::printf("%-20s", title);
        for (const char* item : items) std::printf(" %9s", item);
        std::printf("   a day\n");
        for (const std::string& source : sources) {
            std::printf("%-20s", source.c_str());
            // Totals become a daily mean: 300 and 100 from two players over 10 days print as 200 /
            // 10 = 20.0.
            for (const char* item : items)
                std::printf(" %9.1f",
                            MeanOf(players, [&](auto& player) { return (player.*amounts)[source][item]; }) / days);
            std::printf("\n");
        }
    };
    print("income", &SimulatedPlayer::income);
    print("spent", &SimulatedPlayer::spending);
}

void Live(const SimulatedLife& life, SimulatedPlayers& players, int days,
          const std::function<void(double day)>& beforeVisit) {
    struct Column {
        const char* name;
        std::function<double(SimulatedPlayer&)> of;
        bool isOfTheDay = false; // what has come on top
    };
    const auto levels = [](LevelDifficulty difficulty) {
        return [difficulty](SimulatedPlayer& player) { return player.LevelsWon(difficulty); };
    };
    const auto owned = [](CurrenciesType type) {
        return [type](SimulatedPlayer& player) { return player.Currencies().GetAmount(type); };
    };
    const auto done = [](int SimulatedDeeds::* what) {
        return [what](SimulatedPlayer& player) { return player.deeds.*what; };
    };
    const std::array columns{
        Column{"easy", levels(LevelDifficulty::Easy)},
        Column{"normal", levels(LevelDifficulty::Normal)},
        Column{"hard", levels(LevelDifficulty::Hard)},
        Column{"rooms", [](SimulatedPlayer& player) { return player.TowerRoomsWon(); }},
        Column{"road", [](SimulatedPlayer& player) { return player.TrophyRoad().playerLevel; }},
        Column{"XP", [](SimulatedPlayer& player) { return player.TrophyRoad().currentPlayerExperience; }},
        Column{"power", [](SimulatedPlayer& player) { return player.TotalPower(); }},
        Column{"Vettle", owned(CurrenciesType::Vettle)},
        Column{"Vuvo", owned(CurrenciesType::Vuvo)},
        Column{"Didivar", owned(CurrenciesType::Didivar)},
        Column{"fights", done(&SimulatedDeeds::fights), true},
        Column{"defeats", done(&SimulatedDeeds::defeats), true},
        Column{"repeats", done(&SimulatedDeeds::repeats), true},
        Column{"upgrades", done(&SimulatedDeeds::levelUps), true},
        Column{"ranks", done(&SimulatedDeeds::ranks), true},
        Column{"chests", done(&SimulatedDeeds::chests), true},
        Column{"idle", done(&SimulatedDeeds::idleVisits), true},
    };
    for (const auto& player : players) player->isNarrow = life.isNarrow;
    std::printf("%s\nday", life.name);
    for (const Column& column : columns) std::printf(" %8s", column.name);
    std::printf("\n");
    std::array<double, columns.size()> before{};
    // Taken before day 1, so that what the counters already held doesn't count as that day's work.
    for (std::size_t i = 0; i < columns.size(); ++i) before[i] = MeanOf(players, columns[i].of);
    for (int day = 1; day <= days; ++day) {
        for (const auto& player : players)
            for (const auto& [when, offer] : life.purchases)
                if (when == day) player->Buy(OfferId(offer));
        for (std::size_t visit = 0; visit < life.hoursAway.size(); ++visit) {
            // The time is in days from 0: the second of three visits on day 2 gives 1 + 1/3 =
            // 1.33. The call comes once per visit, before any player makes it.
            beforeVisit(day - 1 + static_cast<double>(visit) / static_cast<double>(life.hoursAway.size()));
            for (const auto& player : players) player->Visit(ModelDuration{3'600'000} * life.hoursAway[visit]);
        }
        std::printf("%3d", day);
        for (std::size_t i = 0; i < columns.size(); ++i) {
            // The exchange hands back yesterday's mean and stores today's, so a counter that goes
            // from 40 to 52 shows 12.0.
            const double now = MeanOf(players, columns[i].of), then = std::exchange(before[i], now);
            std::printf(" %8.1f", columns[i].isOfTheDay ? now - then : now);
        }
        std::printf("\n");
        std::fflush(stdout);
    }
}

} // namespace vettle
