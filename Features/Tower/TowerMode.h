#pragma once

#include "Gameplay/BattleViews/BattleMode.h"

namespace vettle {

// Battles in the rooms of a tower. The tower's menu opens before and after each battle, in the same scene.
struct TowerMode : BattleMode {
    WindowPayload Screen() override;
    Task<std::optional<LevelContainer>> LoadBattleLevelAsync() override;
    std::shared_ptr<Battle> Create(BattleSurroundings surroundings, LevelContainer level,
                                   const BattleStartParams& params) override;
    bool SetUp(Battle& battle) override; // only shows the enemies; the battle begins when the player challenges them
    bool IsNearestVictimFirst() const override { return true; }
    Task<> ShowResultAsync(BattleEnd end) override;
    void Leave() override;
};

} // namespace vettle
