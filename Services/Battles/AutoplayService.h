#pragma once

#include "Platform/Engine/Core/Flows.h"
#include "SharedCode/Battles/LevelModes.h"

namespace vettle {

class BackendClient;
class MapService;
class INarrativeService;
class ITutorialService;
struct PlayerModel;

// Decides when the player can let the robots fight automatically, and when the tutorial explains it.
class AutoplayService : public Service {
public:
    AutoplayService(ITutorialService& tutorials, INarrativeService& narrative, MapService& map,
                    const BackendClient& backend)
        : _tutorials(tutorials), _narrative(narrative), _map(map), _backend(backend) {}

    bool IsUnlocked(const PlayerModel& player) const;
    bool IsAutoplayTutorialConditionMet(LevelModes mode) const;
    bool TryStartAutoplayTutorial(); // call this when a battle begins

private:
    ITutorialService& _tutorials;
    INarrativeService& _narrative;
    MapService& _map;
    const BackendClient& _backend;
};

} // namespace vettle
