#pragma once

#include "Platform/Values/List.h"
#include "Platform/Values/Text.h"
#include "SharedCode/Player/PlayerAction.h"
#include "SharedCode/Tutorial/MainTutorialPhase.h"

namespace vettle {

class AddCompletedTutorialAction : public PlayerAction {
public:
    AddCompletedTutorialAction() = default;
    explicit AddCompletedTutorialAction(Text id) : _id(std::move(id)) {}

    ActionOutcome Execute(PlayerModel& player, bool commit) const override;
    static void Describe(Record<AddCompletedTutorialAction>& record);

private:
    Text _id;
};

// Does not reset the main tutorial.
class ResetCompletedTutorialCheatAction : public CheatAction {
public:
    ResetCompletedTutorialCheatAction() = default;
    explicit ResetCompletedTutorialCheatAction(List<Text> ids) : _ids(std::move(ids)) {}

    ActionOutcome Execute(PlayerModel& player, bool commit) const override;
    static void Describe(Record<ResetCompletedTutorialCheatAction>& record);

private:
    List<Text> _ids;
};

// Gives the player the state in which the next phase starts, which is the same for all players. Even if it returns a
// failure, it has changed as much as possible.
class SyncTutorialStepStateAction : public PlayerAction {
public:
    SyncTutorialStepStateAction() = default;
    SyncTutorialStepStateAction(MainTutorialPhase phase, Text newRobotId, Text newRobotName)
        : _phase(phase), _newRobotId(std::move(newRobotId)), _newRobotName(std::move(newRobotName)) {}

    ActionOutcome Execute(PlayerModel& player, bool commit) const override;
    static void Describe(Record<SyncTutorialStepStateAction>& record);

private:
    MainTutorialPhase _phase{};
    Text _newRobotId;
    Text _newRobotName;
};

} // namespace vettle
