#pragma once

#include "Features/Start/States/CurtainState.h"
#include "UI/Windows/UIId.h"

namespace vettle {

// Behind the curtain: the screen of the level's mode, then the battle, then the robots that were chosen last. The
// battle's screens leave it for `LoadLevelState`.
class BattleState : public CurtainState {
public:
    BattleState() : CurtainState("BattleState") {}

private:
    void Start() override { _flow.Begin(ReleaseAsync()); }
    void Stop() override;
    Task<> ReleaseAsync();
    Task<bool> CreateBattleAsync();
    Task<> SetupRobotSelectionAsync(UIId screen);

    std::optional<Task<>> _sounds; // of the battle that stands there
};

} // namespace vettle
