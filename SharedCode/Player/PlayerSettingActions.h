#pragma once

#include "SharedCode/Config/GameEnums.h"
#include "SharedCode/Player/PlayerAction.h"

namespace vettle {

struct ProfileFrameSelectedMessage {
    ProfileFrameType frameType{};
};

class SelectProfileFrameAction : public PlayerAction {
public:
    SelectProfileFrameAction() = default;
    explicit SelectProfileFrameAction(ProfileFrameType frame) : _profileFrame(frame) {}

    ActionOutcome Execute(PlayerModel& player, bool commit) const override;
    static void Describe(Record<SelectProfileFrameAction>& record);

private:
    ProfileFrameType _profileFrame{};
};

class AssignGameplaySpeedAction : public PlayerAction {
public:
    AssignGameplaySpeedAction() = default;
    explicit AssignGameplaySpeedAction(float speed) : _currentSpeed(speed) {}

    ActionOutcome Execute(PlayerModel& player, bool commit) const override;
    static void Describe(Record<AssignGameplaySpeedAction>& record);

private:
    float _currentSpeed = 0;
};

// Grants experience in the tutorial.
class AddPlayerExperienceAction : public PlayerAction {
public:
    AddPlayerExperienceAction() = default;
    explicit AddPlayerExperienceAction(int amount) : _amount(amount) {}

    ActionOutcome Execute(PlayerModel& player, bool commit) const override;
    static void Describe(Record<AddPlayerExperienceAction>& record);

private:
    int _amount = 0;
};

class PlayerSetLastShownNewSeasonNotification : public PlayerAction {
public:
    PlayerSetLastShownNewSeasonNotification() = default;
    explicit PlayerSetLastShownNewSeasonNotification(int seasonCode) : _seasonCode(seasonCode) {}

    ActionOutcome Execute(PlayerModel& player, bool commit) const override;
    static void Describe(Record<PlayerSetLastShownNewSeasonNotification>& record);

private:
    int _seasonCode = 0;
};

} // namespace vettle
