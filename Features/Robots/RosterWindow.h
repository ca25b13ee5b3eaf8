#pragma once

#include "Platform/Engine/UI/ScrollView.h"
#include "UI/Robots/UIRobotCardItem.h"
#include "UI/Windows/WindowBase.h"
#include "UI/Windows/WindowParameters.h"

namespace vettle {

// All robots of the player, by their power.
class RosterWindow : public WindowBase {
private:
    using RobotPtr = std::shared_ptr<RobotContainer>;

    void OnStateOpening() override;
    Task<> FillAsync();
    void CreateCard(const RobotPtr& robot);
    void OnRobotRemoved(const RobotPtr& robot);
    void SortRobots();
    void OpenRobotWindow(RobotWindowLayerType layer) const;
    RobotSortingMode GetRobotSortingMode() const;

    std::vector<UIRobotCardItem*> _cards; // as they were made
    bool _isSortDescendingEnabled = true;
    Setting<int> _robotAppearDelay{this, "robotAppearDelay", 20}; // milliseconds
    Part<Label> _title{this, "title"};
    Part<Button> _sortButton{this, "sortButton"};
    Part<ScrollView> _list{this, "list"};
    Part<Button> _createRobotButton{this, "createRobotButton"};
};

} // namespace vettle
