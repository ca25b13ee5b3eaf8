#pragma once

#include "Platform/Engine/Core/SkeletonAnimation.h"
#include "Platform/Engine/UI/RobotFigure.h"

namespace vettle {

struct UnitLevelData;

// The boss of a live event as it stands there before the fight, behind what the event's window tells.
class BossFightNpcPreview : public View {
public:
    BossFightNpcPreview();

    void Initialize(const UnitLevelData& boss);
    void UpdateSorting(); // just behind the window that is on top now

private:
    void OnUpdate() override;

    Part<RobotFigure> _figure{this, "figure"};
    SkeletonAnimation _animation;
};

} // namespace vettle
