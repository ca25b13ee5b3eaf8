#include "Tests/SharedCode/League/LeaguePlayer.h"

#include "SharedCode/Battles/BattleModeConfig.h"
#include "SharedCode/Config/GlobalOptions.h"
#include "SharedCode/Currencies/CurrenciesData.h"
#include "SharedCode/Currencies/SoftCurrencyPrice.h"
#include "SharedCode/League/LeagueBattleActions.h"
#include "SharedCode/League/LeagueConfigs.h"
#include "SharedCode/League/LeagueStateActions.h"
#include "SharedCode/Rewards/CurrencyReward.h"
#include "Tests/SharedCode/ModuleRows.h"

namespace vettle {

using namespace std::chrono_literals;

static void Configure(SharedGameConfig& config) {
    AddModules(config, {{"bot", ModuleType::Skeleton}, {"head", ModuleType::Head}});
    BattleModeConfig mode;
    mode.configId = LevelModes::Tournament;
    mode.isSkipEnabled = true;
    config.battleModesConfig.Add(mode);
    config.globalOptions->skipBattleSmoothing = config.globalOptions->skipBattlePlayerPowerFactor = 1;
    config.globalOptions->featureUnlockTutorialReward = InitialCurrency{CurrenciesType::Vettle, 40};
}

TournamentDivisionClientStateInitParams SmallSeason() {
    TournamentDivisionClientStateInitParams season;
    season.seasonId = 1;
    season.journalEntriesLimit = 2;
    const SoftCurrencyPrice price{CurrenciesType::Vuvo, 10};
    season.matchmakingInfo = TournamentLeagueMatchmakingInfo{3, 5, 2, ModelDuration(1h), price};
    season.battleInfo = TournamentLeagueBattleInfo{1, ModelDuration(24h), price};
    season.dailyStreakInfo = TournamentLeagueDailyStreakInfo{ModelDuration(24h), 4, {}};
    season.dailyStreakRewards =
        TournamentLeagueDailyStreakRewards{1, 3, {CurrencyReward(CurrenciesType::PrintKey, 50)}};
    return season;
}

LeaguePlayer::LeaguePlayer() : TestPlayer(Configure) {
    playerSubClientStates.Add(ClientSlot::TournamentLeague, TournamentDivisionClientState());
    PlayerInitTournamentLeagueClientStateAction start;
    start.initParams = SmallSeason();
    EXPECT_EQ(Do(start), ActionResult::Success);
    EXPECT_EQ(Do(start), PlatformResult::InvalidDivisionState); // the season has started already
    Pass(0s);
}

int LeaguePlayer::AmountOf(CurrenciesType type) { return Currencies().GetAmount(type); }

void LeaguePlayer::Give(CurrenciesType type, int amount) {
    Currencies().AddCurrency(type, amount, *this, {.source = "test"});
}

void LeaguePlayer::Prepare() {
    TournamentBattlePossibleRewards rewards;
    rewards.winRewards = {CurrencyReward(CurrenciesType::Vettle, 5)};
    rewards.loseRewards = {CurrencyReward(CurrenciesType::Vettle, 2)};
    rewards.scoringInfo = TournamentLeagueScoringInfo{30, -10, 0, {}};
    rewards.streakPointsPerWin = 3;
    rewards.streakPointsPerLose = 1;
    PlayerFullSquadRobotData robot;
    robot.skeletonModule = PlayerFullSquadModuleData{"bot", 2, 0};
    TournamentLeaguePrepareBattleAction prepare;
    prepare.enemyParticipantId = 7;
    prepare.enemyDefenceSquad = PlayerFullSquadData{{robot}};
    prepare.rewards = rewards;
    EXPECT_EQ(Do(prepare), ActionResult::Success);
}

} // namespace vettle
