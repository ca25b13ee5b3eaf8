#include "SharedCode/Server/LeagueDivision.h"

#include "Platform/Records/Record.h"
#include "SharedCode/Config/BotSquadConfig.h"
#include "SharedCode/Config/NumericRange.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/League/DefenceSquad.h"
#include "SharedCode/League/DivisionActions.h"
#include "SharedCode/League/LeagueConfigs.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Rewards/PlayerReward.h"
#include "SharedCode/Server/MadeUpNames.h"

namespace vettle {

namespace {
// Returns squads of about the player's power in random order. Half of them are weaker, in the highest rank three
// fifths, so that growing pays. There are some more than needed, so that each season brings other opponents.
std::vector<const BotSquadConfig*> ChooseSquads(const SharedGameConfig& config, int power, int needed,
                                                bool isHighestRank, PcgRandom& random) {
    std::vector<const BotSquadConfig*> all;
    for (const BotSquadConfig& squad : config.botSquadConfigs) all.push_back(&squad);
    std::ranges::stable_sort(all, {}, &BotSquadConfig::squadPower);
    const auto weaker = std::ranges::lower_bound(all, power, {}, &BotSquadConfig::squadPower) - all.begin();
    const auto count = std::min<std::ptrdiff_t>(needed + needed / 2, std::ssize(all));
    const auto stronger = isHighestRank ? count * 2 / 5 : (count + 1) / 2;
    const auto first = all.begin() + std::clamp<std::ptrdiff_t>(weaker + stronger - count, 0, std::ssize(all) - count);
    std::vector<const BotSquadConfig*> squads(first, first + count);
    for (std::size_t left = squads.size(); left > 1; --left)
        std::swap(squads[left - 1], squads[static_cast<std::size_t>(random.NextInt(static_cast<int>(left)))]);
    return squads;
}

void AddBot(TournamentDivisionModel& division, const BotSquadConfig& squad, const NumericRange<int>& scores,
            PcgRandom& random) {
    TournamentDivisionParticipantAvatar avatar;
    avatar.displayName = InventPlayerName(random.NextUInt32());
    avatar.squadData = CreateFullSquadData(squad, false);
    TournamentDivisionAddPlaceholderParticipantAction add;
    add.botSquadConfig = &squad;
    add.playerAvatar = avatar;
    add.startingScore = scores.min + random.NextInt(scores.max - scores.min + 1);
    (void)add.Execute(division, true); // can't fail, because all parameters are set
}
} // namespace

int FindRank(const TournamentLeagueConfig& league, int power) {
    int rank = 0;
    while (rank + 1 < league.ranksInfo.Size() && power >= league.ranksInfo[rank + 1]->powerRange->min) ++rank;
    return rank;
}

TournamentDivisionModel MakeDivision(const SharedGameConfig& config, const TournamentLeagueConfig& league, int power,
                                     const ScheduleOccurrence& season, PcgRandom& random) {
    const int rank = FindRank(league, power);
    const TournamentLeagueRankInfo& band = *league.ranksInfo[rank];
    TournamentDivisionModel division;
    division.divisionIndex = {league.configId, season.index, rank, random.NextInt(1000)};
    division.entityId = DivisionIdOf(division.divisionIndex);
    division.startsAt = season.startsAt;
    division.endingSoonStartsAt = season.endingSoonAt;
    division.endsAt = season.endsAt;
    division.desiredParticipantCount = band.divisionSize;
    division.avatarsSynchCheckRate = kAvatarCheckInterval;
    division.scoringInfo = league.scoringInfo;
    division.rewardsInfo = league.rewardsInfo.Get();

    const int bots = std::min(band.placeholderParticipants, band.divisionSize - 1);
    const bool isHighestRank = rank > 0 && rank + 1 == league.ranksInfo.Size(); // a single rank has beginners, too
    const std::vector<const BotSquadConfig*> squads = ChooseSquads(config, power, bots, isHighestRank, random);
    for (int bot = 0; bot < bots && !squads.empty(); ++bot)
        AddBot(division, *squads[static_cast<std::size_t>(bot) % squads.size()], *league.scoringInfo->botsStartingScore,
               random);
    return division;
}

TournamentDivisionParticipantAvatar MakeAvatar(const PlayerModel& player) {
    TournamentDivisionParticipantAvatar avatar;
    avatar.displayName = player.playerName;
    avatar.squadData = GetTournamentDefenceFullSquadData(player, false).squad;
    return avatar;
}

TournamentDivisionClientStateInitParams SeasonParams(const TournamentLeagueConfig& league, int season) {
    TournamentDivisionClientStateInitParams params;
    params.seasonId = season;
    params.journalEntriesLimit = league.battleJournalInfo->journalLimits;
    params.matchmakingInfo = league.matchmakingInfo;
    params.battleInfo = league.battleInfo;
    params.dailyStreakInfo = league.dailyStreakInfo;
    if (const TournamentLeagueRewardsInfo* rewards = league.rewardsInfo.Get())
        params.dailyStreakRewards = rewards->dailyStreakRewards;
    return params;
}

TournamentPlayerDivisionHistoryEntry MakeHistoryEntry(TournamentDivisionModel& division, int participantIndex,
                                                      const TournamentLeagueRewardsInfo* promised) {
    const TournamentDivisionParticipantState& participant = *division.TryGetParticipant(participantIndex);
    const int place = participant.sortOrderIndex;
    TournamentDivisionPlayerRewards rewards;
    rewards.rewards = Empty;
    rewards.participantPlace = place + 1;
    if (promised) {
        for (const Poly<PlayerReward>& reward : promised->seasonRewards)
            rewards.rewards.Add(Poly<PlayerRewardRoot>(reward));
        for (const Owned<TournamentLeaguePlacementRewardsInfo>& places : promised->placementRewards)
            if (places->range->Contains(place + 1)) rewards.placementRewards = places->rewards;
    }
    TournamentPlayerDivisionHistoryEntry entry;
    entry.divisionId = division.entityId;
    entry.divisionIndex = division.divisionIndex;
    entry.playerScore = participant.playerContribution;
    entry.leaderboardPlacementIndex = place;
    entry.divisionEndTime = division.endsAt;
    entry.rewards = rewards;
    return entry;
}

} // namespace vettle
