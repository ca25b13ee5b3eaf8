#pragma once

#include "Gameplay/Battles/Battle.h"
#include "Gameplay/Battles/BattleTracker.h"
#include "Services/Battles/IGameFactory.h"

namespace vettle {

// Puts the battle of the level that is being entered on the scene. There it waits for `OnStartBattle`.
class GameFactory final : public IGameFactory {
public:
    GameFactory();

    bool CreateBattle(BattleMode& mode, LevelContainer level) override;
    void LeaveBattle() override;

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
