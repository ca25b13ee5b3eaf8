#pragma once

#include "Features/Start/States/CurtainState.h"
#include "UI/Windows/UIId.h"

namespace vettle {

// Opens the screen of the current mode behind the curtain, then creates the battle and places the robots that the
// player selected last. To leave the battle, its screens enter `LoadLevelState`.
class BattleState : public CurtainState {
public:
    BattleState() : CurtainState("BattleState") {}

private:
    void Start() override { _flow.Begin(ReleaseAsync()); }
    void Stop() override;
    Task<> ReleaseAsync(); // opens the screen and creates the battle
    Task<bool> CreateBattleAsync();
    Task<> SetupRobotSelectionAsync(UIId screen);

    std::optional<Task<>> _sounds; // loading of the current battle's sounds
};

} // namespace vettle
