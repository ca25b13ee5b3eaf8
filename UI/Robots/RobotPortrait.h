#pragma once

#include "Platform/Engine/Core/Tween.h"
#include "Platform/Engine/UI/RobotFigure.h"
#include "Services/Robots/RobotContainer.h"

namespace vettle {

class Stage;
class StaticDataFiles;
struct UnitLevelData;

std::string_view ColorOf(ElementType element); // its role in the look

// Puts on the figure what the robot wears, on its skeleton and in the colour of its element. Enemies bring boxes of
// their own.
void Dress(RobotFigure& figure, const RobotContainer& robot);
void Dress(RobotFigure& figure, const ModuleContainer& module); // that alone; a skeleton in its default modules

void DressAsEnemy(RobotFigure& figure, const UnitLevelData& enemy);

// Lets layouts name what their figures wear.
void AddCostumes(Stage& stage, const std::shared_ptr<StaticDataFiles>& files);

// A robot or a module on a screen.
class RobotPortrait : public RobotFigure {
public:
    bool isOnStage = false; // the tutorial hears of a robot that appears there

    const Text& RobotId() const { return _robotId; } // null until it shows one, and while it shows a module
    void UpdateSkins(const RobotContainer& robot);   // and shows that robot from now on
    void UpdateSkins(const ModuleContainer& module);
    void ShowFirstOf(const RobotContainers& squad); // hidden if there is none
    // Moves like that over and over. One that nobody has animated only breathes.
    void SetIdleAnimation(std::string_view animation);

    // One module is outlined, or the whole robot. Each takes the place of the last.
    void HighlightModule(ModuleType type, float othersOpacity = 1);
    void HighlightRobot();
    void ClearHighlight() { ClearLooks(); }

    // Each takes the place of the last one of its kind. Without length they are done at once.
    void FadeInRobot(Duration length);
    void FadeOutRobot(Duration length);
    void MoveRobotView(float x, Duration length); // to the right of the middle
    void PopIn(Duration length);                  // slightly larger, and settles

private:
    Text _robotId;
    LatestTween _fading, _moving, _scaling, _idling;
};

class RobotPlatform : public View {}; // for a robot to stand on

} // namespace vettle
