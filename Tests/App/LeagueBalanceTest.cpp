#include "App/GameHost.h"
#include "Features/League/LeagueSquads.h"
#include "Gameplay/Battles/FightSimulation.h"
#include "Platform/Device/Device.h"
#include "Platform/Engine/Core/Loop.h"
#include "Services/League/TournamentService.h"
#include "Services/Robots/RobotService.h"
#include "Services/Robots/SquadService.h"
#include "Services/Session/TournamentLeagueClient.h"
#include "SharedCode/Config/PowerConstants.h"
#include "SharedCode/League/LeagueBattleActions.h"
#include "SharedCode/League/Matchmaking.h"
#include "SharedCode/League/OpponentTeam.h"
#include "SharedCode/League/TournamentDivisionClientState.h"
#include "SharedCode/League/TournamentDivisionScore.h"
#include "SharedCode/Player/PlayerModel.h"
#include "Simulation/SimulatedPlayer.h"
#include "Tests/App/GetTestOption.h"
#include "Tests/App/GrownPlayer.h"

#include <gtest/gtest.h>

namespace vettle {
namespace {

using namespace std::chrono_literals;

// Plays one season with two visits a day. The player uses only free battles, and always attacks the strongest opponent
// that the squad can probably beat.
struct SeasonPlayer {
    explicit SeasonPlayer(int seed)
        : game({.files = UnlockedPlayer(),
                .date = UtcTime(std::chrono::sys_days(std::chrono::year(2026) / 2 / 16)) + 8h}) {
        game.Run(5s);
        auto& clock = static_cast<TestDevice&>(*game.device).setClock;
        for (int season = 0; season < seed; ++season) { // each season has other opponents
            clock.Set(clock.UtcNow() + 24h * 7);
            game.Run(5s);
        }
    }

    void PlaySeason() {
        auto& clock = static_cast<TestDevice&>(*game.device).setClock;
        while (League().Division()->endsAt - Services().backend.Player().Now() > ModelDuration(13h)) {
            while (League().State()->battleAccess->HasFreeBattles() && Fight()) {
            }
            clock.Set(clock.UtcNow() + 12h);
            game.Run(3s);
        }
    }
    bool Fight() {
        auto& enemies = League().State()->matchmaking->enemies;
        if (enemies.IsNull()) Services().league.RequestRefreshTournamentLeagueEnemies();
        game.Run(400ms);
        const int ours = GetSquadPower(Services().squads.GetSquadRobotContainers());
        int chosen = -1, power = 0, weakest = 1 << 30;
        bool isBeatable = false, isStrong = false;
        for (const auto& enemy : League().State()->matchmaking->enemies) {
            const auto& avatar = League().Division()->TryGetParticipant(enemy.participantId)->playerAvatar;
            const int theirs = GetSquadPower(CreateSquad(&*avatar));
            isBeatable |= theirs < ours;
            isStrong |= theirs > ours;
            const bool isBetter = theirs <= ours * 1.05 ? theirs > power : power == 0 && theirs < weakest;
            if (!isBetter) continue;
            chosen = enemy.participantId;
            (theirs <= ours * 1.05 ? power : weakest) = theirs;
        }
        ++offers;
        mixedOffers += isBeatable && isStrong;
        Services().league.RequestPrepareBattle(chosen);
        game.Run(400ms);
        List<ModuleTemplateId> skeletons = Empty;
        for (const auto& robot : Services().squads.GetSquadRobotContainers())
            if (robot) skeletons.Add(robot->skeletonModule->TemplateId());
        const auto outcome = Services().backend.ExecuteAction(TournamentLeagueSkipBattleAction(std::move(skeletons)));
        EXPECT_EQ(outcome, ActionResult::Success) << outcome.Name();
        ++battles;
        wins += League().State()->activeBattle->result && League().State()->activeBattle->result->isPlayerWinner;
        game.Run(400ms);
        return outcome == ActionResult::Success;
    }
    static TournamentService& League() { return Services().tournament; }

    GameHost game;
    int battles = 0, wins = 0, offers = 0, mixedOffers = 0;
};

// Prints a table with the result of each player.
TEST(LeagueBalance, FreeBattlesAreEnoughForTheUpperHalf) {
    const int players = GetTestOption("VETTLE_PLAYERS", 3);
    int upperHalf = 0, offers = 0, mixed = 0;
    std::printf("%-8s %8s %8s %8s %8s\n", "player", "battles", "won", "cups", "place");
    for (int seed = 1; seed <= players; ++seed) {
        SeasonPlayer player(seed);
        player.PlaySeason();
        const auto* const self = SeasonPlayer::League().FindParticipant();
        ASSERT_TRUE(self);
        std::printf("%-8d %8d %8d %8d %8d\n", seed, player.battles, player.wins, self->playerContribution->score,
                    self->sortOrderIndex + 1);
        upperHalf += self->sortOrderIndex < 10;
        offers += player.offers;
        mixed += player.mixedOffers;
    }
    std::printf("%d of %d offers contain a weaker and a stronger opponent\n", mixed, offers);
    EXPECT_GE(upperHalf * 3, players * 2);
    EXPECT_GT(mixed * 5, offers * 2);
}

struct LeagueBill { // what the league has paid and cost so far
    std::int64_t vuvo = 0, tickets = 0, ticketsSpent = 0;

