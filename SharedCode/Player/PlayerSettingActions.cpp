#include "SharedCode/Player/PlayerSettingActions.h"

#include "Platform/Records/Record.h"
#include "SharedCode/League/TournamentDivisionClientState.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Player/PlayerSettings.h"
#include "SharedCode/Rewards/RewardKinds.h"

namespace vettle {

ActionOutcome SelectProfileFrameAction::Execute(PlayerModel& player, bool commit) const {
    ProfileFramesData& frames = player.ProfileFrames();
    if (!frames.acquieredFrames.Contains(_profileFrame)) return PlatformResult::UnknownError;
    if (!commit || frames.selectedFrame == _profileFrame) return ActionResult::Success;
    frames.selectedFrame = _profileFrame;
    player.Publish(ProfileFrameSelectedMessage{_profileFrame});
    return ActionResult::Success;
}

ActionOutcome AssignGameplaySpeedAction::Execute(PlayerModel& player, bool commit) const {
    if (commit) player.Gameplay().speedUp = _currentSpeed;
    return ActionResult::Success;
}

ActionOutcome AddPlayerExperienceAction::Execute(PlayerModel& player, bool commit) const {
    if (commit) PlayerExperienceReward(_amount).Consume(player, {.source = "tutorial"});
    return ActionResult::Success;
}

ActionOutcome PlayerSetLastShownNewSeasonNotification::Execute(PlayerModel& player, bool commit) const {
    TournamentDivisionClientState* league = player.TournamentState();
    if (!league || !league->notificationsState) return ActionResult::InvalidDivisionNotifications;
    if (commit) league->notificationsState->lastShownNewSeasonNotification = _seasonCode;
    return ActionResult::Success;
}

void SelectProfileFrameAction::Describe(Record<SelectProfileFrameAction>& record) {
    record.Code(112);
    record.Member(1, "_profileFrame", &SelectProfileFrameAction::_profileFrame);
}

void AssignGameplaySpeedAction::Describe(Record<AssignGameplaySpeedAction>& record) {
    record.Code(114);
    record.Member(1, "_currentSpeed", &AssignGameplaySpeedAction::_currentSpeed);
}

void AddPlayerExperienceAction::Describe(Record<AddPlayerExperienceAction>& record) {
    record.Code(134);
    record.Member(1, "_amount", &AddPlayerExperienceAction::_amount);
}

void PlayerSetLastShownNewSeasonNotification::Describe(Record<PlayerSetLastShownNewSeasonNotification>& record) {
    record.Code(528);
    record.Member(1, "_seasonCode", &PlayerSetLastShownNewSeasonNotification::_seasonCode);
}

} // namespace vettle
