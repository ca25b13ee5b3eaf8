// Squads of the league's participants, created from the snapshots that the division has of them.
#pragma once

#include "Services/Robots/RobotContainer.h"
#include "UI/Rewards/RewardItemViewBase.h"
#include "UI/Robots/RobotPortrait.h"

namespace vettle {

struct CurrencyStaticData;
struct PlayerFullSquadData;
struct TournamentDivisionParticipantAvatar;
struct TournamentDivisionParticipantState;

// Includes the bonus for the squad's elements. Robots whose parts are no longer in the configuration are left out.
// Without a squad, the list is empty.
RobotContainers CreateSquad(const PlayerFullSquadData* squad);
RobotContainers CreateSquad(const TournamentDivisionParticipantAvatar* avatar);

const TournamentDivisionParticipantAvatar* AvatarOf(const TournamentDivisionParticipantState& participant);
int CupsOf(const TournamentDivisionParticipantState& participant);
std::string NameOf(const TournamentDivisionParticipantAvatar* avatar); // empty for null

const char* MedalFor(int place); // the name of a colour; null from the fourth rank on

// Compares a squad's power with the player's. Returns the name of the colour for weaker, similar or stronger.
std::string_view ColorOfPower(int power, int playerPower);

// The cells shrink until they fit into `place`.
std::vector<RewardItemViewBase*> ShowRewards(const List<Poly<PlayerReward>>& rewards, Node& place,
                                             TooltipAnchorPosition tooltips = TooltipAnchorPosition::MiddleTop);

// Cups and streak points are shown like currencies, but are none.
const CurrencyStaticData& LookOfCups();
const CurrencyStaticData& LookOfStreakPoints();

} // namespace vettle
