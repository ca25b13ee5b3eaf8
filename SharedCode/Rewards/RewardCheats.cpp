#include "SharedCode/Rewards/RewardCheats.h"

#include "Platform/Records/Record.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Rewards/RandomRewards.h"
#include "SharedCode/Rewards/RewardKinds.h"

namespace vettle {

void GrantAndPublish(PlayerModel& player, const PlayerReward& reward) {
    GrantRecorder grants;
    reward.Consume(player, CheatRewardSource, grants);
    player.Publish(CheatRewardsResolvedMessage{std::move(grants.rewards)});
}

ActionOutcome CreateBlueprintCheatAction::Execute(PlayerModel& player, bool commit) const {
    if (commit) GrantAndPublish(player, BlueprintReward(_templateId, _count));
    return ActionResult::Success;
}

GrantRandomBlueprintCheatAction::GrantRandomBlueprintCheatAction(RandomBlueprintReward reward)
    : _reward(std::move(reward)) {}

ActionOutcome GrantRandomBlueprintCheatAction::Execute(PlayerModel& player, bool commit) const {
    if (!_reward || _reward->count < 1 || _reward->GetBlueprintPool(player.Config()).empty())
        return ActionResult::InvalidRandomBlueprint; // includes unknown rarities, which have no modules
    if (commit) GrantAndPublish(player, *_reward);
    return ActionResult::Success;
}

GrantPrintTokenCaseCheatAction::GrantPrintTokenCaseCheatAction(PrintTokenCaseReward reward)
    : _reward(std::move(reward)) {}

ActionOutcome GrantPrintTokenCaseCheatAction::Execute(PlayerModel& player, bool commit) const {
    if (!_reward || _reward->count < 1) return ActionResult::InvalidPrintTokenCase;
    if (commit) GrantAndPublish(player, *_reward);
    return ActionResult::Success;
}

void CreateBlueprintCheatAction::Describe(Record<CreateBlueprintCheatAction>& record) {
    record.Code(145);
    record.Member(1, "_templateId", &CreateBlueprintCheatAction::_templateId);
    record.Member(2, "_count", &CreateBlueprintCheatAction::_count);
}

void GrantRandomBlueprintCheatAction::Describe(Record<GrantRandomBlueprintCheatAction>& record) {
    record.Code(263);
    record.Member(1, "_reward", &GrantRandomBlueprintCheatAction::_reward);
}

void GrantPrintTokenCaseCheatAction::Describe(Record<GrantPrintTokenCaseCheatAction>& record) {
    record.Code(264);
    record.Member(1, "_reward", &GrantPrintTokenCaseCheatAction::_reward);
}

} // namespace vettle
