#pragma once

#include "Platform/Engine/Core/Flows.h"

namespace vettle {

class RobotContainer;

enum class TournamentBattleSceneMode { Battle, RobotSelection }; // an attack, or the choice of who defends

// What a battle of the league asks of the feature.
struct ITournamentService : Service {
    virtual TournamentBattleSceneMode BattleSceneMode() const = 0;
    virtual void SetCurrentEnemyRobots(const std::vector<std::shared_ptr<RobotContainer>>& robots) = 0;
    virtual void TrySendUnsentAnalytics() = 0; // of the last battle
};

} // namespace vettle
