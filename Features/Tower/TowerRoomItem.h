#pragma once

#include "Platform/Engine/Core/Waits.h"
#include "Platform/Engine/UI/Label.h"
#include "Platform/Engine/UI/RobotFigure.h"
#include "Platform/Engine/UI/Scenery.h"
#include "Services/Towers/Towers.h"
#include "UI/Controls/VirtualizedVerticalScroll.h"

namespace vettle {

// One floor in the cross-section of a tower: lit when it is completed, dark while it is locked.
class TowerRoomItem : public VirtualizedItem {
public:
    void Show(TowerId tower, int roomIndex);

private:
    void OnCreated() override { text = ""; }
    void ShowNearness(float share) override;
    Task<> ShowEnemiesAsync(TowerPreview preview);
    bool IsDone() const { return _state == TowerRoomState::Completed || _state == TowerRoomState::AllCompleted; }

    Part<Scenery> _completed{this, "completed"};
    Part<Scenery> _locked{this, "locked"};
    Part<Scenery> _active{this, "active"};
    PartList<RobotFigure> _enemies{this, "enemies", 3};
    Part<Label> _roomNumberLabel{this, "roomNumberLabel"};
    Part<Image> _skull{this, "skull"};
    Part<Image> _check{this, "check"};
    Part<Image> _frame{this, "frame"}; // around the room in the middle of the list

    // tint of a boss far from the middle of the list
    Setting<Color> _silhouette{this, "silhouette", {0.16f, 0.06f, 0.11f, 1}};

    TowerRoomState _state{};
    bool _isBoss = false;
    float _nearness = 0;
    Latest _enemiesArriving;
};

} // namespace vettle
