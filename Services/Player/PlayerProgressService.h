#pragma once

#include "Platform/Engine/Core/Flows.h"

namespace vettle {

class BackendClient;
class ProgressionEventHub;
struct PlayerExperienceUpdatedMessage;

// The player's level and experience on the trophy road.
class PlayerProgressService : public Service {
public:
    PlayerProgressService(ProgressionEventHub& hub, BackendClient& backend);

    int CurrentPlayerLevel() const;
    int CurrentPlayerExperience() const;
    void AddPlayerExperience(int amount);

    // A window calls `TryConsumeTrophyRoadOpen` and opens the trophy road if it returns true. One request, one opening.
    void RequestTrophyRoadOpen() { _isTrophyRoadOpenRequired = true; }
    bool TryConsumeTrophyRoadOpen() { return std::exchange(_isTrophyRoadOpenRequired, false); }

    Event<int, int, int> onPlayerXPChanged; // experience, previous level, level

private:
    void OnExperienceUpdated(const PlayerExperienceUpdatedMessage& message);

    BackendClient& _backend;
    const Subscription _experienceUpdated;
    bool _isTrophyRoadOpenRequired = false;
};

} // namespace vettle
