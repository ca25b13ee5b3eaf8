#include "SharedCode/Tutorial/TutorialActions.h"

#include "Platform/Records/Record.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Tutorial/TutorialConfigs.h"
#include "SharedCode/Tutorial/TutorialData.h"
#include "SharedCode/Tutorial/TutorialStepState.h"

namespace vettle {

ActionOutcome AddCompletedTutorialAction::Execute(PlayerModel& player, bool commit) const {
    if (!commit) return ActionResult::Success;
    player.Tutorial().AddCompletedTutorial(_id);
    player.Publish(TutorialCompletedMessage{_id});
    return ActionResult::Success;
}

ActionOutcome ResetCompletedTutorialCheatAction::Execute(PlayerModel& player, bool commit) const {
    if (!commit) return ActionResult::Success;
    for (const Text& id : _ids) player.Tutorial().ids.Remove(id);
    return ActionResult::Success;
}

ActionOutcome SyncTutorialStepStateAction::Execute(PlayerModel& player, bool commit) const {
    const TutorialStepRewardConfig* step = player.Config().tutorialStepRewards.Find(_phase);
    if (!step || !step->IsAvailable(player.Tutorial())) return ActionResult::TutorialStepRewardUnavailable;
    if (!commit) return ActionResult::Success;
    return TutorialStepStateUtils::Apply(player, *step, _newRobotId, _newRobotName);
}

void AddCompletedTutorialAction::Describe(Record<AddCompletedTutorialAction>& record) {
    record.Code(143);
    record.Member(1, "_id", &AddCompletedTutorialAction::_id);
}

void ResetCompletedTutorialCheatAction::Describe(Record<ResetCompletedTutorialCheatAction>& record) {
    record.Code(165);
    record.Member(1, "_id", &ResetCompletedTutorialCheatAction::_ids);
}

void SyncTutorialStepStateAction::Describe(Record<SyncTutorialStepStateAction>& record) {
    record.Code(536);
    record.Member(1, "_phase", &SyncTutorialStepStateAction::_phase);
    record.Member(2, "_newRobotId", &SyncTutorialStepStateAction::_newRobotId);
    record.Member(3, "_newRobotName", &SyncTutorialStepStateAction::_newRobotName);
}

} // namespace vettle
