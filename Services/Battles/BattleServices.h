#pragma once

#include "Platform/Engine/Core/Flows.h"
#include "Platform/Values/ModelGuid.h"
#include "Services/Assets/AssetLoadingParameters.h"

namespace vettle {

class RobotContainer;
struct LevelContainer;
struct LevelWaveStaticData;
struct TowerRoomCompletedMessage;

struct IGameFactory : Service {
    virtual Task<LoadStatus> CreateBattleAsync() = 0; // of the current mode. `Failed` when its content is missing
    virtual void LeaveBattle() = 0;                   // which ends silently, if there is one
};

enum class TournamentBattleSceneMode { Battle, RobotSelection }; // an attack, or the choice of who defends

struct ITournamentService : Service {
    virtual TournamentBattleSceneMode BattleSceneMode() const = 0;
    virtual void SetCurrentEnemyRobots(const std::vector<std::shared_ptr<RobotContainer>>& robots) = 0;
    virtual void TrySendUnsentAnalytics() = 0; // of the last battle
};

struct TowerSelection {
    std::string towerId;
    int roomIndex = 0;
};

struct ITowerService : Service {
    virtual std::optional<TowerSelection> TryGetCurrentSelection() const = 0;
    virtual bool IsTutorialRequestedForTower(const std::string& towerId) const = 0;
    virtual void ResetTutorialRequest() = 0;
    virtual Task<std::optional<LevelContainer>> GetCurrentLevelContainerAsync() = 0;
    virtual void ApplyRoomCompletion(const TowerRoomCompletedMessage& completed) = 0;
};

struct BossFightBattleResultData { // what the last fight has changed
    std::int64_t battleDamage = 0;
    std::int64_t previousTotalDamage = 0;
    int previousTrophyRoadLevel = 0;
    std::int64_t previousEndlessChestProgress = 0;
};

struct IBossFightService : Service {
    virtual std::optional<ModelGuid> GetCurrentEventId() const = 0;
    virtual Task<std::optional<LevelContainer>> GetCurrentLevelContainerAsync() = 0;
    virtual std::optional<LevelWaveStaticData> TryCreateWave(int wave) const = 0; // counted from 1
    virtual void SetLastBattleResult(const BossFightBattleResultData& result) = 0;
};

// What a battle scene needs of the features that lead there. Each enters its service when the game has that feature.
struct BattleServices {
    IGameFactory* gameFactory = nullptr;
    ITournamentService* tournament = nullptr;
    ITowerService* towers = nullptr;
    IBossFightService* bossFight = nullptr;

    bool HaveBattles() const { return gameFactory != nullptr; }
};

} // namespace vettle
