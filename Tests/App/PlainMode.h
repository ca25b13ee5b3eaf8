#pragma once

#include "Gameplay/BattleViews/BattleMode.h"
#include "Services/GameServices.h"
#include "Services/Scene/GameStateMachine.h"

namespace vettle {

// A battle mode without its feature: any screen, any level, and the workshop afterwards.
template <class BattleClass> struct PlainMode : BattleMode {
    WindowPayload Screen() override { return {.uiId = screen}; }
    Task<std::optional<LevelContainer>> LoadBattleLevelAsync() override { return load(); }
    std::shared_ptr<Battle> Create(BattleSurroundings surroundings, LevelContainer level,
                                   const BattleStartParams& params) override {
        surroundings.bossFight = bossFight;
        return std::make_shared<BattleClass>(std::move(surroundings), std::move(level), params);
    }
    bool SetUp(Battle& battle) override { return !hasWave || BattleMode::SetUp(battle); }
    Task<> ShowResultAsync(BattleEnd) override { return Loop::Current().NextFrameStart(); }
    void Leave() override { Services().states.Enter<LoadLevelState>(SceneName::Workshop); }

    UIId screen = UIId::None;
    std::function<Task<std::optional<LevelContainer>>()> load;
    IBossFightService* bossFight = nullptr;
    bool hasWave = true; // false: the screen creates the enemies itself
};

} // namespace vettle
