#include "SharedCode/Robots/SquadActions.h"

#include "Platform/Records/Record.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Player/PlayerSettings.h"
#include "SharedCode/Robots/RobotMessages.h"
#include "SharedCode/Robots/RobotsData.h"
#include "SharedCode/Robots/SquadData.h"

namespace vettle {

ActionOutcome AddSquadAction::Execute(PlayerModel& player, bool commit) const {
    if (commit) player.Squads().squads.Add(New);
    return ActionResult::Success;
}

ActionOutcome AddRobotToSquadAction::Execute(PlayerModel& player, bool commit) const {
    SquadSaveData* squad = player.Squads().TryGetSquad(_squadIndex);
    if (!squad || _robotIndex < 0 || _robotIndex >= squad->robots.Size()) return PlatformResult::UnknownError;
    if (!player.Robots().TryGetRobot(_robotId)) return PlatformResult::UnknownError;
    for (int position = 0; position < squad->robots.Size(); ++position) {
        if (position == _robotIndex || squad->robots[position] != _robotId) continue;
        player.Log().Warning("AddRobotToSquadAction: Robot {0} is already in squad {1} at position {2}, cannot add to "
                             "position {3}",
                             _robotId, _squadIndex, position, _robotIndex);
        return PlatformResult::UnknownError;
    }
    if (!commit) return ActionResult::Success;

    squad->SetRobot(_robotIndex, _robotId);
    player.Publish(UpdateSquadMessage{_robotId, _squadIndex});
    return ActionResult::Success;
}

ActionOutcome RemoveRobotFromSquadAction::Execute(PlayerModel& player, bool commit) const {
    SquadSaveData* squad = player.Squads().TryGetSquad(_squadIndex);
    if (!squad) return PlatformResult::UnknownError;
    if (!commit) return ActionResult::Success;

    for (int cleared = squad->ClearRobot(_robotId); cleared > 0; --cleared)
        player.Publish(UpdateSquadMessage{_robotId, _squadIndex});
    return ActionResult::Success;
}

ActionOutcome RefreshBestHistoricalSquadPowerAction::Execute(PlayerModel& player, bool commit) const {
    int& best = player.Common().bestHistoricalSquadPower;
    if (_bestHistoricalSquadPower < best) return ActionResult::InvalidBestHistoricalSquadPower;
    if (commit) best = _bestHistoricalSquadPower;
    return ActionResult::Success;
}

void AddSquadAction::Describe(Record<AddSquadAction>& record) { record.Code(147); }

void AddRobotToSquadAction::Describe(Record<AddRobotToSquadAction>& record) {
    record.Code(148);
    record.Member(1, "_robotId", &AddRobotToSquadAction::_robotId);
    record.Member(2, "_robotIndex", &AddRobotToSquadAction::_robotIndex);
    record.Member(3, "_squadIndex", &AddRobotToSquadAction::_squadIndex);
}

void RemoveRobotFromSquadAction::Describe(Record<RemoveRobotFromSquadAction>& record) {
    record.Code(149);
    record.Member(1, "_robotId", &RemoveRobotFromSquadAction::_robotId);
    record.Member(2, "_squadIndex", &RemoveRobotFromSquadAction::_squadIndex);
}

void RefreshBestHistoricalSquadPowerAction::Describe(Record<RefreshBestHistoricalSquadPowerAction>& record) {
    record.Code(157);
    record.Member(1, "_bestHistoricalSquadPower", &RefreshBestHistoricalSquadPowerAction::_bestHistoricalSquadPower);
}

} // namespace vettle
