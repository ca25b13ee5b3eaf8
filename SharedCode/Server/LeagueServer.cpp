#include "SharedCode/Server/LeagueServer.h"

#include "Platform/Model/PlatformActions.h"
#include "Platform/Records/Bytes.h"
#include "Platform/Records/Record.h"
#include "SharedCode/Battles/BattleData.h"
#include "SharedCode/Config/PowerConstants.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/League/DivisionActions.h"
#include "SharedCode/League/LeagueBattleActions.h"
#include "SharedCode/League/LeagueConfigs.h"
#include "SharedCode/League/LeagueMessages.h"
#include "SharedCode/League/LeagueStateActions.h"
#include "SharedCode/League/MatchmakingActions.h"
#include "SharedCode/League/OpponentTeam.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Player/PlayerSettings.h"
#include "SharedCode/Rewards/PlayerReward.h"
#include "SharedCode/Server/DivisionUpdates.h"
#include "SharedCode/Server/LeagueDivision.h"

namespace vettle {

namespace {
constexpr ModelDuration kBotBattleInterval(std::chrono::minutes(6));  // each participant attacks twelve times a day
constexpr ModelDuration kMaxBattleDuration(std::chrono::minutes(15)); // until then, a battle survives a lost connection

TournamentDivisionModel* DivisionOf(ServerContext& context) {
    return dynamic_cast<TournamentDivisionModel*>(context.Division());
}

Fix64 PowerOfSquad(const PlayerFullSquadData& data, const SharedGameConfig& config) {
    Squad squad = TournamentDivisionOpponentTeamProvider::CreateFromTournamentData(config, data);
    return GetSquadPower(squad, *config.powerConstants);
}

// The best power counts too, so that a weak defence squad does not put a strong player among beginners.
int CalculatePlayerPower(const PlayerModel& player) {
    const Owned<PlayerFullSquadData> defenders = MakeAvatar(player).squadData;
    const int power = defenders ? PowerOfSquad(*defenders, player.Config()).FloorToInt() : 0;
    return std::max(power, player.Common().bestHistoricalSquadPower);
}

// Returns null if they were not saved (players from before ac4512fe, 25 Dec 2026), or if they refer to content that no
// longer exists.
ConfigContent<TournamentLeagueRewardsInfo> ReadRewards(const ByteArray& saved, ServerContext& context) {
    if (saved.IsNull()) return {};
    try {
        return FromBytes<ConfigContent<TournamentLeagueRewardsInfo>>(
            saved.View(), {.resolver = &AsPlayer(context.Player()).Config()});
    } catch (const std::exception& error) {
        AsPlayer(context.Player()).Log().Error("What a league's season promised can't be read: {0}", error.what());
        return {};
    }
}

// Operators may move the start from which seasons are counted. Therefore the number is always higher than that of the
// player's last season.
int ChooseSeasonNumber(const ScheduleOccurrence& season, const TournamentDivisionClientState& league) {
    return league.currentDivision.IsNone() ? season.index
                                           : std::max(season.index, league.CurrentDivisionIndex().season + 1);
}

// The cups of one participant after a battle, and the difference.
struct CupChange {
    TournamentDivisionScore total, change;

