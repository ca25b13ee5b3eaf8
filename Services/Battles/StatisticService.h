#pragma once

#include "Services/Events/EventService.h"

namespace vettle {

// Counts for the current battle, kept until its scene is left. They are not saved.
class StatisticService : public Service {
public:
    explicit StatisticService(EventService& events)
        : _kills(events.On<EventType::OnEnemyKilled>().Listen([this](const auto&) { AddKillEnemy(); })) {}

    void Initialize() { CleanUp(); }
    void AddKillEnemy() { ++_killedEnemies; }
    int GetKilledEnemies() const { return _killedEnemies; }
    void AddEndlessBattlePoints(int points) { _endlessBattlePoints += points; }
    int GetEndlessBattlePoints() const { return _endlessBattlePoints; }
    void CleanUp() { _killedEnemies = _endlessBattlePoints = 0; }

private:
    int _killedEnemies = 0;
    int _endlessBattlePoints = 0;
    const Subscription _kills;
};

} // namespace vettle
