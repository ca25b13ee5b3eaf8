#include "Platform/Backend/Accounts.h"
#include "Platform/Backend/PlayerFile.h"
#include "Platform/Model/PlatformActions.h"
#include "Platform/Model/Schedule.h"
#include "SharedCode/Config/GlobalOptions.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Currencies/CurrenciesData.h"
#include "SharedCode/League/DailyStreak.h"
#include "SharedCode/League/DailyStreakActions.h"
#include "SharedCode/League/LeagueBattleActions.h"
#include "SharedCode/League/LeagueConfigs.h"
#include "SharedCode/League/LeagueMessages.h"
#include "SharedCode/League/LeagueStateActions.h"
#include "SharedCode/League/Matchmaking.h"
#include "SharedCode/League/TournamentDivisionClientState.h"
#include "SharedCode/League/TournamentDivisionModel.h"
#include "SharedCode/League/TournamentDivisionScore.h"
#include "SharedCode/Modules/ModuleActions.h"
#include "SharedCode/Robots/RobotActions.h"
#include "SharedCode/Robots/SquadActions.h"
#include "Tests/App/FromTables.h"
#include "Tests/App/StarterSession.h"
#include "Tests/Support/Writable.h"

namespace vettle {
namespace {

using namespace std::chrono_literals;
using namespace testing;

struct LeagueServerTest : StarterSession {
    LeagueServerTest() {
        Open();
        UnlockLeague();
    }
    TournamentDivisionClientState& League() { return *Player().TournamentState(); }
    TournamentDivisionModel& Division() {
        return dynamic_cast<TournamentDivisionModel&>(*backend->Connection().league.Division());
    }
    const TournamentDivisionParticipantState& Self() {
        return *Division().TryGetParticipant(League().currentDivisionParticipantIdx);
    }
    template <class Request> void Send(const Request& request) {
        backend->Connection().Send(Poly<BackendMessage>(request));
        Pass(300ms);
    }
    void Prepare(int opponent) {
        PlayerTournamentLeaguePrepareBattleRequest request;
        request.enemyParticipantId = opponent;
        Send(request);
    }
    // Prepares and starts a fight against the first offered opponent.
    void Fight() {
        if (League().matchmaking->enemies.IsEmpty()) Send(PlayerRefreshTournamentLeagueEnemiesRequest());
        Prepare(League().matchmaking->enemies[0].participantId);
        ASSERT_EQ(Do(TournamentLeagueStartBattleAction()), ActionResult::Success);
    }
    void LoseConnection() {
        backend->Connection().faults.Set("loss:+ConnectionLost*1");
        Pass(300ms);
        EXPECT_THAT(std::exchange(losses, {}), SizeIs(1));
        backend->Connection().Connect();
        Pass(300ms);
    }
    static int ScoreAfterVictory() {
        return LeagueRules().scoringInfo->startingScore + LeagueRules().scoringInfo->scoreForWin;
    }
    TournamentBattleState BattleState() { return League().activeBattle->battleState; }
};

TEST_F(LeagueServerTest, PlayerJoinsADivisionOfBots) {
    ASSERT_TRUE(backend->Connection().league.Division());
    EXPECT_EQ(Division().participants.Size(), LeagueRules().ranksInfo[0]->divisionSize);
    EXPECT_EQ(Self().playerAvatar->displayName, Player().playerName);
    EXPECT_EQ(League().CurrentDivisionIndex(), Division().divisionIndex);
    for (const auto& [index, participant] : Division().participants)
        if (&*participant != &Self()) EXPECT_FALSE(participant->playerAvatar->squadData->robots.IsEmpty()) << index;

    const EntityId division = Division().entityId;
    Sleep(2h);
    Open();
    Pass(200ms);
    EXPECT_EQ(Division().entityId, division);
    EXPECT_EQ(Self().playerAvatar->displayName, Player().playerName);
    EXPECT_GT(Division().avatarsSynchCheckRate, ModelDuration()) << "the defenders must still be updated";
}

TEST_F(LeagueServerTest, JournalRecordsTheOpponentAndTheCups) {
    Send(PlayerRefreshTournamentLeagueEnemiesRequest());
    ASSERT_EQ(League().matchmaking->enemies.Size(), LeagueRules().matchmakingInfo->enemiesAmount);
    const int opponent = League().matchmaking->enemies[0].participantId;
    int stranger = 0;
    while (League().matchmaking->HasEnemy(stranger)) ++stranger;
    Prepare(stranger);
    EXPECT_EQ(League().activeBattle->battleState, TournamentBattleState::None) << "this opponent was not offered";

    Prepare(opponent);
    ASSERT_EQ(League().activeBattle->battleState, TournamentBattleState::PreBattle);
    const int vettle = Player().Currencies().GetAmount(CurrenciesType::Vettle);
    EXPECT_EQ(Do(TournamentLeagueStartBattleAction()), ActionResult::Success);
    EXPECT_EQ(Do(TournamentLeagueBattleFinishedAction(true)), ActionResult::Success);
    EXPECT_GT(Player().Currencies().GetAmount(CurrenciesType::Vettle), vettle);
    Pass(300ms);
    EXPECT_EQ(Self().playerContribution->score, ScoreAfterVictory());
    ASSERT_EQ(League().battleJournal->journal.Size(), 1);
    const auto& entry = League().battleJournal->journal.Peek();
    EXPECT_TRUE(entry->isPlayerAttacker && entry->isPlayerWinner);
    EXPECT_EQ(entry->scoreDiff->score, LeagueRules().scoringInfo->scoreForWin);
    EXPECT_FALSE(League().matchmaking->HasEnemy(opponent)) << "the next opponents must be new";
    Pass(2s);
    EXPECT_THAT(losses, IsEmpty());
}

// Half of the division is on offer, so one of the last opponents must come again.
TEST_F(LeagueServerTest, NewOpponentsAreOthersAsFarAsPossible) {
    const int offered = LeagueRules().ranksInfo[0]->divisionSize / 2;
    ChangeTables([&](SharedGameConfig& config) {
        Writable(*config.tournamentLeagueConfigs.begin()).matchmakingInfo->enemiesAmount = offered;
    });
    SleepUntil(NextLeagueSeason(device.clock.UtcNow()).startsAt + 1h);
    Open();
    std::set<int> seen;
    for (int list = 0; list < 2; ++list) {
        Send(PlayerRefreshTournamentLeagueEnemiesRequest());
        EXPECT_EQ(League().matchmaking->enemies.Size(), offered);
        for (const auto [opponent] : League().matchmaking->enemies) seen.insert(opponent);
    }
    EXPECT_EQ(std::ssize(seen), Division().participants.Size() - 1) << "all rivals";
}

TEST_F(LeagueServerTest, FightContinuesAfterAShortConnectionLoss) {
    Fight();
    LoseConnection();
    EXPECT_EQ(Do(TournamentLeagueBattleFinishedAction(true)), ActionResult::Success);
    Pass(2s);
    EXPECT_EQ(Self().playerContribution->score, ScoreAfterVictory());
    EXPECT_THAT(losses, IsEmpty());
}

TEST_F(LeagueServerTest, AbandonedFightIsLost) {
    Fight();
    Sleep(1h);
    Open();
    EXPECT_EQ(BattleState(), TournamentBattleState::Finished);
    Fight();
    LoseConnection();
    EXPECT_EQ(BattleState(), TournamentBattleState::Started);
    const int next = League().matchmaking->enemies[1].participantId;
    Prepare(next);
    EXPECT_EQ(BattleState(), TournamentBattleState::PreBattle);
    EXPECT_EQ(League().activeBattle->enemyParticipantId, next);
    int lost = 0;
    for (const auto& battle : League().battleJournal->journal)
        lost += battle->isPlayerAttacker && !battle->isPlayerWinner;
    EXPECT_EQ(lost, 2);
    Pass(2s);
    EXPECT_THAT(losses, IsEmpty());
}

TEST_F(LeagueServerTest, LatePlayerStaysBehindTheLeaders) {
    SleepUntil(NextLeagueSeason(device.clock.UtcNow()).endsAt - 20h); // the last day of the season
    Open();
    for (int i = 0; i < LeagueRules().battleInfo->freeBattlesAmount; ++i) {
        Fight();
        EXPECT_EQ(Do(TournamentLeagueBattleFinishedAction(true)), ActionResult::Success);
        Pass(1s);
    }
    EXPECT_GE(Self().sortOrderIndex, 6);
}

TEST_F(LeagueServerTest, WeakDefenceSquadDoesNotLowerTheRank) {
    ASSERT_EQ(Division().divisionIndex.rank, 0);
    ASSERT_EQ(Do(CreateModuleAction("skeleton_tank_rare", 1)), ActionResult::Success);
    ASSERT_EQ(Do(CreateRobotAction("Clod", "Clod", "skeleton_tank_rare")), ActionResult::Success);
    ASSERT_EQ(Do(SetTournamentDefenceSquadAction({"Clod"})), ActionResult::Success);
    EXPECT_EQ(Do(RefreshBestHistoricalSquadPowerAction(LeagueRules().ranksInfo[2]->powerRange->min)),
              ActionResult::Success);
    SleepUntil(NextLeagueSeason(device.clock.UtcNow()).startsAt + 1h);
    Open();
    EXPECT_EQ(Division().divisionIndex.rank, 2);
}

TEST_F(LeagueServerTest, OnlyDevelopersCanSendDebugRequests) {
    Send(PlayerJoinTournamentLeagueDebugRequest());
    EXPECT_THAT(losses, IsEmpty());
    device.system.isDebugBuild = false;
    Open();
    Send(PlayerJoinTournamentLeagueDebugRequest());
    EXPECT_THAT(std::exchange(losses, {}), ElementsAre(HasSubstr("may not send")));
}

TEST_F(LeagueServerTest, BotsFightDuringThePlayersAbsence) {
    const auto cups = [this] {
        int sum = 0;
        for (const auto& [index, participant] : Division().participants) sum += participant->playerContribution->score;
        return sum;
    };
    const int before = cups();
    Sleep(48h);
    Open();
    Pass(200ms);
    EXPECT_GT(cups(), before);
    ASSERT_GT(League().battleJournal->journal.Size(), 0);
    EXPECT_FALSE(League().battleJournal->journal.Peek()->isPlayerAttacker);
    const int loss = LeagueRules().scoringInfo->scoreForLose;
    for (const auto& fight : League().battleJournal->journal)
        EXPECT_EQ(fight->scoreDiff->score, fight->isPlayerWinner ? -loss : loss);
}

TEST_F(LeagueServerTest, DefendersChosenLastDefendDuringTheAbsence) {
    ASSERT_EQ(Do(CreateModuleAction("skeleton_tank_rare", 1)), ActionResult::Success);
    ASSERT_EQ(Do(CreateRobotAction("Clod", "Clod", "skeleton_tank_rare")), ActionResult::Success);
    ASSERT_EQ(Do(SetTournamentDefenceSquadAction({"Clod"})), ActionResult::Success);
    Sleep(2h);
    Open();
    EXPECT_EQ(Self().playerAvatar->squadData->robots[0]->name, "Clod");
}

TEST_F(LeagueServerTest, SeasonPaysRewardsAndTheNextOneStarts) {
    const int season = Division().divisionIndex.season;
    SleepUntil(NextLeagueSeason(device.clock.UtcNow()).startsAt + 1h);
    Open();
    Pass(1s);
    EXPECT_EQ(Division().divisionIndex.season, season + 1);
    EXPECT_EQ(League().seasonId, season + 1);
    ASSERT_EQ(League().historicalDivisions.Size(), 1);
    ClaimPastDivisionAction claim;
    claim.divisionId = League().historicalDivisions[0]->divisionId;
    const int place = League().historicalDivisions[0]->leaderboardPlacementIndex + 1;
    const int vettle = Player().Currencies().GetAmount(CurrenciesType::Vettle);
    EXPECT_EQ(Do(claim), PlatformResult::Success);
    EXPECT_EQ(Player().Currencies().GetAmount(CurrenciesType::Vettle),
              vettle + LeagueReward(place, CurrenciesType::Vettle));
    EXPECT_EQ(Do(claim), PlatformResult::RewardAlreadyClaimed);
}

// Season numbers are counted from the start of the schedule, which a designer may move.
TEST_F(LeagueServerTest, PlayerJoinsTheNextSeasonAfterTheScheduleMoves) {
    const auto moveStart = [this](int days) {
        ChangeTables([&](SharedGameConfig& config) {
            auto& league = Writable(*config.tournamentLeagueConfigs.begin());
            dynamic_cast<RecurringCalendarSchedule&>(*league.schedule).start.hour += 24 * days;
        });
    };
    for (const int days : {3, -2, 7, 500, -21}) {
        SCOPED_TRACE(days);
        const int season = Division().divisionIndex.season;
        const EpochTime end = Division().endsAt;
        moveStart(days);
        Open();
        EXPECT_EQ(Division().divisionIndex.season, season);
        EXPECT_EQ(Division().endsAt, end);
        SleepUntil(end.ToChrono() + 8h); // after the break between two seasons
        Open();
        Pass(1s);
        EXPECT_GT(Division().divisionIndex.season, season);
        EXPECT_FALSE(Division().isConcluded);
        EXPECT_EQ(League().seasonId, Division().divisionIndex.season);
    }
    EXPECT_EQ(League().historicalDivisions.Size(), 5);
}

TEST_F(LeagueServerTest, SeasonThatBecomesLongerIsPaidOnce) {
    const EpochTime end = Division().endsAt;
    ChangeTables([](SharedGameConfig& config) {
        auto& league = Writable(*config.tournamentLeagueConfigs.begin());
        dynamic_cast<RecurringCalendarSchedule&>(*league.schedule).duration.minutes += 30;
    });
    SleepUntil(end.ToChrono() + 1min);
    Open();
    Pass(1s);
    EXPECT_TRUE(Division().isConcluded);
}

TEST_F(LeagueServerTest, RunningSeasonContinuesAfterItsRowsAreRenamed) {
    const EntityId division = Division().entityId;
    ChangeTables([](SharedGameConfig& config) {
        auto rewards = config.tournamentLeagueRewards.Values();
        rewards[0].rewardsId = "renamed";
        config.tournamentLeagueRewards = rewards;
        auto leagues = config.tournamentLeagueConfigs.Values();
        ++leagues[0].configId;
        leagues[0].rewardsInfo = ConfigRef<TournamentLeagueRewardsInfo>("renamed");
        config.tournamentLeagueConfigs = leagues;
    });
    for (int start = 0; start < 3; ++start) {
        Sleep(1h);
        Open();
        Pass(1s);
        ASSERT_TRUE(backend->Connection().league.Division());
        EXPECT_EQ(Division().entityId, division) << "start " << start;
    }
}

// A designer may change the rules and rewards of the next season while this one runs.
TEST_F(LeagueServerTest, RunningSeasonKeepsItsRulesAndRewards) {
    const TournamentLeagueRewardsInfo promised = *Division().rewardsInfo;
    const auto vettle = [](const List<Poly<PlayerReward>>& rewards) {
        return AmountIn(rewards, CurrenciesType::Vettle);
    };
    ASSERT_GT(vettle(promised.seasonRewards), 1);
    ChangeTables([](SharedGameConfig& config) {
        auto& rewards = Writable(*config.tournamentLeagueRewards.begin());
        rewards.seasonRewards = rewards.winBattleRewards = {CurrencyReward(CurrenciesType::Vettle, 1)};
        Writable(*config.tournamentLeagueConfigs.begin()).scoringInfo->scoreForWin = 1;
    });
    for (int start = 1; start <= 2; ++start) {
        SCOPED_TRACE(start);
        Sleep(1h);
        Open();
        EXPECT_EQ(vettle(Division().rewardsInfo->seasonRewards), vettle(promised.seasonRewards));
        const int cups = Self().playerContribution->score,
                  before = Player().Currencies().GetAmount(CurrenciesType::Vettle);
        Fight();
        EXPECT_EQ(Do(TournamentLeagueBattleFinishedAction(true)), ActionResult::Success);
        Pass(1s);
        EXPECT_EQ(Self().playerContribution->score, cups + LeagueRules().scoringInfo->scoreForWin);
        EXPECT_EQ(League().FindLeague(Player().Config())->scoringInfo->scoreForWin,
                  LeagueRules().scoringInfo->scoreForWin)
            << "as the player's screens show it";
        EXPECT_EQ(Player().Currencies().GetAmount(CurrenciesType::Vettle), before + vettle(promised.winBattleRewards));
    }
    SleepUntil(NextLeagueSeason(device.clock.UtcNow()).startsAt + 1h);
    Open();
    Pass(1s);
    EXPECT_EQ(AmountIn(League().historicalDivisions.Last()->TournamentRewards()->rewards, CurrenciesType::Vettle),
              vettle(promised.seasonRewards));
    EXPECT_EQ(vettle(Division().rewardsInfo->seasonRewards), 1);
    EXPECT_EQ(League().FindLeague(Player().Config())->scoringInfo->scoreForWin, 1);
}

// Earlier versions can only read kept rows whose key is a text. A number would stop them.
TEST_F(LeagueServerTest, EarlierVersionsCanReadTheSavedSeason) {
    backend->Connection().Save();
    const SavedGame saved = PlayerFile(device.memory, Accounts::FileNameOf(Player().playerId)).Load().front();
    for (const KeptRow& row : saved.keptRows) EXPECT_NE(row.table, "TournamentLeagueConfigs");
    EXPECT_EQ(saved.keptNumberedRows.Size(), 1);
}

// Rewards are claimed by the season's number, so each season needs its own number.
TEST_F(LeagueServerTest, EachSeasonHasItsOwnNumber) {
    struct Case {
        const char* name;
        void (*change)(SharedGameConfig& config);
    };
    const Case cases[]{{"the player's division can't be read any more",
                        [](SharedGameConfig& config) {
                            auto rewards = config.tournamentLeagueRewards.Values();
                            rewards[0].rewardsId = "renamed";
                            config.tournamentLeagueRewards = rewards;
                            Writable(*config.tournamentLeagueConfigs.begin()).rewardsInfo =
                                ConfigRef<TournamentLeagueRewardsInfo>("renamed");
                        }},
                       {"the player's league history has expired",
                        [](SharedGameConfig& config) { config.globalOptions->tournamentPlayerHistoryLifetime = {}; }}};
    for (const Case& c : cases) {
        SCOPED_TRACE(c.name);
        const int season = Division().divisionIndex.season;
        SleepUntil(Division().endsAt.ToChrono() + 1min);
        Open();
        ASSERT_TRUE(Division().isConcluded);
        ChangeTables([&](SharedGameConfig& config) {
            c.change(config);
            auto& league = Writable(*config.tournamentLeagueConfigs.begin());
            dynamic_cast<RecurringCalendarSchedule&>(*league.schedule).start.hour += 24 * 21;
        });
        for (int start = 0; start < 3; ++start) {
            Sleep(2h);
            Open();
            Pass(1s);
        }
        EXPECT_FALSE(Division().isConcluded);
        EXPECT_GT(Division().divisionIndex.season, season);
    }
}

TEST_F(LeagueServerTest, FinishedSeasonPaysItsOriginalRewards) {
    const auto pay = [this](int vettle, const char* name) {
        ChangeTables([&](SharedGameConfig& config) {
            auto rows = config.tournamentLeagueRewards.Values();
            rows[0].rewardsId = name;
            rows[0].seasonRewards = {CurrencyReward(CurrenciesType::Vettle, vettle)};
            rows[0].placementRewards = Empty;
            rows[0].dailyStreakRewards->rewards = rows[0].seasonRewards;
            config.tournamentLeagueRewards = rows;
            Writable(*config.tournamentLeagueConfigs.begin()).rewardsInfo =
                ConfigRef<TournamentLeagueRewardsInfo>(name);
        });
    };
    const auto claimed = [this](const auto& action) {
        const int before = Player().Currencies().GetAmount(CurrenciesType::Vettle);
        EXPECT_EQ(Do(action), ActionResult::Success);
        return Player().Currencies().GetAmount(CurrenciesType::Vettle) - before;
    };
    pay(500, "renamed"); // while the season runs
    SleepUntil(NextLeagueSeason(device.clock.UtcNow()).startsAt + 1h);
    Open();
    EXPECT_EQ(AmountIn(Division().rewardsInfo->seasonRewards, CurrenciesType::Vettle), 500);
    Pass(1s);
    EXPECT_EQ(Do(AddTournamentDailyStreakPointsCheatAction(100)), ActionResult::Success);

    for (const int next : {1, 2}) {
        SCOPED_TRACE(next);
        SleepUntil(NextLeagueSeason(device.clock.UtcNow()).startsAt + 1h);
        pay(next, "next");
        Open();
        Pass(1s);
        const int promised = next == 1 ? 500 : 1;
        ClaimPastDivisionAction claim;
        claim.divisionId = League().historicalDivisions.Last()->divisionId;
        EXPECT_EQ(claimed(claim), promised);
        EXPECT_EQ(claimed(ClaimTournamentDailyStreakRewardsAction()), promised);
        EXPECT_EQ(Do(AddTournamentDailyStreakPointsCheatAction(100)), ActionResult::Success);
        EXPECT_EQ(claimed(ClaimTournamentDailyStreakRewardsAction()), next);
        Sleep(24h);
        Open();
        Pass(1s);
        EXPECT_EQ(Do(AddTournamentDailyStreakPointsCheatAction(100)), ActionResult::Success);
        EXPECT_EQ(AmountIn(Division().rewardsInfo->seasonRewards, CurrenciesType::Vettle), next);
    }
}

} // namespace
} // namespace vettle
