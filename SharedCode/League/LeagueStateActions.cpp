#include "SharedCode/League/LeagueStateActions.h"

#include "Platform/Records/Record.h"
#include "SharedCode/Config/GlobalOptions.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Rewards/CurrencyReward.h"

namespace vettle {

using PlatformResult::InvalidDivisionState;

ActionOutcome PlayerInitTournamentLeagueClientStateAction::Execute(PlayerModel& player, bool commit) const {
    TournamentDivisionClientState* league = player.TournamentState();
    const bool isComplete =
        initParams && initParams->matchmakingInfo && initParams->battleInfo && initParams->dailyStreakInfo;
    if (!league || !isComplete || league->seasonId == initParams->seasonId) return InvalidDivisionState;
    if (commit) league->Initialize(*initParams);
    return ActionResult::Success;
}

ActionOutcome SetTournamentDefenceSquadAction::Execute(PlayerModel& player, bool commit) const {
    TournamentDivisionClientState* league = player.TournamentState();
    if (!league || !league->defenceSquad) return InvalidDivisionState;
    if (robots.IsEmpty()) return ActionResult::InvalidRobotsCollection;
    if (commit) league->defenceSquad->robots = robots;
    return ActionResult::Success;
}

ActionOutcome PlayerSetIsTournamentInfoShown::Execute(PlayerModel& player, bool commit) const {
    TournamentDivisionClientState* league = player.TournamentState();
    if (!league || !league->notificationsState) return ActionResult::InvalidDivisionNotifications;
    if (commit) league->notificationsState->isInfoPopupShown = isShown;
    return ActionResult::Success;
}

ActionOutcome ClaimTournamentUnlockRewardAction::Execute(PlayerModel& player, bool commit) const {
    const Owned<InitialCurrency>& reward = player.Config().globalOptions->featureUnlockTutorialReward;
    if (!reward) return PlatformResult::UnknownError;
    TournamentDivisionClientState* league = player.TournamentState();
    if (!league) return InvalidDivisionState;
    if (league->isTournamentFeatureUnlockRewardGranted) return PlatformResult::RewardAlreadyClaimed;
    if (!commit) return ActionResult::Success;
    league->isTournamentFeatureUnlockRewardGranted = true;
    CurrencyReward(reward->currency, reward->amount)
        .Consume(player, {.source = "unlock_tutorial", .extraInfo = "tournament"});
    return ActionResult::Success;
}

void PlayerInitTournamentLeagueClientStateAction::Describe(
    Record<PlayerInitTournamentLeagueClientStateAction>& record) {
    record.Code(503);
    record.Member(1, "_initParams", &PlayerInitTournamentLeagueClientStateAction::initParams);
}

void SetTournamentDefenceSquadAction::Describe(Record<SetTournamentDefenceSquadAction>& record) {
    record.Code(523);
    record.Member(1, "_robots", &SetTournamentDefenceSquadAction::robots);
}

void PlayerSetIsTournamentInfoShown::Describe(Record<PlayerSetIsTournamentInfoShown>& record) {
    record.Code(529);
    record.Member(1, "_isShown", &PlayerSetIsTournamentInfoShown::isShown);
}

void ClaimTournamentUnlockRewardAction::Describe(Record<ClaimTournamentUnlockRewardAction>& record) {
    record.Code(533);
}

} // namespace vettle