    CupChange(const TournamentDivisionScore& before, int points, EpochTime now) {
        total.score = std::max(before.score + points, 0);
        change.score = total.score - before.score;
        total.lastActionAt = change.lastActionAt = now;
    }
};

struct CupChanges {
    CupChange attacker, defender;
};

// A defeat costs a defender as many cups as an attacker. A successful defence brings the same number, so the cups of an
// absent player stay about the same.
CupChanges CalculateCupChanges(TournamentDivisionModel& division, int attacker, int defender, bool isAttackerWinner,
                               EpochTime now) {
    const TournamentLeagueScoringInfo& scoring = *division.scoringInfo;
    return {{*division.TryGetParticipant(attacker)->playerContribution,
             isAttackerWinner ? scoring.scoreForWin : scoring.scoreForLose, now},
            {*division.TryGetParticipant(defender)->playerContribution,
             isAttackerWinner ? scoring.scoreForLose : -scoring.scoreForLose, now}};
}

TournamentDivisionUpdateBattlersContributionAction MakeResultAction(int attacker, int defender,
                                                                    const CupChanges& changes) {
    TournamentDivisionUpdateBattlersContributionAction update;
    update.attackerParticipantIndex = attacker;
    update.defenderParticipantIndex = defender;
    update.attackerContribution = changes.attacker.total;
    update.defenderContribution = changes.defender.total;
    return update;
}

TournamentDivisionClientBattleJournalEntry MakeJournalEntry(TournamentDivisionModel& division, int enemy,
                                                            const TournamentDivisionScore& change) {
    const TournamentDivisionParticipantState& participant = *division.TryGetParticipant(enemy);
    TournamentDivisionClientBattleJournalEntry entry;
    entry.enemyPlayerId = participant.participantId;
    entry.enemyParticipantIndex = enemy;
    entry.enemyAvatar = participant.playerAvatar;
    entry.scoreDiff = change;
    return entry;
}

List<TournamentDivisionClientMatchmakingEnemyEntry> ChooseOpponents(TournamentDivisionModel& division, int self,
                                                                    const TournamentDivisionClientState& league,
                                                                    PcgRandom& random, int justFought = -1) {
    std::set<int> excluded{self, justFought};
    const auto& journal = league.battleJournal->journal;
    const int firstRecent = std::clamp(journal.Size() - league.matchmaking->excludeHistoryAmount, 0, journal.Size());
    for (auto entry = journal.begin() + firstRecent; entry != journal.end(); ++entry)
        excluded.insert((*entry)->enemyParticipantIndex);
    // If the player asks for new opponents, the last ones come again only if there are too few others.
    std::vector<int> others, last;
    for (const auto& [index, participant] : division.participants)
        if (participant && !excluded.contains(index))
            (justFought < 0 && league.matchmaking->HasEnemy(index) ? last : others).push_back(index);

    List<TournamentDivisionClientMatchmakingEnemyEntry> chosen = Empty;
    for (std::vector<int>* const candidates : {&others, &last})
        while (!candidates->empty() && chosen.Size() < league.matchmaking->targetEnemiesAmount) {
            const auto place = candidates->begin() + random.NextInt(static_cast<int>(candidates->size()));
            chosen.Add({*place});
            candidates->erase(place);
        }
    return chosen;
}
} // namespace

void LeagueServer::State::Describe(Record<State>& record) {
    record.Member(1, "Random", &State::random);
    record.Member(2, "ParticipantIndex", &State::participantIndex);
    record.Member(3, "LastBotBattle", &State::lastBotBattle);
    record.Member(4, "Rewards", &State::rewards);
}

std::string LeagueServer::Save() const { return ToBytes(_state); }

void LeagueServer::Load(std::string_view saved) {
    _state = saved.empty() ? State() : FromBytes<State>(saved);
    _powers.clear();
}

void LeagueServer::OnPlayerLoaded(ServerContext& context) {
    auto& states = context.Player().playerSubClientStates;
    if (!AsPlayer(context.Player()).TournamentState())
        states[ClientSlot::TournamentLeague] = TournamentDivisionClientState();
    AsPlayer(context.Player()).TournamentState()->currentDivisionParticipantIdx = _state.participantIndex;
    if (_state.random == PcgRandom()) _state.random = PcgRandom(context.Now());
    if (TournamentDivisionModel* const division = DivisionOf(context))
        division->avatarsSynchCheckRate = kAvatarCheckInterval;
}

void LeagueServer::OnSessionStarted(ServerContext& context) {
    const TournamentDivisionClientState& league = *AsPlayer(context.Player()).TournamentState();
    const TournamentDivisionClientActiveBattleState& battle = *league.activeBattle;
    if (battle.battleState == TournamentBattleState::Started &&
        context.Now() > battle.changeStateTime + kMaxBattleDuration)
        context.Issue(Poly<PlayerActionRoot>(TournamentLeagueBattleFinishedServerAction())); // counts as lost
    SaveRewards(context);
    Update(context);
}

// Saves the rewards during the season, because after its end the configuration may have those of the next season.
void LeagueServer::SaveRewards(ServerContext& context) {
    const TournamentDivisionModel* const division = DivisionOf(context);
    if (!division || context.Now() >= division->endsAt || !division->rewardsInfo) return;
    _state.rewards.bytes = Text(ToBytes(ConfigContent<TournamentLeagueRewardsInfo>(*division->rewardsInfo)));
}

void LeagueServer::Update(ServerContext& context) {
    PlayerModel& player = AsPlayer(context.Player());
    if (!player.TournamentState()->tournamentFeatureUnlocked) return;
    const TournamentDivisionModel* division = DivisionOf(context);
    if (division && !division->isConcluded) {
        RunBotBattles(context);
        if (context.Now() < division->endsAt) return;
        ConcludeDivision(context);
    }
    (void)TryJoin(context);
}

std::optional<LeagueJoinRefuseReason> LeagueServer::TryJoin(ServerContext& context, std::optional<int> power) {
    using enum LeagueJoinRefuseReason;
    PlayerModel& player = AsPlayer(context.Player());
    const SharedGameConfig& config = player.Config();
    const TournamentDivisionClientState& state = *player.TournamentState();
    const TournamentLeagueConfig* const league = state.FindLeague(config);
    if (!league) return LeagueNotEnabled;
    if (!state.tournamentFeatureUnlocked) return RequirementsNotMet;
    auto season = league->schedule->LatestStartedBy(context.Now(), {});
    if (!season || !season->IsActiveAt(context.Now())) return LeagueNotStarted;
    const TournamentDivisionModel* const current = DivisionOf(context);
    if (current && !current->isConcluded)
        return context.Now() < current->endsAt ? AlreadyInLeague : SeasonMigrationInProgress;
    // The season has become longer since the player joined it. For the player, it is over.
    if (current && current->startsAt == season->startsAt) return LeagueNotStarted;

    season->index = ChooseSeasonNumber(*season, state);
    if (state.seasonId != season->index) {
        PlayerInitTournamentLeagueClientStateAction begin;
        begin.initParams = SeasonParams(*league, season->index);
        context.Issue(Poly<PlayerActionRoot>(begin));
    }
    TournamentDivisionModel division =
        MakeDivision(config, *league, power ? *power : CalculatePlayerPower(player), *season, _state.random);
    SimulateBotBattles(division, config, context.Now());
    EnterDivision(context, std::move(division));
    return std::nullopt;
}

void LeagueServer::EnterDivision(ServerContext& context, TournamentDivisionModel division) {
    PlayerModel& player = AsPlayer(context.Player());
    division.timeAtFirstTick = division.createdAt = context.Now();
    const int index = division.nextParticipantIdx++;
    TournamentDivisionScore& score =
        *division.AddOrUpdateParticipant(index, player.playerId, MakeAvatar(player)).playerContribution;
    score.score = division.scoringInfo->startingScore;
    score.lastActionAt = context.Now();
    division.RefreshScores();

    _state.participantIndex = index;
    _state.lastBotBattle = context.Now();
    _powers.clear();
    context.Notify([id = division.entityId, index](PlayerModelBase& copy) {
        TournamentDivisionClientState& league = *AsPlayer(copy).TournamentState();
        league.currentDivision = id;
        league.currentDivisionParticipantIdx = index;
    });
    context.EnterDivision(Poly<DivisionModelBase>(std::move(division)));
    SaveRewards(context);
}

bool LeagueServer::Receive(const BackendMessage& request, ServerContext& context) {
    if (dynamic_cast<const PlayerJoinTournamentLeagueRequest*>(&request))
        Join(context);
    else if (const auto* debug = dynamic_cast<const PlayerJoinTournamentLeagueDebugRequest*>(&request))
        JoinWithPower(context, debug->power);
    else if (dynamic_cast<const PlayerRefreshTournamentLeagueEnemiesRequest*>(&request))
        OfferOpponents(context);
    else if (const auto* battle = dynamic_cast<const PlayerTournamentLeaguePrepareBattleRequest*>(&request))
        PrepareBattle(context, battle->enemyParticipantId);
    else if (dynamic_cast<const PlayerUpdateTournamentLeagueAvatarRequest*>(&request))
        UpdateAvatar(context);
    else
        return false;
    return true;
}

void LeagueServer::Join(ServerContext& context, std::optional<int> power) {
    const std::optional<LeagueJoinRefuseReason> refused = TryJoin(context, power);
    PlayerJoinTournamentLeagueResponse response;
    response.success = !refused;
    response.refuseReason = refused.value_or(LeagueJoinRefuseReason::UnknownReason);
    if (response.success) response.joinedDivision = context.Division()->divisionIndex;
    context.Send(Poly<BackendMessage>(response));
}

void LeagueServer::JoinWithPower(ServerContext& context, int power) {
    if (!context.Player().isDeveloper) throw std::runtime_error("the client sent a request that it may not send");
    Join(context, power);
}

void LeagueServer::OfferOpponents(ServerContext& context) {
    const TournamentDivisionClientState& league = *AsPlayer(context.Player()).TournamentState();
    TournamentDivisionModel* division = DivisionOf(context);
    PlayerRefreshTournamentMatchmakingEnemiesAction offer;
    if (division && !division->isConcluded && league.matchmaking && league.battleJournal)
        offer.enemies = ChooseOpponents(*division, _state.participantIndex, league, _state.random);
    context.Issue(Poly<PlayerActionRoot>(offer)); // without opponents, the client learns that there are none
}

void LeagueServer::PrepareBattle(ServerContext& context, int opponent) {
    const TournamentDivisionClientState& league = *AsPlayer(context.Player()).TournamentState();
    TournamentDivisionModel* division = DivisionOf(context);
    const bool isOffered = league.matchmaking && league.matchmaking->HasEnemy(opponent);
    const auto* enemy = isOffered && division ? division->TryGetParticipant(opponent) : nullptr;
    TournamentLeaguePrepareBattleAction prepare;
    prepare.enemyParticipantId = opponent;
    if (enemy && !division->isConcluded && division->rewardsInfo) {
        const TournamentLeagueRewardsInfo& rewards = *division->rewardsInfo;
        prepare.enemyDefenceSquad = enemy->playerAvatar->squadData;
        TournamentBattlePossibleRewards possible;
        possible.winRewards = rewards.winBattleRewards;
        possible.loseRewards = rewards.loseBattleRewards;
        possible.scoringInfo = division->scoringInfo;
        possible.streakPointsPerWin = rewards.dailyStreakRewards->pointsPerWin;
        possible.streakPointsPerLose = rewards.dailyStreakRewards->pointsPerLose;
        prepare.rewards = possible;
    }
    if (league.activeBattle->battleState != TournamentBattleState::Started)
        return context.Issue(Poly<PlayerActionRoot>(prepare));
    _nextBattle = prepare; // the player has left the previous battle, which both copies must close first
    context.Issue(Poly<PlayerActionRoot>(TournamentLeagueBattleFinishedServerAction()));
}

void LeagueServer::OnBattleFinished(const TournamentLeagueBattleResultInfo& battle, ServerContext& context) {
    RecordBattle(battle, context);
    if (const Poly<PlayerActionRoot> next = std::exchange(_nextBattle, {})) context.Issue(next);
}

void LeagueServer::RecordBattle(const TournamentLeagueBattleResultInfo& battle, ServerContext& context) {
    TournamentDivisionModel* division = DivisionOf(context);
    const int self = _state.participantIndex, enemy = battle.enemyParticipantIndex;
    if (!division || division->isConcluded || !division->TryGetParticipant(self) || !division->TryGetParticipant(enemy))
        return; // the season ended in the meantime
    const auto changes = CalculateCupChanges(*division, self, enemy, battle.isPlayerWinner, context.Now());
    context.Issue(Poly<BackendDivisionAction>(MakeResultAction(self, enemy, changes)));

    PlayerApplyTournamentBattleAttackerResultsAction result;
    TournamentDivisionClientBattleJournalEntry entry = MakeJournalEntry(*division, enemy, changes.attacker.change);
    entry.isPlayerWinner = battle.isPlayerWinner;
    entry.isPlayerAttacker = true;
    result.battleJournalEntry = entry;
    result.contribution = changes.attacker.total;
    result.newEnemies =
        ChooseOpponents(*division, self, *AsPlayer(context.Player()).TournamentState(), _state.random, enemy);
    context.Issue(Poly<PlayerActionRoot>(result));
}

void LeagueServer::UpdateAvatar(ServerContext& context) {
    TournamentDivisionParticipantAvatar avatar = MakeAvatar(AsPlayer(context.Player()));
    if (!avatar.squadData) return; // without valid defenders, the last ones stay
    UpdateAvatarDivisionAction update;
    update.participantIndex = _state.participantIndex;
    update.avatar = std::move(avatar);
    context.Issue(Poly<BackendDivisionAction>(update));
    _powers.erase(_state.participantIndex);
}

void LeagueServer::ConcludeDivision(ServerContext& context) {
    TournamentDivisionModel& division = *DivisionOf(context);
    if (division.TryGetParticipant(_state.participantIndex)) {
        const auto promised = ReadRewards(_state.rewards, context);
        AddDivisionHistoryEntryAction add;
        add.entry =
            MakeHistoryEntry(division, _state.participantIndex, promised ? &*promised : division.rewardsInfo.Get());
        context.Issue(Poly<PlayerActionRoot>(add));
        context.Send(Poly<BackendMessage>(TournamentDivisionRewardReadyMessage()));
    }
    context.Issue(Poly<BackendDivisionAction>(ConcludeDivisionAction()));
}

void LeagueServer::RunBotBattles(ServerContext& context) { // including those since the last session
    const EpochTime until = std::min(context.Now(), DivisionOf(context)->endsAt);
    if (_state.lastBotBattle + kBotBattleInterval > until) return;
    UpdateAvatar(context); // the player may have left before the client noticed a change
    while (_state.lastBotBattle + kBotBattleInterval <= until) {
        _state.lastBotBattle += kBotBattleInterval;
        RunBotBattle(context, _state.lastBotBattle);
    }
}

void LeagueServer::RunBotBattle(ServerContext& context, EpochTime time) {
    TournamentDivisionModel& division = *DivisionOf(context);
    const int self = _state.participantIndex;
    const auto battle = DrawBotBattle(division, AsPlayer(context.Player()).Config(), self);
    if (!battle) return;
    const auto changes =
        CalculateCupChanges(division, battle->attacker, battle->defender, battle->isAttackerWinner, time);
    context.Issue(Poly<BackendDivisionAction>(MakeResultAction(battle->attacker, battle->defender, changes)));
    if (battle->defender != self) return;

    PlayerApplyTournamentBattleDefenderResultsAction result;
    TournamentDivisionClientBattleJournalEntry entry =
        MakeJournalEntry(division, battle->attacker, changes.defender.change);
    entry.isPlayerWinner = !battle->isAttackerWinner;
    result.battleJournalEntry = entry;
    result.contribution = changes.defender.total;
    context.Issue(Poly<PlayerActionRoot>(result));
}

// Simulates the bots' battles since the start of the season, so that a player who joins late finds realistic scores.
void LeagueServer::SimulateBotBattles(TournamentDivisionModel& division, const SharedGameConfig& config,
                                      EpochTime until) {
    _powers.clear();
    for (EpochTime time = division.startsAt + kBotBattleInterval; time <= until; time += kBotBattleInterval) {
        const auto battle = DrawBotBattle(division, config, -1);
        if (!battle) continue;
        const auto changes =
            CalculateCupChanges(division, battle->attacker, battle->defender, battle->isAttackerWinner, time);
        (void)MakeResultAction(battle->attacker, battle->defender, changes).Execute(division, true);
    }
}

std::optional<LeagueServer::BotBattle> LeagueServer::DrawBotBattle(TournamentDivisionModel& division,
                                                                   const SharedGameConfig& config, int self) {
    const int count = division.nextParticipantIdx;
    const int attacker = _state.random.NextInt(count), defender = _state.random.NextInt(count);
    if (attacker == defender || attacker == self) return std::nullopt; // the player's own attacks are real battles
    const Fix64 chance =
        SkipBattleVictoryChance(config, PowerOf(division, config, attacker), PowerOf(division, config, defender));
    return BotBattle{attacker, defender, _state.random.NextFix64() < chance};
}

Fix64 LeagueServer::PowerOf(TournamentDivisionModel& division, const SharedGameConfig& config, int participantIndex) {
    const auto [power, isNew] = _powers.try_emplace(participantIndex);
    const auto& avatar = division.TryGetParticipant(participantIndex)->playerAvatar;
    if (isNew && avatar->squadData) power->second = PowerOfSquad(*avatar->squadData, config);
    return power->second;
}

} // namespace vettle
