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

// What sections of the robot window share with it.
struct RobotStage {
    RobotPortrait& robot;
    Node& platform; // he stands on it, and takes it with him
    RobotHandler& handler;

    // Moves the robot to that place, which it fills, and closer to one of its modules when asked.
    void MoveRobot(const Node& place, ModuleType closeTo, Duration length) const;
};

// One of the tabs of the robot window. Its content and the robot's place change when the player chooses it.
class RobotWindowSection : public View {
public:
    Event<> onTabPressed;
    Event<SectionType> onRedirectToSection;
    Event<> onReturnToSquad;

    void Initialize(const RobotStage& stage, const RobotWindowParameter& parameter);
    void Hide(); // at once
    void Select(bool isActivated);
    void PlaceRobot(Duration length) const;

    // True when the section has stepped back inside itself.
    virtual bool TryInterceptBackButtonClick() { return false; }

protected:
    virtual void OnInitialized(const RobotWindowParameter& parameter) = 0;
    virtual void OnSelectionChanged(bool isActivated) = 0;
    virtual const Node& RobotPlace() const { return *_robotPlace; }
    virtual ModuleType CloseUp() const { return ModuleType::None; }
    virtual void OnTabPressed() { onTabPressed.Raise(); }
    const RobotStage& Stage() const { return *_stage; }
    void Appear(); // its content, anew

    Part<SectionTab> _tabButton{this, "tabButton"};
    Part<View> _content{this, "content"};
    Part<View> _robotPlace{this, "robotPlace"};

private:
    void OnCreated() override;

    std::optional<RobotStage> _stage;
    LatestTween _fading;
};

} // namespace vettle
