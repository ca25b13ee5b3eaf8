#pragma once

#include "Platform/Engine/Core/Flows.h"

namespace vettle {

// Counts for the current battle, kept until its scene is left. They are not saved.
class StatisticService : public Service {
public:
    void Initialize() { CleanUp(); }
    void AddKillEnemy() { ++_killedEnemies; }
    int GetKilledEnemies() const { return _killedEnemies; }
    void AddEndlessBattlePoints(int points) { _endlessBattlePoints += points; }
    int GetEndlessBattlePoints() const { return _endlessBattlePoints; }
    void CleanUp() { _killedEnemies = _endlessBattlePoints = 0; }

private:
    int _killedEnemies = 0;
    int _endlessBattlePoints = 0;
};

} // namespace vettle
