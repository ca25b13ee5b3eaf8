#include "SharedCode/League/Matchmaking.h"

#include "Platform/Records/Record.h"
#include "SharedCode/Analytics/EconomyTransaction.h"
#include "SharedCode/Currencies/SoftCurrencyPrice.h"
#include "SharedCode/League/Interval.h"
#include "SharedCode/League/TournamentDivisionScore.h"
#include "SharedCode/Rewards/RewardSource.h"

namespace vettle {

bool TournamentDivisionClientBattleAccessInfo::IsEnoughForBattle(const PlayerModel& player) const {
    return HasFreeBattles() || (battlePrice && battlePrice->IsEnough(player));
}

void TournamentDivisionClientBattleAccessInfo::PayForBattle(PlayerModel& player) {
    if (HasFreeBattles())
        --currentFreeBattles;
    else
        battlePrice->Spend(player, {.source = "battle_enter", .extraInfo = "pvp"});
}

EpochTime TournamentDivisionClientBattleAccessInfo::CalculateNextFreeBattlesRechargeTime() const {
    return EndOfInterval(lastFreeBattlesRechargeTime, freeBattlesRechargeRate);
}

void TournamentDivisionClientBattleAccessInfo::RechargeFreeBattles(EpochTime now) {
    lastFreeBattlesRechargeTime = now;
    currentFreeBattles = initFreeBattles;
}

bool TournamentDivisionClientMatchmaking::HasEnemy(int participantId) const {
    return std::ranges::any_of(enemies, [&](const auto& enemy) { return enemy.participantId == participantId; });
}

std::string TournamentDivisionClientMatchmaking::GetEnemiesDebugStr() const {
    if (enemies.IsNull()) return "null";
    std::string ids;
    for (const auto [id] : enemies) ids += (ids.empty() ? "" : ",") + std::to_string(id);
    return ids;
}

void TournamentDivisionClientBattleJournal::AddJournalEntry(Owned<TournamentDivisionClientBattleJournalEntry> entry) {
    if (journal.Size() >= std::max(journalEntriesLimit, 1)) journal.Dequeue();
    journal.Enqueue(std::move(entry));
}

static EconomyTransaction FreeRefreshes(int amount, int balance) {
    return {.itemId = "free_refresh_pvp", .category = ItemCategory::Energy, .amount = amount, .balance = balance};
}

bool TournamentDivisionClientMatchmakingRefreshes::IsEnoughForRefresh(const PlayerModel& player) const {
    return HasFreeRefreshes() || (refreshPrice && refreshPrice->IsEnough(player));
}

void TournamentDivisionClientMatchmakingRefreshes::PayForRefresh(PlayerModel& player) {
    const RewardSource source{.source = "pvp_refresh"};
    if (HasFreeRefreshes())
        ReportTransaction(player, FreeRefreshes(-1, --currentFreeRefreshes), source);
    else
        refreshPrice->Spend(player, source);
}

EpochTime TournamentDivisionClientMatchmakingRefreshes::CalculateNextFreeRefreshesRechargeTime() const {
    return EndOfInterval(lastFreeRefreshesRechargeTime, freeRefreshesRate);
}

void TournamentDivisionClientMatchmakingRefreshes::RechargeFreeRefreshes(PlayerModel& player, EpochTime now) {
    lastFreeRefreshesRechargeTime = now;
    const int gain = initFreeRefreshes - std::exchange(currentFreeRefreshes, initFreeRefreshes);
    if (gain >= 1)
        ReportTransaction(player, FreeRefreshes(gain, initFreeRefreshes), {.source = "recharged"},
                          AnalyticsDispatch::Deferred);
}

void TournamentDivisionClientBattleJournalEntry::Describe(Record<TournamentDivisionClientBattleJournalEntry>& record) {
    record.Member(1, "EnemyPlayerId", &TournamentDivisionClientBattleJournalEntry::enemyPlayerId).Flags(ServerOnly);
    record.Member(2, "EnemyParticipantIndex", &TournamentDivisionClientBattleJournalEntry::enemyParticipantIndex)
        .Flags(ServerOnly);
    record.Member(3, "EnemyAvatar", &TournamentDivisionClientBattleJournalEntry::enemyAvatar);
    record.Member(4, "ScoreDiff", &TournamentDivisionClientBattleJournalEntry::scoreDiff);
    record.Member(6, "IsPlayerWinner", &TournamentDivisionClientBattleJournalEntry::isPlayerWinner);
    record.Member(7, "IsPlayerAttacker", &TournamentDivisionClientBattleJournalEntry::isPlayerAttacker);
}

void TournamentDivisionClientMatchmakingEnemyEntry::Describe(
    Record<TournamentDivisionClientMatchmakingEnemyEntry>& record) {
    record.Member(1, "ParticipantId", &TournamentDivisionClientMatchmakingEnemyEntry::participantId);
}

void TournamentDivisionClientBattleAccessInfo::Describe(Record<TournamentDivisionClientBattleAccessInfo>& record) {
    record.Member(1, "InitFreeBattles", &TournamentDivisionClientBattleAccessInfo::initFreeBattles);
    record.Member(2, "FreeBattlesRechargeRate", &TournamentDivisionClientBattleAccessInfo::freeBattlesRechargeRate);
    record.Member(3, "BattlePrice", &TournamentDivisionClientBattleAccessInfo::battlePrice);
    record.Member(4, "CurrentFreeBattles", &TournamentDivisionClientBattleAccessInfo::currentFreeBattles);
    record.Member(5, "LastFreeBattlesRechargeTime",
                  &TournamentDivisionClientBattleAccessInfo::lastFreeBattlesRechargeTime);
}

void TournamentDivisionClientBattleJournal::Describe(Record<TournamentDivisionClientBattleJournal>& record) {
    record.Member(1, "Journal", &TournamentDivisionClientBattleJournal::journal);
    record.Member(2, "JournalEntriesLimit", &TournamentDivisionClientBattleJournal::journalEntriesLimit);
    record.Member(3, "LastClientVisitTime", &TournamentDivisionClientBattleJournal::lastClientVisitTime);
    record.Member(4, "LastAnalyticsSentTime", &TournamentDivisionClientBattleJournal::lastAnalyticsSentTime);
}

void TournamentDivisionClientMatchmaking::Describe(Record<TournamentDivisionClientMatchmaking>& record) {
    record.Member(1, "Enemies", &TournamentDivisionClientMatchmaking::enemies);
    record.Member(2, "TargetEnemiesAmount", &TournamentDivisionClientMatchmaking::targetEnemiesAmount);
    record.Member(3, "ExcludeHistoryAmount", &TournamentDivisionClientMatchmaking::excludeHistoryAmount);
}

void TournamentDivisionClientMatchmakingRefreshes::Describe(
    Record<TournamentDivisionClientMatchmakingRefreshes>& record) {
    record.Member(1, "InitFreeRefreshes", &TournamentDivisionClientMatchmakingRefreshes::initFreeRefreshes);
    record.Member(2, "FreeRefreshesRate", &TournamentDivisionClientMatchmakingRefreshes::freeRefreshesRate);
    record.Member(3, "RefreshPrice", &TournamentDivisionClientMatchmakingRefreshes::refreshPrice);
    record.Member(4, "CurrentFreeRefreshes", &TournamentDivisionClientMatchmakingRefreshes::currentFreeRefreshes);
    record.Member(5, "LastFreeRefreshesRechargeTime",
                  &TournamentDivisionClientMatchmakingRefreshes::lastFreeRefreshesRechargeTime);
}

} // namespace vettle
