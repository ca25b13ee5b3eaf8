#include "Simulation/SimulatedMonth.h"

#include "SharedCode/Currencies/CurrenciesData.h"
#include "SharedCode/TrophyRoad/TrophyRoadData.h"

namespace vettle {

const SimulatedLife kOneVisit{"one visit a day", {20}};
const SimulatedLife kThreeVisits{"three visits a day", {8, 13, 21}};
const SimulatedLife kTenVisits{"ten visits a day", {7, 8, 10, 12, 13, 15, 17, 19, 21, 23}};

double MeanOf(const SimulatedPlayers& players, const std::function<double(SimulatedPlayer&)>& of) {
    double sum = 0;
    for (const auto& player : players) sum += of(*player);
    return sum / static_cast<double>(players.size());
}

SimulatedPlayers MakeSimulatedPlayers(int count, int firstSeed) {
    SimulatedPlayers players;
    for (int i = 0; i < count; ++i) players.push_back(std::make_unique<SimulatedPlayer>(firstSeed + i));
    return players;
}

void PrintFights(SimulatedPlayers& players, const std::string& name) {
    std::printf("%-22s %5s %8s %8s %8s %8s\n", name.c_str(), "won", "attempts", "defeats", "power", "day");
    for (int number = 1;; ++number) {
        FightHistory sum;
        int won = 0, tried = 0;
        for (const auto& player : players) {
            const FightHistory& one = player->fightHistory[Format("{0} {1}", name, number)];
            tried += one.attempts > 0;
            if (one.day == 0) continue;
            ++won;
            sum.attempts += one.attempts;
            sum.defeats += one.defeats;
            sum.power += one.power;
            sum.day += one.day;
        }
        if (tried == 0 && number > 3) return; // the tutorial wins the first three levels, so they have no attempts
        const double count = std::max(1, won);
        std::printf("%22d %5d %8.1f %8.1f %8.0f %8.1f\n", number, won, sum.attempts / count, sum.defeats / count,
                    sum.power / count, sum.day / count);
    }
}

void PrintIncome(const SimulatedPlayers& players, int days) {
    const std::array items{"Vettle", "Vuvo", "PrintKey", "Didivar", "Battergy"};
    const auto print = [&](const char* title, SimulatedPlayer::Amounts SimulatedPlayer::* amounts) {
        std::set<std::string> sources;
        for (const auto& player : players)
            for (const auto& [source, sum] : (*player).*amounts) sources.insert(source);
        std::printf("%-20s", title);
        for (const char* item : items) std::printf(" %9s", item);
        std::printf("   a day\n");
        for (const std::string& source : sources) {
            std::printf("%-20s", source.c_str());
            for (const char* item : items)
                std::printf(" %9.1f",
                            MeanOf(players, [&](auto& player) { return (player.*amounts)[source][item]; }) / days);
            std::printf("\n");
        }
    };
    print("income", &SimulatedPlayer::income);
    print("spent", &SimulatedPlayer::spending);
}

void PrintRefusals(const SimulatedPlayers& players) {
    std::map<std::string, int> sums;
    for (const auto& player : players)
        for (const auto& [action, count] : player->refusals) sums[action] += count;
    for (const auto& [action, count] : sums)
        std::printf("refused %6.1f times: %s\n", static_cast<double>(count) / static_cast<double>(players.size()),
                    action.c_str());
}

void SimulateDays(const SimulatedLife& life, SimulatedPlayers& players, int days,
                  const std::function<void(double day)>& beforeVisit) {
    struct Column {
        const char* name;
        std::function<double(SimulatedPlayer&)> of;
        bool isDailyChange = false; // prints the day's increase instead of the total
    };
    const auto levels = [](LevelDifficulty difficulty) {
        return [difficulty](SimulatedPlayer& player) { return player.LevelsWon(difficulty); };
    };
    const auto owned = [](CurrenciesType type) {
        return [type](SimulatedPlayer& player) { return player.Currencies().GetAmount(type); };
    };
    const auto done = [](int SimulatedTotals::* what) {
        return [what](SimulatedPlayer& player) { return player.playerTotals.*what; };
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
        Column{"fights", done(&SimulatedTotals::fights), true},
        Column{"defeats", done(&SimulatedTotals::defeats), true},
        Column{"repeats", done(&SimulatedTotals::repeats), true},
        Column{"lost", done(&SimulatedTotals::lostRepeats), true},
        Column{"upgrades", done(&SimulatedTotals::levelUps), true},
        Column{"ranks", done(&SimulatedTotals::ranks), true},
        Column{"artifact", done(&SimulatedTotals::artifactLevels), true},
        Column{"chests", done(&SimulatedTotals::chests), true},
        Column{"idle", done(&SimulatedTotals::idleVisits), true},
    };
    for (const auto& player : players) player->habits = life.habits;
    std::printf("%s\nday", life.name);
    for (const Column& column : columns) std::printf(" %8s", column.name);
    std::printf("\n");
    std::array<double, columns.size()> before{};
    for (std::size_t i = 0; i < columns.size(); ++i) before[i] = MeanOf(players, columns[i].of);
    const int daysBefore = static_cast<int>(std::ceil(players.front()->Days()));
    for (int day = daysBefore + 1; day <= daysBefore + days; ++day) {
        for (const auto& player : players)
            for (const auto& [when, offer] : life.purchases)
                if (when == day) player->Buy(OfferId(offer));
        for (const int hour : life.visits) {
            const double now = day - 1 + hour / 24.0;
            beforeVisit(now);
            for (const auto& player : players) player->VisitOn(now);
        }
        std::printf("%3d", day);
        for (std::size_t i = 0; i < columns.size(); ++i) {
            const double now = MeanOf(players, columns[i].of), then = std::exchange(before[i], now);
            std::printf(" %8.1f", columns[i].isDailyChange ? now - then : now);
        }
        std::printf("\n");
        std::fflush(stdout);
    }
}

} // namespace vettle
