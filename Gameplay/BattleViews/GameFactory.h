#pragma once

#include "Gameplay/Battles/Battle.h"
#include "Gameplay/Battles/BattleTracker.h"

namespace vettle {

struct BattleMode;
struct Device;

// Puts the battle of the level that is being entered on the scene. There it waits for `OnStartBattle`.
class GameFactory final : public Service {
public:
    explicit GameFactory(Device& device);

    bool CreateBattle(BattleMode& mode, LevelContainer level);
    void LeaveBattle();

    const std::shared_ptr<Battle>& CurrentBattle() const { return _battle; } // null between battles

    // Who shows a battle on that battleground. Without anybody it is fought unseen.
    std::function<std::shared_ptr<BattlePresentation>(const TemplateId& battleground)> createViews;

    // The log names the seeds of each battle. With these it takes the same course again.
    std::optional<std::int32_t> seed, aiSeed;

private:
    void PlayMusic() const;
    void OnApplicationQuit() const;

    BattleTracker _tracker;
    std::shared_ptr<Battle> _battle;
    Subscription _quitting;
};

} // namespace vettle
