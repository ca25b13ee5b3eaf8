#pragma once

#include "Gameplay/BattleViews/BattleMode.h"

namespace vettle {

// The rooms of a tower: its menu stands before each fight and after it, all in one scene.
struct TowerMode : BattleMode {
    WindowPayload Screen() override;
    Task<std::optional<LevelContainer>> LevelAsync() override;
    std::shared_ptr<Battle> Create(BattleSurroundings surroundings, LevelContainer level,
                                   const BattleStartParams& params) override;
    bool SetUp(Battle& battle) override; // the enemies are only looked at until the player challenges them
    bool DoesNearestPoseFirst() const override { return true; }
    Task<> ShowResultAsync(BattleEnd end) override;
    void Leave() override;
};

} // namespace vettle
