#pragma once

#include "Platform/Engine/Core/Flows.h"

namespace vettle {

struct TowerRoomCompletedMessage;

struct TowerSelection {
    std::string towerId;
    int roomIndex = 0;
};

// What a battle in a tower asks of the feature.
struct ITowerService : Service {
    virtual std::optional<TowerSelection> TryGetCurrentSelection() const = 0;
    virtual std::optional<int> TryGetChallengeRoomNumber() const = 0; // also while its result is shown
    virtual void ApplyRoomCompletion(const TowerRoomCompletedMessage& completed) = 0;
};

} // namespace vettle
