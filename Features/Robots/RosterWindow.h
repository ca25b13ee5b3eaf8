#pragma once

#include "UI/Robots/RobotCardList.h"
#include "UI/Windows/WindowBase.h"
#include "UI/Windows/WindowParameters.h"

namespace vettle {

// All robots of the player, sorted by power.
class RosterWindow : public WindowBase {
private:
    void OnStateOpening() override;
    void Enable() override;
    void SortRobots();
    void OpenRobotWindow(RobotWindowLayerType layer) const;
    RobotSortingMode GetRobotSortingMode() const;

    bool _isSortDescendingEnabled = true;
    Part<Label> _title{this, "title"};
    Part<Button> _sortButton{this, "sortButton"};
    Part<RobotCardList> _list{this, "list"};
    Part<Button> _createRobotButton{this, "createRobotButton"};
};

} // namespace vettle
