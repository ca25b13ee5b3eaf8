#pragma once

#include "Platform/Engine/Core/Flows.h"
#include "Services/Assets/AssetLoadingParameters.h"

namespace vettle {

struct IGameFactory : Service {
    virtual Task<LoadStatus> CreateBattleAsync() = 0; // of the current mode. `Failed` when its content is missing
};

enum class TournamentBattleSceneMode { Battle, RobotSelection }; // an attack, or the choice of who defends

struct ITournamentService : Service {
    virtual TournamentBattleSceneMode BattleSceneMode() const = 0;
};

struct TowerSelection {
    std::string towerId;
    int roomIndex = 0;
};

struct ITowerService : Service {
    virtual std::optional<TowerSelection> TryGetCurrentSelection() const = 0;
    virtual bool IsTutorialRequestedForTower(const std::string& towerId) const = 0;
    virtual void ResetTutorialRequest() = 0;
};

// What a battle scene needs of the features that lead there. Each enters its service when the game has that feature.
struct BattleServices {
    IGameFactory* gameFactory = nullptr;
    ITournamentService* tournament = nullptr;
    ITowerService* towers = nullptr;

    bool HaveBattles() const { return gameFactory != nullptr; }
};

} // namespace vettle
