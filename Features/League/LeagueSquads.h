// Squads of the league, put together from the snapshots by which others know them.
#pragma once

#include "Services/Robots/RobotContainer.h"
#include "UI/Rewards/RewardItemViewBase.h"
#include "UI/Robots/RobotPortrait.h"

namespace vettle {

struct CurrencyStaticData;
struct PlayerFullSquadData;
struct TournamentDivisionParticipantAvatar;
struct TournamentDivisionParticipantState;

// With the bonus that their elements earn together. Without a squad, or what the configuration has lost, there are
// none.
RobotContainers CreateSquad(const PlayerFullSquadData* squad);
RobotContainers CreateSquad(const TournamentDivisionParticipantAvatar* avatar);

const TournamentDivisionParticipantAvatar* AvatarOf(const TournamentDivisionParticipantState& participant);
int CupsOf(const TournamentDivisionParticipantState& participant);
std::string NameOf(const TournamentDivisionParticipantAvatar* avatar); // empty without one

const char* MedalFor(int place); // as a colour; null behind the third

// How strong they are beside the player's squad, as a colour: weaker, alike or stronger.
std::string_view ColorOfPower(int power, int ours);

// They shrink until they fit there.
std::vector<RewardItemViewBase*> ShowRewards(const List<Poly<PlayerReward>>& rewards, Node& place,
                                             TooltipAnchorPosition tooltips = TooltipAnchorPosition::MiddleTop);

// What the league counts, which is no currency.
const CurrencyStaticData& LookOfCups();
const CurrencyStaticData& LookOfStreakPoints();

} // namespace vettle
