#pragma once

#include "Features/Workshop/RobotViewsLoader.h"
#include "Features/Workshop/RobotsTransitionsHandler.h"
#include "Platform/Engine/Core/Tween.h"
#include "Platform/Engine/UI/Animator.h"
#include "Services/Robots/RobotService.h"

namespace vettle {

// The stage behind the workshop's HUD: the current robot in the middle, with its neighbours in the squad at the sides.
// Switching to another robot moves all of them by one place. An empty squad is shown as a hologram.
class WorkshopEnvironmentView : public View {
public:
    using RobotPtr = std::shared_ptr<RobotContainer>;

    const RobotPtr& CurrentRobot() const { return _currentRobot; } // null if it shows none

private:
    // A view on the stage.
    struct StandingRobot {
        RobotPortrait* view = nullptr;
        std::optional<int> place = {}; // 0 is the middle, 1 the right side, -1 the left side; none: not visible
        LatestTween motion = {};
    };
    struct Stance {
        Vector3 position;
        float scale = 1;
        Color tint;
    };

    void OnCreated() override;
    void OnRobotUpdated(const RobotPtr& robot);
    void Arrange(RobotSwitchDirection direction);
    void ShowAt(StandingRobot& standing, int place, int step);
    void Hide(StandingRobot& standing);
    Sequence FadeOut(const StandingRobot& standing, int step) const;
    Motion MoveToPlace(const StandingRobot& standing, int place) const;
    Stance StanceAt(int place) const;
    static void ApplyStance(RobotPortrait& view, const Stance& stance);

    PartList<RobotPortrait> _unitViewHandlers{this, "unitViewHandlers", 3};
    Part<RobotFigure> _hologramRobotObject{this, "hologramRobotObject"};
    Part<Animator> _animator{this, "animator"};
    Part<RobotsTransitionsHandler> _robotsTransitionsHandler{this, "robotsTransitionsHandler"};
    Setting<float> _robotSwitchAnimationDuration{this, "robotSwitchAnimationDuration", 0.3f}; // in seconds
    Setting<float> _robotMoveLength{this, "robotMoveLength", 516}; // from the middle to a neighbour
    // How much higher a neighbour stands than the current robot, to look farther away.
    Setting<float> _neighbourHeight{this, "neighbourHeight", 96};
    Setting<float> _neighbourScale{this, "neighbourScale", 0.62f};
    Setting<Color> _neighbourTint{this, "neighbourTint", {0.5f, 0.53f, 0.64f, 1}};

    std::optional<RobotViewsLoader> _views;
    std::vector<StandingRobot> _standing;
    Vector3 _middle; // where the current robot stands
    RobotPtr _currentRobot;
};

WorkshopEnvironmentView& CreateWorkshopEnvironmentView(); // in the active scene

} // namespace vettle
