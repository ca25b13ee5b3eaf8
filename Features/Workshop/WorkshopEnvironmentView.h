#pragma once

#include "Features/Workshop/RobotViewsLoader.h"
#include "Platform/Engine/Core/Waits.h"
#include "Services/Robots/RobotService.h"

namespace vettle {

// The stage behind the workshop's HUD: the player's current robot. While the active squad is empty, a hologram stands
// in for it.
class WorkshopEnvironmentView : public View {
public:
    using RobotPtr = std::shared_ptr<RobotContainer>;

    const RobotPtr& CurrentRobot() const { return _currentRobot; } // null if it shows none

private:
    void OnCreated() override;
    void ShowCurrentRobot();
    void OnRobotCreated(const RobotPtr& robot);
    void OnRobotUpdated(const RobotPtr& robot);
    void OnDefaultRobotChanged(const RobotPtr& robot, RobotSwitchDirection direction);
    void OnSquadUpdated(int squadIndex);

    void SwitchTo(const RobotPtr& robot, RobotSwitchDirection direction);
    Task<> UpdateRobotViewAsync(RobotPtr robot, RobotSwitchDirection direction);
    void ClearStage();
    void RefreshHologram();
    RobotPortrait* FindCurrentView() const;
    static bool IsSquadEmpty();

    PartList<RobotPortrait> _unitViewHandlers{this, "unitViewHandlers", 3};
    Part<RobotFigure> _hologramRobotObject{this, "hologramRobotObject"};
    Setting<float> _robotSwitchAnimationDuration{this, "robotSwitchAnimationDuration", 0.3f}; // seconds
    Setting<float> _robotMoveLength{this, "robotMoveLength", 600};

    std::optional<RobotViewsLoader> _views;
    RobotPtr _currentRobot;
    RobotSwitchDirection _leavingDirection{}; // in which the robot slides out right now
    Latest _update;
};

WorkshopEnvironmentView& CreateWorkshopEnvironmentView(); // in the scene that is there

} // namespace vettle
