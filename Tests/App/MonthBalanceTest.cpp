// How players fare in their first month: what they win, own and get, and what each visit has to offer.
#include "Platform/Engine/Core/Loop.h"
#include "SharedCode/Currencies/CurrenciesData.h"
#include "SharedCode/TrophyRoad/TrophyRoadData.h"
#include "Tests/App/SimulatedPlayer.h"

#include <gtest/gtest.h>

namespace vettle {
namespace {

constexpr ModelDuration kHour{3'600'000};

struct Life {
    const char* name;
    std::vector<int> hoursAway;                              // before each visit of a day; the rest of it he plays
    std::vector<std::pair<int, const char*>> purchases = {}; // by day
};

const Life kThreeVisits{"three visits a day", {10, 5, 8}};
const Life kOneVisit{"one visit a day", {23}};
const Life kPaying{
    "three visits a day, and he pays",
    {10, 5, 8},
    {{1, "starter_pack"}, {3, "vuvo_500"}, {8, "weekly_pack"}, {15, "weekly_pack"}, {22, "weekly_pack"}}};

int Asked(const char* variable, int usual) {
    const char* const asked = std::getenv(variable);
    return asked ? std::atoi(asked) : usual;
}

using Crowd = std::vector<std::unique_ptr<SimulatedPlayer>>;

template <class Of> double Mean(const Crowd& players, Of of) {
    double sum = 0;
    for (const auto& player : players) sum += static_cast<double>(of(*player));
    return sum / static_cast<double>(players.size());
}

void PrintIncome(const Crowd& players, int days) {
    const std::array items{"Vettle", "Vuvo", "PrintKey", "Didivar"};
    const auto print = [&](const char* title, SimulatedPlayer::Amounts SimulatedPlayer::* amounts) {
        std::set<std::string> sources;
        for (const auto& player : players)
            for (const auto& [source, sum] : (*player).*amounts) sources.insert(source);
        std::printf("%-26s %9s %9s %9s %9s   a day\n", title, items[0], items[1], items[2], items[3]);
        for (const std::string& source : sources) {
            std::array<double, items.size()> sums{};
            for (std::size_t i = 0; i < items.size(); ++i)
                sums[i] =
                    Mean(players, [&](SimulatedPlayer& player) { return (player.*amounts)[source][items[i]]; }) / days;
            if (std::ranges::any_of(sums, [](double sum) { return sum >= 0.05; }))
                std::printf("%-26s %9.0f %9.1f %9.1f %9.1f\n", source.c_str(), sums[0], sums[1], sums[2], sums[3]);
        }
    };
    print("income", &SimulatedPlayer::income);
    print("spent", &SimulatedPlayer::spending);
}

// The means of all players. Idle visits are those without a new victory or a better module.
Crowd Live(const Life& life, int count, int days) {
    Crowd players;
    for (int seed = 1; seed <= count; ++seed) players.push_back(std::make_unique<SimulatedPlayer>(seed));
    const auto owned = [&](CurrenciesType type) {
        return Mean(players, [&](SimulatedPlayer& player) { return player.Currencies().GetAmount(type); });
    };
    std::printf("%s\n%3s %5s %6s %5s %5s %5s %7s %7s %5s %5s %5s %5s %5s %5s %5s %5s %5s %5s\n", life.name, "day",
                "easy", "normal", "hard", "tower", "road", "power", "Vettle", "Vuvo", "keys", "Didiv", "fight", "lost",
                "again", "level", "rank", "chest", "idle");
    for (int day = 1; day <= days; ++day) {
        std::vector<SimulatedDeeds> before;
        for (const auto& player : players) before.push_back(player->deeds);
        int idle = 0;
        for (const auto& player : players) {
            for (const auto& [when, offer] : life.purchases)
                if (when == day) player->Buy(OfferId(offer));
            for (const int hours : life.hoursAway) {
                const SimulatedDeeds last = player->deeds;
                player->Visit(kHour * hours);
                const SimulatedDeeds& now = player->deeds;
                idle += now.levels + now.rooms + now.levelUps + now.ranks ==
                        last.levels + last.rooms + last.levelUps + last.ranks;
            }
        }
        const auto done = [&](int SimulatedDeeds::* what) {
            double sum = 0;
            for (std::size_t i = 0; i < players.size(); ++i) sum += players[i]->deeds.*what - before[i].*what;
            return sum / static_cast<double>(players.size());
        };
        const auto won = [&](LevelDifficulty difficulty) {
            return Mean(players, [&](auto& player) { return player.LevelsWon(difficulty); });
        };
        std::printf(
            "%3d %5.1f %6.1f %5.1f %5.1f %5.1f %7.0f %7.0f %5.0f %5.1f %5.0f %5.1f %5.1f %5.1f %5.1f %5.1f %5.1f "
            "%5.1f\n",
            day, won(LevelDifficulty::Easy), won(LevelDifficulty::Normal), won(LevelDifficulty::Hard),
            Mean(players, [](auto& player) { return player.TowerRoomsWon(); }),
            Mean(players, [](auto& player) { return player.TrophyRoad().playerLevel; }),
            Mean(players, [](auto& player) { return player.TotalPower(); }), owned(CurrenciesType::Vettle),
            owned(CurrenciesType::Vuvo), owned(CurrenciesType::PrintKey), owned(CurrenciesType::Didivar),
            done(&SimulatedDeeds::fights), done(&SimulatedDeeds::defeats), done(&SimulatedDeeds::repeats),
            done(&SimulatedDeeds::levelUps), done(&SimulatedDeeds::ranks), done(&SimulatedDeeds::chests),
            idle / static_cast<double>(players.size()));
        std::fflush(stdout);
    }
    PrintIncome(players, days);
    return players;
}

//     VETTLE_PLAYERS=20 build/tests/AppTests --gtest_also_run_disabled_tests --gtest_filter='*AMonth'
TEST(MonthBalance, DISABLED_AMonth) {
    const Loop loop;
    const int players = Asked("VETTLE_PLAYERS", 5), days = Asked("VETTLE_DAYS", 30);
    for (const Life* life : {&kThreeVisits, &kOneVisit, &kPaying}) Live(*life, players, days);
}

} // namespace
} // namespace vettle
