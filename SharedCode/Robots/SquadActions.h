#pragma once

#include "Platform/Values/Text.h"
#include "SharedCode/Player/PlayerAction.h"

namespace vettle {

class AddSquadAction : public PlayerAction {
public:
    ActionOutcome Execute(PlayerModel& player, bool commit) const override;
    static void Describe(Record<AddSquadAction>& record);
};

// Puts the robot at a position of the squad, in place of the robot there. Fails if the robot is at another position
// already.
class AddRobotToSquadAction : public PlayerAction {
public:
    AddRobotToSquadAction() = default;
    AddRobotToSquadAction(Text robotId, int robotIndex, int squadIndex)
        : _robotId(std::move(robotId)), _robotIndex(robotIndex), _squadIndex(squadIndex) {}

    ActionOutcome Execute(PlayerModel& player, bool commit) const override;
    static void Describe(Record<AddRobotToSquadAction>& record);

private:
    Text _robotId;
    int _robotIndex = 0;
    int _squadIndex = 0;
};

class RemoveRobotFromSquadAction : public PlayerAction {
public:
    RemoveRobotFromSquadAction() = default;
    RemoveRobotFromSquadAction(Text robotId, int squadIndex) : _robotId(std::move(robotId)), _squadIndex(squadIndex) {}

    ActionOutcome Execute(PlayerModel& player, bool commit) const override;
    static void Describe(Record<RemoveRobotFromSquadAction>& record);

private:
    Text _robotId;
    int _squadIndex = 0;
};

class RefreshBestHistoricalSquadPowerAction : public PlayerAction {
public:
    RefreshBestHistoricalSquadPowerAction() = default;
    explicit RefreshBestHistoricalSquadPowerAction(int bestHistoricalSquadPower)
        : _bestHistoricalSquadPower(bestHistoricalSquadPower) {}

    ActionOutcome Execute(PlayerModel& player, bool commit) const override;
    static void Describe(Record<RefreshBestHistoricalSquadPowerAction>& record);

private:
    int _bestHistoricalSquadPower = 0;
};

} // namespace vettle
