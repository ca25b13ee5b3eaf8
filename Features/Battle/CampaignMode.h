#pragma once

#include "Gameplay/BattleViews/BattleMode.h"

namespace vettle {

// A level of the campaign.
struct CampaignMode : BattleMode {
    WindowPayload Screen() override { return {.uiId = UIId::SagaSelectionRobotWindow}; }
    Task<std::optional<LevelContainer>> LoadBattleLevelAsync() override;
    std::shared_ptr<Battle> Create(BattleSurroundings surroundings, LevelContainer level,
                                   const BattleStartParams& params) override;
    Task<> ShowResultAsync(BattleEnd end) override; // first plays the story's dialogue for this result
    void Leave() override;
};

// The first battle of the game.
struct TutorialMode : BattleMode {
    WindowPayload Screen() override { return {.uiId = UIId::SagaBattleHudWindow}; }
    Task<std::optional<LevelContainer>> LoadBattleLevelAsync() override;
    std::shared_ptr<Battle> Create(BattleSurroundings surroundings, LevelContainer level,
                                   const BattleStartParams& params) override;
    bool SetUp(Battle& battle) override;
    Task<> ShowResultAsync(BattleEnd end) override;
    void Leave() override;

private:
    AssetReference<TutorialLevelStaticData> _level;
};

} // namespace vettle
