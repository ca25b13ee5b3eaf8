#pragma once

#include "Gameplay/BattleViews/BattleMode.h"

namespace vettle {

// An attack on another player's defenders, or the selection of the player's own defenders.
struct LeagueMode : BattleMode {
    WindowPayload Screen() override;
    Task<std::optional<LevelContainer>> LoadBattleLevelAsync() override;
    std::set<Text> GetEnemySounds(const LevelContainer& level) override;
    std::shared_ptr<Battle> Create(BattleSurroundings surroundings, LevelContainer level,
                                   const BattleStartParams& params) override;
    bool SetUp(Battle& battle) override;
    Task<> ShowResultAsync(BattleEnd end) override;
    void Leave() override { ReturnToLeague(); }

    static void ReturnToLeague();
    static bool IsAttackInCurrentSeason(); // true while the season in which the attack was prepared is running
};

} // namespace vettle
