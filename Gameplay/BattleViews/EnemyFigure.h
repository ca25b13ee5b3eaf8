#pragma once

#include "Gameplay/BattleViews/UnitInformationBar.h"
#include "Platform/Engine/Core/SkeletonAnimation.h"
#include "Platform/Engine/UI/RobotFigure.h"
#include "Services/StaticData/StaticData.h"

namespace vettle {

class RobotContainer;
struct UnitLevelData;

// An enemy as he stands there before the fight: his figure, which moves, and his name above it. The view's zero is
// where his feet stand.
class EnemyFigure : public View {
public:
    EnemyFigure();

    // Dresses it anew, whomever it showed before. False, and nobody stands there, if the configuration doesn't know
    // him.
    bool Show(const UnitLevelData& enemy, float size = 1);
    void ShowName(bool isShown);
    void ShowArrival(); // what is seen where he has just stepped into sight
    RobotFigure& Figure() const { return *_figure; }

    Event<std::shared_ptr<RobotContainer>> clicked; // as he fights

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
