#include "SharedCode/League/TournamentDivisionScore.h"

#include "Platform/Model/Reward.h"
#include "Platform/Records/Record.h"
#include "SharedCode/League/FullSquadData.h"
#include "SharedCode/Player/PlayerAction.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Rewards/PlayerReward.h"
#include "SharedCode/Rewards/RewardConversions.h"

namespace vettle {

int TournamentDivisionScore::CompareTo(const BackendDivisionScore& other) const {
    const auto* otherScore = dynamic_cast<const TournamentDivisionScore*>(&other);
    if (!otherScore) return 0;
    const auto order = std::tie(score, otherScore->lastActionAt) <=> std::tie(otherScore->score, lastActionAt);
    return (order > 0) - (order < 0);
}

void TournamentDivisionPlayerRewards::Apply(PlayerModelBase& owner) {
    PlayerModel& player = AsPlayer(owner);
    GrantRecorder grants;
    ConsumeAll(AsPlayerRewards(rewards), player, {.source = "pvp_league_seasonal"}, grants);
    ConsumeAll(placementRewards, player, {.source = "pvp_league_place", .extraValue = participantPlace}, grants);
    player.Publish(TournamentRewardsClaimedMessage{grants.rewards});
}

void TournamentDivisionParticipantAvatar::Describe(Record<TournamentDivisionParticipantAvatar>& record) {
    record.Code(1);
    record.Member(1, "DisplayName", &TournamentDivisionParticipantAvatar::displayName);
    record.Member(2, "SquadData", &TournamentDivisionParticipantAvatar::squadData);
}

void TournamentDivisionScore::Describe(Record<TournamentDivisionScore>& record) {
    record.Code(1);
    record.Member(1, "Score", &TournamentDivisionScore::score);
    record.Member(2, "LastActionAt", &TournamentDivisionScore::lastActionAt);
}

void TournamentDivisionPlayerRewards::Describe(Record<TournamentDivisionPlayerRewards>& record) {
    record.Base<BackendDivisionRewards>();
    record.Code(1);
    record.Member(1, "Rewards", &TournamentDivisionPlayerRewards::rewards);
    record.Member(2, "PlacementRewards", &TournamentDivisionPlayerRewards::placementRewards);
    record.Member(3, "ParticipantPlace", &TournamentDivisionPlayerRewards::participantPlace);
}

} // namespace vettle
