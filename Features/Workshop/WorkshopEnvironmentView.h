#pragma once

#include "Platform/Engine/UI/RobotFigure.h"
#include "Platform/Engine/UI/View.h"

namespace vettle {

struct PlayerModel;
struct RobotSaveData;

// The stage behind the workshop's HUD: the robots of the first squad, the one that leads it in the middle.
class WorkshopEnvironmentView : public View {
private:
    void OnCreated() override;
    void Refresh();

    PartList<RobotFigure> _unitViewHandlers{this, "unitViewHandlers", 3};
    Part<RobotFigure> _hologramRobotObject{this, "hologramRobotObject"}; // while the squad is empty
};

} // namespace vettle
