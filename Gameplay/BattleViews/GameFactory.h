#pragma once

#include "Gameplay/Battles/Battle.h"
#include "Gameplay/Battles/BattleTracker.h"

namespace vettle {

struct BattleMode;
struct Device;

// Creates the battle of the selected level. The battle then waits for `OnStartBattle`.
class GameFactory final : public Service {
public:
    explicit GameFactory(Device& device);

    bool CreateBattle(BattleMode& mode, LevelContainer level);
    void LeaveBattle();

    const std::shared_ptr<Battle>& CurrentBattle() const { return _battle; } // null between battles

    // Creates the view of a battle. If empty, the battle runs without a view.
    std::function<std::shared_ptr<BattlePresentation>(const TemplateId& battleground)> createViews;

    // Set both to repeat a battle. The log names the seeds of each battle.
    std::optional<std::int32_t> seed, aiSeed;

private:
    void PlayMusic() const;
    void OnApplicationQuit() const;

    BattleTracker _tracker;
    std::shared_ptr<Battle> _battle;
    Subscription _quitting;
};

} // namespace vettle
