#pragma once

#include "Features/Start/States/CurtainState.h"
#include "UI/Windows/WindowBase.h"

namespace vettle {

// What the menu of a tower opens with.
struct TowerMenuWindowParameters {
    std::string towerId;
    int initialRoomIndex = 0;
    int initialWaveIndex = 0;
    bool isFeatureTutorialRequested = false;
};

// Where the player chooses who fights. The battle stands behind it.
class SelectionRobotWindowBase : public WindowBase {
public:
    using WindowBase::WindowBase;
    virtual Task<> ShowSelectionRobotWindowAsync() = 0;
    virtual void AutoSetUpUnits() = 0;
};

// Behind the curtain: the screen of the level's mode, then the battle, then the robots that were chosen last. The
// battle's screens leave it for `LoadLevelState`.
class BattleState : public CurtainState {
public:
    BattleState() : CurtainState("BattleState") {}

private:
    void Start() override { _flow = Running(ReleaseAsync()); }
    void Stop() override;
    Task<> ReleaseAsync();
    Task<> OpenScreenAsync();
    Task<bool> CreateBattleAsync();
    Task<> SetupRobotSelectionAsync();
};

} // namespace vettle
