#pragma once

#include "Features/Start/States/CurtainState.h"

namespace vettle {

// What the menu of a tower opens with.
struct TowerMenuWindowParameters {
    std::string towerId;
    int initialRoomIndex = 0;
    int initialWaveIndex = 0;
    bool isFeatureTutorialRequested = false;
};

// Behind the curtain: the screen of the level's mode, then the battle, then the robots that were chosen last. The
// battle's screens leave it for `LoadLevelState`.
class BattleState : public CurtainState {
public:
    BattleState() : CurtainState("BattleState") {}

private:
    void Start() override { _flow.Begin(ReleaseAsync()); }
    void Stop() override;
    Task<> ReleaseAsync();
    Task<> OpenScreenAsync();
    Task<bool> CreateBattleAsync();
    Task<> SetupRobotSelectionAsync();
};

} // namespace vettle
