#pragma once

#include "Platform/Engine/Core/Tween.h"
#include "Platform/Engine/UI/RobotFigure.h"
#include "Services/Robots/RobotContainer.h"

namespace vettle {

class Stage;
class StaticDataFiles;
struct UnitLevelData;

std::string_view ColorOf(ElementType element); // the name of the element's colour in the look

// Gives the figure the skeleton and the modules of the robot, in the colour of its element. Enemies have their own
// boxes.
void Dress(RobotFigure& figure, const RobotContainer& robot);
// Shows only this module. A skeleton wears its default modules.
void Dress(RobotFigure& figure, const ModuleContainer& module);

void DressAsEnemy(RobotFigure& figure, const UnitLevelData& enemy);

// Lets layouts name the costumes of their figures.
void AddCostumes(Stage& stage, const std::shared_ptr<StaticDataFiles>& files);

// Shows a robot or a module.
class RobotPortrait : public RobotFigure {
public:
    bool isOnStage = false; // triggers a tutorial event when a robot appears

    const Text& RobotId() const { return _robotId; } // null while the portrait shows no robot
    void UpdateSkins(const RobotContainer& robot);   // the portrait shows this robot from now on
    void UpdateSkins(const ModuleContainer& module);
    void ShowFirstOf(const RobotContainers& squad); // hidden if the squad is empty
    // Repeats the animation. If it does not exist, the robot only breathes.
    void SetIdleAnimation(std::string_view animation);

    // Outlines one module or the whole robot. Each call replaces the last highlight.
    void HighlightModule(ModuleType type, float othersOpacity = 1);
    void HighlightRobot();
    void ClearHighlight() { ClearLooks(); }

    // Each call replaces the last one of its kind. With a length of 0, the change is immediate.
    void FadeInRobot(Duration length);
    void FadeOutRobot(Duration length);
    void MoveRobotView(float x, Duration length); // `x` is the distance to the right of the middle
    void PopIn(Duration length);                  // the robot starts slightly larger and shrinks to its size

private:
    Text _robotId;
    LatestTween _fading, _moving, _scaling, _idling;
};

class RobotPlatform : public View {}; // the ground below a robot

} // namespace vettle
