#pragma once

#include "Gameplay/BattleViews/UnitInformationBar.h"
#include "Platform/Engine/Core/SkeletonAnimation.h"
#include "Platform/Engine/UI/RobotFigure.h"
#include "Services/StaticData/StaticData.h"

namespace vettle {

class RobotContainer;
struct UnitLevelData;

// An enemy as shown before the fight: an animated figure with its name above it. The view's origin is at its feet.
class EnemyFigure : public View {
public:
    EnemyFigure();

    // Shows this enemy instead of the previous one. Returns false and hides the figure if the configuration has no such
    // enemy.
    bool Show(const UnitLevelData& enemy, float size = 1);
    void ShowName(bool isShown);
    void ShowArrival(); // shows the effect of an enemy that has just arrived
    RobotFigure& Figure() const { return *_figure; }

    Event<std::shared_ptr<RobotContainer>> clicked; // with the robot that will fight

private:
    void OnCreated() override;
    void OnUpdate() override;

    Part<RobotFigure> _figure{this, "figure"};
    Part<UnitNameBar> _nameBar{this, "nameBar"};

    std::shared_ptr<RobotContainer> _robot;
    TemplateId _arrival;
    SkeletonAnimation _animation;
};

} // namespace vettle
