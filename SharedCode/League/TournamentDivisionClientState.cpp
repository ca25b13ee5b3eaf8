#include "SharedCode/League/TournamentDivisionClientState.h"

#include "Platform/Records/Record.h"
#include "SharedCode/Analytics/EconomyTransaction.h"
#include "SharedCode/Battles/BattleData.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Currencies/SoftCurrencyPrice.h"
#include "SharedCode/League/DailyStreak.h"
#include "SharedCode/League/LeagueConfigs.h"
#include "SharedCode/League/Matchmaking.h"
#include "SharedCode/League/TournamentDivisionScore.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Player/PlayerServerListener.h"
#include "SharedCode/Rewards/PlayerReward.h"

namespace vettle {

const TournamentLeagueConfig* TournamentDivisionClientState::FindLeague(const SharedGameConfig& config) const {
    const auto& leagues = config.tournamentLeagueConfigs;
    const TournamentLeagueConfig* const own = leagues.Find(CurrentDivisionIndex().league);
    return own || leagues.Count() == 0 ? own : &leagues.Values().front();
}

void TournamentDivisionClientState::Initialize(const TournamentDivisionClientStateInitParams& season) {
    seasonId = season.seasonId;
    battleJournal = New;
    battleJournal->journal = Empty;
    battleJournal->journalEntriesLimit = season.journalEntriesLimit;

    const TournamentLeagueMatchmakingInfo& matching = *season.matchmakingInfo;
    matchmaking = New;
    matchmaking->targetEnemiesAmount = matching.enemiesAmount;
    matchmaking->excludeHistoryAmount = matching.excludeHistoryAmount;
    // The counters of free refreshes and free battles start at 0. The next tick fills them.
    matchmakingRefreshes = New;
    matchmakingRefreshes->initFreeRefreshes = matching.freeRefreshesAmount;
    matchmakingRefreshes->freeRefreshesRate = matching.freeRefreshesInterval;
    matchmakingRefreshes->refreshPrice = matching.refreshPrice;
    battleAccess = New;
    battleAccess->initFreeBattles = season.battleInfo->freeBattlesAmount;
    battleAccess->freeBattlesRechargeRate = season.battleInfo->freeBattlesInterval;
    battleAccess->battlePrice = season.battleInfo->battlePrice;

    const Owned<TournamentDailyStreak> last = std::exchange(dailyStreak, New);
    dailyStreak->info = season.dailyStreakInfo;
    dailyStreak->rewardsData = season.dailyStreakRewards;
    if (last && last->info && last->IsClaimAvailable()) dailyStreak->KeepRewardOfLastSeason(*last);
}

bool TournamentDivisionClientState::IsSkipPossibleForPlayer(const PlayerModel& player) {
    return FindSkippableMode(player, LevelModes::Tournament);
}

TournamentBattleResult TournamentDivisionClientState::ConsumeBattleRewards(PlayerModel& player, bool isPlayerWinner) {
    TournamentBattleResult result;
    result.isPlayerWinner = isPlayerWinner;
    const Owned<TournamentBattlePossibleRewards>& possible = activeBattle->possibleRewards;
    if (possible && possible->scoringInfo) {
        result.leagueScorePoints = possible->GetLeagueScorePoints(isPlayerWinner);
        result.metaRewards = possible->GetRewards(isPlayerWinner);
    }
    if (result.metaRewards.IsNull())
        player.Log().Error("[Tournament] Can't get battle rewards for battle with {0}, IsPlayerWinner: {1}",
                           activeBattle->enemyParticipantId, isPlayerWinner);
    GrantRecorder grants;
    ConsumeAll(result.metaRewards, player, {.source = "battle", .extraInfo = "pvp"}, grants);
    if (!result.metaRewards.IsNull()) result.metaRewards = grants.rewards;
    return result;
}

bool TournamentDivisionClientState::ConsumeDailyStreakPoints(TournamentBattleResult& result) {
    if (!activeBattle->possibleRewards) return false;
    result.dailyStreakPoints = activeBattle->possibleRewards->GetDailyStreakPoints(result.isPlayerWinner);
    if (!dailyStreak || result.dailyStreakPoints < 0 || dailyStreak->IsCompleted()) return false;
    dailyStreak->CollectPoints(result.dailyStreakPoints);
    return dailyStreak->IsCompleted();
}

void TournamentDivisionClientState::ReportCupTransaction(PlayerModel& player,
                                                         const TournamentDivisionClientBattleJournalEntry& battle,
                                                         const TournamentDivisionScore& contribution) const {
    const EconomyTransaction cups{.itemId = "arena_cup",
                                  .category = ItemCategory::Progression,
                                  .amount = battle.scoreDiff->score,
                                  .balance = contribution.score};
    const RewardSource source{.source = battle.isPlayerAttacker ? "battle" : "battle_afk",
                              .extraInfo = "pvp",
                              .extraValue = CurrentDivisionIndex().season};
    player.ServerListener().OnUnsynchronizedAnalyticsEvent(MakeTransactionEvent(cups, source, player.Log()));
}

void TournamentDivisionClientStateInitParams::Describe(Record<TournamentDivisionClientStateInitParams>& record) {
    record.Member(1, "SeasonId", &TournamentDivisionClientStateInitParams::seasonId);
    record.Member(2, "JournalEntriesLimit", &TournamentDivisionClientStateInitParams::journalEntriesLimit);
    record.Member(3, "MatchmakingInfo", &TournamentDivisionClientStateInitParams::matchmakingInfo);
    record.Member(4, "BattleInfo", &TournamentDivisionClientStateInitParams::battleInfo);
    record.Member(5, "DailyStreakInfo", &TournamentDivisionClientStateInitParams::dailyStreakInfo);
    record.Member(6, "DailyStreakRewards", &TournamentDivisionClientStateInitParams::dailyStreakRewards);
}

void TournamentNotificationsState::Describe(Record<TournamentNotificationsState>& record) {
    record.Member(1, "LastShownNewSeasonNotification", &TournamentNotificationsState::lastShownNewSeasonNotification);
    record.Member(2, "IsInfoPopupShown", &TournamentNotificationsState::isInfoPopupShown);
}

void TournamentPlayerDivisionHistoryEntry::Describe(Record<TournamentPlayerDivisionHistoryEntry>& record) {
    record.Base<DivisionHistoryEntryBase>();
    record.Code(1);
    record.Member(1, "PlayerScore", &TournamentPlayerDivisionHistoryEntry::playerScore);
    record.Member(2, "LeaderboardPlacementIndex", &TournamentPlayerDivisionHistoryEntry::leaderboardPlacementIndex);
    record.Member(3, "DivisionEndTime", &TournamentPlayerDivisionHistoryEntry::divisionEndTime);
}

const TournamentDivisionPlayerRewards* TournamentPlayerDivisionHistoryEntry::TournamentRewards() const {
    return rewards.As<TournamentDivisionPlayerRewards>();
}

DivisionHistoryEntryBase* TournamentDivisionClientState::FindHistoryEntry(EntityId divisionId) {
    for (Owned<TournamentPlayerDivisionHistoryEntry>& entry : historicalDivisions)
        if (entry->divisionId == divisionId) return &*entry;
    return nullptr;
}

void TournamentDivisionClientState::AddHistoryEntry(const DivisionHistoryEntryBase& entry) {
    historicalDivisions.Add(dynamic_cast<const TournamentPlayerDivisionHistoryEntry&>(entry));
}

void TournamentDivisionClientState::Describe(Record<TournamentDivisionClientState>& record) {
    record.Base<DivisionClientStateBase>();
    record.Code(1);
    record.Member(1, "TournamentFeatureUnlocked", &TournamentDivisionClientState::tournamentFeatureUnlocked);
    record.Member(2, "SeasonId", &TournamentDivisionClientState::seasonId).Flags(NoChecksum);
    record.Member(3, "BattleJournal", &TournamentDivisionClientState::battleJournal).Flags(NoChecksum);
    record.Member(4, "Matchmaking", &TournamentDivisionClientState::matchmaking).Flags(NoChecksum);
    record.Member(5, "MatchmakingRefreshes", &TournamentDivisionClientState::matchmakingRefreshes).Flags(NoChecksum);
    record.Member(6, "DefenceSquad", &TournamentDivisionClientState::defenceSquad);
    record.Member(7, "BattleAccess", &TournamentDivisionClientState::battleAccess).Flags(NoChecksum);
    record.Member(8, "ActiveBattle", &TournamentDivisionClientState::activeBattle).Flags(NoChecksum);
    record.Member(10, "NotificationsState", &TournamentDivisionClientState::notificationsState);
    record.Member(11, "DailyStreak", &TournamentDivisionClientState::dailyStreak);
    record.Member(12, "IsTournamentFeatureUnlockRewardGranted",
                  &TournamentDivisionClientState::isTournamentFeatureUnlockRewardGranted);
    record.Member(101, "HistoricalDivisions", &TournamentDivisionClientState::historicalDivisions)
        .DeclaredBy("BackendDivisionClientState`1");
}

} // namespace vettle
