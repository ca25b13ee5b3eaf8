#pragma once

#include "Features/Robots/RobotHandler.h"
#include "UI/Controls/TwoStatesButton.h"

namespace vettle {

VETTLE_ENUM(SectionType, RobotSection = 1, ModuleSection, ArtifactsSection);

class SectionTab : public TwoStatesButton {
public:
    RedDot& Dot() const { return *_redDot; }

private:
    Part<RedDot> _redDot{this, "redDot"};
};

// The parts of the robot window that its sections share.
struct RobotStage {
    RobotPortrait& robot;
    Node& platform; // below the robot, and moves with it
    RobotHandler& handler;

    // Moves the robot to `place` and scales it to fit. `closeTo` is the module to zoom in on, or `None`.
    void MoveRobot(const Node& place, ModuleType closeTo, Duration length) const;
};

// A tab of the robot window. When the player selects it, its content appears and the robot moves to its place.
class RobotWindowSection : public View {
public:
    Event<> onTabPressed;
    Event<SectionType> onRedirectToSection;
    Event<> onReturnToSquad;

    void Initialize(const RobotStage& stage, const RobotWindowParameter& parameter);
    void Hide(); // without animation
    void Select(bool isActivated);
    void PlaceRobot(Duration length) const;

    // Returns true if the section has gone back one step itself.
    virtual bool TryInterceptBackButtonClick() { return false; }

protected:
    void OnCreated() override;
    virtual void OnInitialized(const RobotWindowParameter& parameter) = 0;
    virtual void OnSelectionChanged(bool isActivated) = 0;
    virtual const Node& RobotPlace() const { return *_robotPlace; }
    virtual ModuleType GetZoomedModule() const { return ModuleType::None; }
    virtual void OnTabPressed() { onTabPressed.Raise(); }
    const RobotStage& Stage() const { return *_stage; }
    // False as soon as the content begins to disappear.
    bool IsSelected() const { return _isSelected; }

    Part<SectionTab> _tabButton{this, "tabButton"};
    Part<View> _content{this, "content"};
    Part<View> _robotPlace{this, "robotPlace"};

private:
    std::optional<RobotStage> _stage;
    bool _isSelected = false;
    LatestTween _fading;
};

} // namespace vettle
