#pragma once

#include "Platform/Engine/Core/Flows.h"

namespace vettle {

class BackendClient;
class ProgressionEventHub;
struct PlayerExperienceUpdatedMessage;

// The player's level on the trophy road, for windows that show it.
class PlayerProgressService : public Service {
public:
    PlayerProgressService(ProgressionEventHub& hub, BackendClient& backend);

    int CurrentPlayerLevel() const;
    int CurrentPlayerExperience() const;
    void AddPlayerExperience(int amount);

    // The next window that asks opens the trophy road, once.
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
