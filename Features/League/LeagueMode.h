#pragma once

#include "Gameplay/BattleViews/BattleMode.h"

namespace vettle {

// An attack on another player's defenders, or the selection of the player's own defenders.
struct LeagueMode : BattleMode {
    WindowPayload Screen() override;
    Task<std::optional<LevelContainer>> LevelAsync() override;
    std::set<Text> SoundsOf(const LevelContainer& level) override;
    std::shared_ptr<Battle> Create(BattleSurroundings surroundings, LevelContainer level,
                                   const BattleStartParams& params) override;
    bool SetUp(Battle& battle) override;
    Task<> ShowResultAsync(BattleEnd end) override;
    void Leave() override { ReturnToLeague(); }

    static void ReturnToLeague();
    static bool IsForCups(); // true while the season in which the attack was prepared is running
};

} // namespace vettle
