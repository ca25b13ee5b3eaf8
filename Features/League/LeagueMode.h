#pragma once

#include "Gameplay/BattleViews/BattleMode.h"

namespace vettle {

// An attack on the defenders of another player, or the choice of one's own.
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
    static bool IsForCups(); // the season in which the attack was prepared still runs
};

} // namespace vettle
