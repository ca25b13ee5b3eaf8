#include "SharedCode/Config/BotSquadConfig.h"
#include "SharedCode/Config/GameConfig.h"
#include "SharedCode/Config/NumericRange.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Config/Validation/ConfigChecks.h"
#include "SharedCode/Config/Validation/Rules.h"
#include "SharedCode/League/FullSquadData.h"
#include "SharedCode/League/LeagueConfigs.h"
#include "SharedCode/Modules/ModuleConfigs.h"
#include "SharedCode/Rewards/PlayerReward.h"

namespace vettle {
namespace {

constexpr int kMinJournalLimit = 5, kMaxJournalLimit = 200, kMinDivisionSize = 10;
constexpr int kReservedPercent = 20; // of the participants, in addition to the enemies that are offered at a time

void CheckPowerRange(const TournamentLeagueConfig& league, int i) {
    const NumericRange<int>& range = *league.ranksInfo[i]->powerRange;
    if (!range.IsValid())
        Fail("TournamentLeague config: {0} has invalid power range: {1} at index: {2}, Min should be more or equal Max",
             league.configId, range, i);
    if (i + 1 == league.ranksInfo.Size()) return;

    const NumericRange<int>& next = *league.ranksInfo[i + 1]->powerRange;
    if (range.IsIntersects(next))
        Fail(Format("TournamentLeague config: {0} has intersects between power range: {1} at index: {2} and ",
                    league.configId, range, i) +
             Format("power range: {0} at index: {1}; power ranges shouldn't intersect", next, i + 1));
    if (std::int64_t{next.min} - range.max > 1)
        Fail(Format("TournamentLeague config: {0} has gap between power range: {1} at index: {2} and ", league.configId,
                    range, i) +
             Format("power range: {0} at index: {1}, there shouldn't be gaps between ranges", next, i + 1));
}

void CheckDivision(const SharedGameConfig& config, const TournamentLeagueConfig& league, int i) {
    const TournamentLeagueRankInfo& rank = *league.ranksInfo[i];
    const TournamentLeagueMatchmakingInfo& matchmaking = *league.matchmakingInfo;
    if (rank.divisionSize < kMinDivisionSize)
        Fail("TournamentLeague config: {0} has invalid Division size: {1} at index: {2}, Division size should be at "
             "least {3}",
             league.configId, rank.divisionSize, i, kMinDivisionSize);
    const long required = std::lrint(rank.divisionSize * (kReservedPercent / 100.0) + matchmaking.enemiesAmount);
    const long maxExcluded = rank.divisionSize - required;
    if (maxExcluded < matchmaking.excludeHistoryAmount)
        Fail(Format("TournamentLeague config: {0} ExcludeHistoryAmount({1}) must be less or equal ", league.configId,
                    matchmaking.excludeHistoryAmount) +
             Format("to Maximum suggested value({0}) for correct matchmaking workflow; ", maxExcluded) +
             Format("suggested value calculate required space: {0} as EnemiesAmount + {1}% from division size",
                    required, kReservedPercent));

    const auto bots = std::ranges::count_if(config.botSquadConfigs, [&](const BotSquadConfig& squad) {
        return rank.powerRange->Contains(squad.squadPower);
    });
    if (bots < rank.placeholderParticipants)
        Fail(Format("TournamentLeague config: {0}, power range: {1} ", league.configId, *rank.powerRange) +
             Format("have not enough bot squads to valid workflow, required placeholder participants: {0}, ",
                    rank.placeholderParticipants) +
             Format("while there are only: {0} bot squads for given power range, add more bot squads or reduce "
                    "placeholder participants",
                    bots));
}

void CheckMatchmaking(const TournamentLeagueConfig& league) {
    const TournamentLeagueMatchmakingInfo& matchmaking = *league.matchmakingInfo;
    const int journal = league.battleJournalInfo->journalLimits;
    if (matchmaking.enemiesAmount < 1)
        Fail("TournamentLeague config: {0} EnemiesAmount: {1} is invalid, expected value more then 0", league.configId,
             matchmaking.enemiesAmount);
    if (matchmaking.excludeHistoryAmount < 0)
        Fail("TournamentLeague config: {0} ExcludeHistoryAmount: {1} is invalid, expected non-negative value",
             league.configId, matchmaking.excludeHistoryAmount);
    if (journal < matchmaking.excludeHistoryAmount)
        Fail(Format("TournamentLeague config: {0} ExcludeHistoryAmount({1}) must be less or equal ", league.configId,
                    matchmaking.excludeHistoryAmount) +
             Format("to JournalLimits({0}) or vice versa JournalLimits higher, because exclude from matchmaking based "
                    "on journal",
                    journal));
    if (!matchmaking.refreshPrice)
        Fail("TournamentLeague config: {0} matchmaking refresh price is not set, but expected", league.configId);
    if (matchmaking.freeRefreshesAmount < 0)
        Fail("TournamentLeague config: {0} Free refreshes value should be 0 or more", league.configId);
}

void CheckLeague(const SharedGameConfig& config, const TournamentLeagueConfig& league) {
    const int id = league.configId;
    if (league.ranksInfo.IsEmpty()) Fail("TournamentLeague config: {0} must have at least 1 rank setup", id);
    if (league.ranksInfo.First()->powerRange->min != 0)
        Fail("TournamentLeague config: {0} first power range should start from 0 to cover all powers", id);
    const int journal = league.battleJournalInfo->journalLimits;
    if (journal < kMinJournalLimit)
        Fail("TournamentLeague config: {0} JournalLimits should be at least: {1} or higher, value is: {2}", id,
             kMinJournalLimit, journal);
    if (journal > kMaxJournalLimit)
        Fail(Format("TournamentLeague config: {0} JournalLimits should be maximum: {1}, ", id, kMaxJournalLimit) +
             Format("if you need more - contact DEVS; value is: {0}", journal));
    for (int i = 0; i < league.ranksInfo.Size(); ++i) {
        CheckPowerRange(league, i);
        CheckDivision(config, league, i);
    }
    if (!league.scoringInfo) Fail("TournamentLeague config: {0} must have scoring info setup", id);
    if (league.scoringInfo->startingScore < 0)
        Fail("TournamentLeague config: {0} StartingScore value should be 0 or more", id);
    const Owned<NumericRange<int>>& bots = league.scoringInfo->botsStartingScore;
    if (!bots || !bots->IsValid() || bots->min < 0)
        Fail("TournamentLeague config: {0} BotsStartingScore has invalid range or Min value less then 0", id);
    CheckMatchmaking(league);
    if (!league.battleInfo->battlePrice) Fail("TournamentLeague config: {0} battle price is not set, but expected", id);
    if (league.battleInfo->freeBattlesAmount < 0)
        Fail("TournamentLeague config: {0} Free battles value should be 0 or more", id);
}

bool AreValid(const List<Poly<PlayerReward>>& rewards) {
    return !rewards.IsNull() && std::ranges::all_of(rewards, [](const auto& reward) { return !reward.IsNull(); });
}

constexpr int kModulesPerRobot = GameConfig::MaxModulesNumber + 1; // including the skeleton

void CheckBotModule(const SharedGameConfig& config, const BotSquadId& squad, const PlayerFullSquadModuleData& module) {
    if (module.level < 0 || module.rank < 0)
        Fail(Format("Bot config setup: {0} has invalid level: {1} or rank: {2} for module: {3} ", squad, module.level,
                    module.rank, module.templateId) +
             "while expected values more or equal 0");
    if (!config.modulesConfig.ContainsKey(module.templateId))
        Fail("Bot config setup: {0} has invalid module id: {1}, it not found in ModulesConfig", squad,
             module.templateId);
}

} // namespace

void ValidateTournamentLeagueConfigs(const SharedGameConfig& config) {
    CheckEach(config.tournamentLeagueConfigs,
              [&](const TournamentLeagueConfig& league) { CheckLeague(config, league); });
}

void ValidateTournamentRewardConfigs(const SharedGameConfig& config) {
    CheckEach(config.tournamentLeagueRewards, [](const TournamentLeagueRewardsInfo& set) {
        if (!AreValid(set.seasonRewards)) Fail("TournamentLeagueRewards set {0} base rewards not valid", set.rewardsId);
        for (const Owned<TournamentLeaguePlacementRewardsInfo>& placement : set.placementRewards)
            if (!AreValid(placement->rewards))
                Fail("TournamentLeagueRewards set {0} placement {1} rewards not valid", set.rewardsId,
                     *placement->range);
    });
}

void ValidateBotConfigs(const SharedGameConfig& config) {
    CheckEach(config.botSquadConfigs, [&](const BotSquadConfig& squad) {
        if (squad.robots.IsEmpty()) Fail("Bot config setup: {0} with empty robots", squad.squadId);
        if (squad.robots.Size() > GameConfig::MaxRobotsPerSquad)
            Fail("Bot config setup: {0} has invalid robots amount: {1} while max amount: {2}", squad.squadId,
                 squad.robots.Size(), GameConfig::MaxRobotsPerSquad);
        for (const Owned<BotRobotConfig>& robot : squad.robots) {
            if (robot->modules.Size() != kModulesPerRobot)
                Fail("Bot config setup: {0} has invalid modules amount: {1} while expected: {2}", squad.squadId,
                     robot->modules.Size(), kModulesPerRobot);
            for (const Owned<PlayerFullSquadModuleData>& module : robot->modules)
                CheckBotModule(config, squad.squadId, *module);
        }
    });
}

} // namespace vettle
