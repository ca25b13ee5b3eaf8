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

// A mode of battle: the window before the battle, the fight itself, and the screens after it.
struct BattleMode : Guide {
    virtual ~BattleMode() = default;

    virtual WindowPayload Screen() = 0; // the window where the player chooses the robots
    // Loads the level. Called once for each battle. Empty: the level is not available.
    virtual Task<std::optional<LevelContainer>> LoadBattleLevelAsync() = 0;
    virtual std::set<Text> GetEnemySounds(const LevelContainer& level);
    virtual std::shared_ptr<Battle> Create(BattleSurroundings surroundings, LevelContainer level,
                                           const BattleStartParams& params) = 0;
    virtual bool SetUp(Battle& battle); // places the enemies before the curtain lifts; by default the first wave
    // In the close-up of an attack, each victim has a pose. True: the victim closest to the attacker takes the first
    // one.
    virtual bool IsNearestVictimFirst() const { return false; }
    virtual Task<> ShowResultAsync(BattleEnd end) = 0;
    virtual void Leave() = 0; // returns to the screen before the battle; also called if the result can't be shown
};

// The registered modes. Each feature registers its own modes when the game's services are created.
class BattleModes : public Service {
public:
    template <std::derived_from<BattleMode> Mode> Mode& Register(LevelModes mode) {
        auto entered = std::make_unique<Mode>();
        Mode& result = *entered;
        _modes[mode] = std::move(entered);
        return result;
    }
    BattleMode* Find(LevelModes mode) const;
    BattleMode* Current() const; // the mode of the selected level; null if no such mode is registered

private:
    std::map<LevelModes, std::unique_ptr<BattleMode>> _modes;
};

} // namespace vettle