    explicit LeagueBill(SimulatedPlayer& player) {
        for (auto& [source, sums] : player.income) {
            if (source.starts_with("pvp")) vuvo += sums["Vuvo"];
            tickets += sums["TournamentTicket"];
        }
        for (auto& [source, sums] : player.spending) ticketsSpent += sums["TournamentTicket"];
    }
};

// Victories and fights by the enemy's power, in tenths of the player's own power.
using FightsByPower = std::map<int, std::pair<int, int>>;

void CountAttacks(SimulatedPlayer& player, EpochTime since, FightsByPower& fights) {
    const auto& journal = player.TournamentState()->battleJournal;
    if (!journal) return;
    for (const auto& battle : journal->journal) {
        if (!battle->isPlayerAttacker || battle->scoreDiff->lastActionAt <= since) continue;
        Squad enemy = TournamentDivisionOpponentTeamProvider::CreateFromTournamentData(player.Config(),
                                                                                       *battle->enemyAvatar->squadData);
        const int power = GetSquadPower(enemy, *player.Config().powerConstants).FloorToInt();
        auto& [wins, count] = fights[power * 10 / player.TotalPower()];
        wins += battle->isPlayerWinner;
        ++count;
    }
}

// New league players visit three times a day, and play everything else, too.
TEST(LeagueBalance, NewPlayersReachTheUpperHalfOfTheirFirstFullSeason) {
    Loop loop;
    const int players = GetTestOption("VETTLE_PLAYERS", 1);
    FightsByPower fights;
    double places = 0;
    std::printf("%-8s %8s %8s %8s %8s %8s %8s %8s\n", "player", "power", "battles", "cups", "place", "vuvo", "tickets",
                "spent");
    for (int seed = 1; seed <= players; ++seed) {
        SimulatedPlayer player(seed);
        const auto& seasons = player.TournamentState()->historicalDivisions;
        int visits = 0, before = 0, after = 0;
        const auto visit = [&] {
            const EpochTime left = player.Now();
            player.Visit(ModelDuration(std::array<std::chrono::hours, 3>{10h, 5h, 8h}[visits++ % 3]));
            if (seasons.Size() == 1) CountAttacks(player, left, fights);
        };
        const auto count = [&] {
            int all = 0;
            for (const auto& [ratio, score] : fights) all += score.second;
            return all;
        };
        while (seasons.Size() < 1 && visits < 200) visit(); // the player joins this season after its start
        const LeagueBill start(player);
        const int power = player.TotalPower();
        before = count();
        while (seasons.Size() < 2 && visits < 250) visit();
        after = count();
        ASSERT_GE(seasons.Size(), 2) << "the player has not finished two seasons";
        const LeagueBill end(player);
        const int place = seasons[1]->leaderboardPlacementIndex + 1;
        places += place;
        std::printf("%-8d %8d %8d %8d %8d %8d %8d %8d\n", seed, power, after - before, seasons[1]->playerScore->score,
                    place, static_cast<int>(end.vuvo - start.vuvo), static_cast<int>(end.tickets - start.tickets),
                    static_cast<int>(end.ticketsSpent - start.ticketsSpent));
        std::fflush(stdout);
    }
    for (const auto& [ratio, score] : fights)
        std::printf("against %.1f of the own power: %d of %d\n", ratio / 10.0, score.first, score.second);
    EXPECT_LE(places / players, 10) << "a regular player ends in the upper half";
}

// Real fights show that a squad beats weaker enemies and loses to much stronger ones.
TEST(LeagueBalance, DisplayedPowerPredictsTheWinner) {
    SeasonPlayer player(0);
    const auto fresh = [](RobotContainers robots) {
        std::erase(robots, nullptr);
        for (const auto& robot : robots) robot->UpdateSkills(Services().robots.GetRobotContainerAbilities(*robot));
        return robots;
    };
    const RobotContainers squad = fresh(Services().squads.GetSquadRobotContainers());
    const int ours = GetSquadPower(squad);
    std::map<int, std::pair<int, int>> byRatio; // in tenths of the player's own power: victories and fights
    const SharedGameConfig& config = Services().backend.Player().Config();
    for (const auto& [index, participant] : SeasonPlayer::League().Division()->participants) {
        if (&*participant == SeasonPlayer::League().FindParticipant()) continue;
        const RobotContainers enemy = fresh(CreateSquad(&*participant->playerAvatar));
        auto& [wins, fights] = byRatio[GetSquadPower(enemy) * 10 / ours];
        for (int seed = 0; seed < 10; ++seed, ++fights)
            wins += FightSimulation({squad, LevelContainer(), enemy}, config, {seed, seed}).Result().IsWon();
    }
    for (const auto& [ratio, score] : byRatio) {
        const auto& [wins, fights] = score;
        std::printf("against %.1f of the own power: %d of %d\n", ratio / 10.0, wins, fights);
        if (ratio <= 8) EXPECT_GT(wins * 10, fights * 7);
        if (ratio >= 14) EXPECT_LT(wins * 10, fights * 3);
    }
}

} // namespace
} // namespace vettle
