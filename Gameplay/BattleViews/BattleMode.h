#pragma once

#include "Gameplay/Battles/Battle.h"
#include "Services/Events/EventType.h"
#include "Services/StaticData/BattleData.h"
#include "SharedCode/Battles/LevelModes.h"
#include "UI/Windows/UIService.h"

namespace vettle {

struct BattleEnd {
    bool isVictory = false;
    int progress = 0; // stars of a victory
    bool isOutOfMoves = false;
    BattleRewards rewards;
};

// A way to fight: what stands before the battle, who fights in it, and what comes after it.
struct BattleMode : Guide {
    virtual ~BattleMode() = default;

    virtual WindowPayload Screen() = 0; // the choice before the fight, by its `uiId`
    // What the battle is built from. Loaded once for each battle; empty when it is not there.
    virtual Task<std::optional<LevelContainer>> LevelAsync() = 0;
    virtual std::set<Text> SoundsOf(const LevelContainer& level); // of those against whom the player fights
    virtual std::shared_ptr<Battle> Create(BattleSurroundings surroundings, LevelContainer level,
                                           const BattleStartParams& params) = 0;
    virtual bool SetUp(Battle& battle); // who stands there when the curtain lifts. By default the first wave
    virtual bool DoesNearestPoseFirst() const { return false; } // of those whom a blow hits
    virtual Task<> ShowResultAsync(BattleEnd end) = 0;
    virtual void Leave() = 0; // the way home, also when the result can't be shown
};

// Each feature enters its own where the game's services are created.
class BattleModes : public Service {
public:
    template <std::derived_from<BattleMode> Mode> Mode& Enter(LevelModes mode) {
        auto entered = std::make_unique<Mode>();
        Mode& result = *entered;
        _modes[mode] = std::move(entered);
        return result;
    }
    BattleMode* Find(LevelModes mode) const;
    BattleMode* Current() const; // of the level that the player has chosen. Null when the game doesn't have it

private:
    std::map<LevelModes, std::unique_ptr<BattleMode>> _modes;
};

} // namespace vettle
