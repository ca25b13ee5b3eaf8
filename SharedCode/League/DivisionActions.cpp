#include "SharedCode/League/DivisionActions.h"

#include "Platform/Records/Record.h"
#include "SharedCode/Config/BotSquadConfig.h"
#include "SharedCode/League/LeagueConfigs.h"
#include "SharedCode/League/TournamentDivisionModel.h"
#include "SharedCode/League/TournamentDivisionScore.h"

namespace vettle {

using namespace PlatformResult;

ActionOutcome TournamentDivisionUpdateBattlersContributionAction::Execute(DivisionModelBase& base, bool commit) const {
    auto* division = dynamic_cast<TournamentDivisionModel*>(&base);
    const auto* attackersCups = attackerContribution.As<TournamentDivisionScore>();
    if (!division || !attackersCups) return InvalidDivisionState;
    TournamentDivisionParticipantState* attacker = division->TryGetParticipant(attackerParticipantIndex);
    if (!attacker) return NoSuchDivisionParticipant;
    if (!commit) return Success;

    attacker->playerContribution = *attackersCups;
    TournamentDivisionParticipantState* defender = division->TryGetParticipant(defenderParticipantIndex);
    const auto* defendersCups = defenderContribution.As<TournamentDivisionScore>();
    if (defender && defendersCups) defender->playerContribution = *defendersCups;
    division->RefreshScores();
    division->ClientListener().OnBattleContribution();
    return Success;
}

ActionOutcome TournamentDivisionAddPlaceholderParticipantAction::Execute(DivisionModelBase& base, bool commit) const {
    auto* division = dynamic_cast<TournamentDivisionModel*>(&base);
    const auto* avatar = playerAvatar.As<TournamentDivisionParticipantAvatar>();
    if (!division || !avatar) return InvalidDivisionState;
    if (!commit) return Success;

    const int index = division->nextParticipantIdx++;
    division->Log().Debug("Adding new placeholder participant {ParticipantIndex} in division {DivisionIndex}", index,
                          division->divisionIndex.division);
    division->AddOrUpdateParticipant(index, {}, *avatar).playerContribution->score = startingScore;
    division->RefreshScores();
    if (botSquadConfig) division->ServerListener().OnPlaceholderParticipantAdded(index, *botSquadConfig);
    return Success;
}

ActionOutcome TournamentDivisionSetUpExpandedParamsAction::Execute(DivisionModelBase& base, bool commit) const {
    auto* division = dynamic_cast<TournamentDivisionModel*>(&base);
    if (!division) return InvalidDivisionState;
    if (commit) division->rewardsInfo = rewardsInfo;
    return Success;
}

void TournamentDivisionUpdateBattlersContributionAction::Describe(
    Record<TournamentDivisionUpdateBattlersContributionAction>& record) {
    record.Base<BackendDivisionAction>();
    record.Code(520);
    record.Member(1, "_attackerParticipantIndex",
                  &TournamentDivisionUpdateBattlersContributionAction::attackerParticipantIndex);
    record.Member(2, "_defenderParticipantIndex",
                  &TournamentDivisionUpdateBattlersContributionAction::defenderParticipantIndex);
    record.Member(3, "_attackerContribution",
                  &TournamentDivisionUpdateBattlersContributionAction::attackerContribution);
    record.Member(4, "_defenderContribution",
                  &TournamentDivisionUpdateBattlersContributionAction::defenderContribution);
}

void TournamentDivisionAddPlaceholderParticipantAction::Describe(
    Record<TournamentDivisionAddPlaceholderParticipantAction>& record) {
    record.Base<BackendDivisionAction>();
    record.Code(521);
    record.Member(1, "_botSquadConfig", &TournamentDivisionAddPlaceholderParticipantAction::botSquadConfig)
        .Flags(ServerOnly);
    record.Member(2, "_playerAvatar", &TournamentDivisionAddPlaceholderParticipantAction::playerAvatar);
    record.Member(3, "_startingScore", &TournamentDivisionAddPlaceholderParticipantAction::startingScore);
}

void TournamentDivisionSetUpExpandedParamsAction::Describe(
    Record<TournamentDivisionSetUpExpandedParamsAction>& record) {
    record.Base<BackendDivisionAction>();
    record.Code(522);
    record.Member(1, "_rewardsInfo", &TournamentDivisionSetUpExpandedParamsAction::rewardsInfo);
}

} // namespace vettle
