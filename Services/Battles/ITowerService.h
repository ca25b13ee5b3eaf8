#pragma once

#include "Platform/Engine/Core/Flows.h"

namespace vettle {

struct TowerRoomCompletedMessage;

struct TowerSelection {
    std::string towerId;
    int roomIndex = 0;
};

// The part of the tower feature that a battle uses.
struct ITowerService : Service {
    virtual std::optional<TowerSelection> TryGetCurrentSelection() const = 0;
    // Also available while the battle's result is shown.
    virtual std::optional<int> TryGetChallengeRoomNumber() const = 0;
    virtual void ApplyRoomCompletion(const TowerRoomCompletedMessage& completed) = 0;
};

} // namespace vettle
