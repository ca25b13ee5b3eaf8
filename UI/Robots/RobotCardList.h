#pragma once

#include "Platform/Engine/Core/Waits.h"
#include "Platform/Engine/UI/ScrollView.h"
#include "UI/Robots/UIRobotCardItem.h"

namespace vettle {

// Cards of the player's robots, sorted by power. The list follows robots that are built or removed.
class RobotCardList : public View {
public:
    using RobotPtr = std::shared_ptr<RobotContainer>;

    Event<RobotPtr> onPressed;
    std::function<bool(const RobotPtr&)> isSelected; // returns true for robots whose card is marked

    void Fill(); // adds the cards one after the other
    void Sort(bool isStrongestFirst);
    void SortByLevel(); // the highest first, until the next `Sort`
    void UpdateMarks(); // of selected robots and defenders; also updates the powers, which depend on the squad

private:
    void OnCreated() override;
    Task<> FillAsync();
    void CreateCard(const RobotPtr& robot);
    void OnRobotRemoved(const RobotPtr& robot);
    void Sort();
    void Arrange(const std::vector<UIRobotCardItem*>& sorted);

    std::vector<UIRobotCardItem*> _cards; // in the order of their creation
    bool _isStrongestFirst = true;
    Latest _filling;
    Setting<bool> _showsEnergy{this, "showsEnergy"};
    Setting<int> _robotAppearDelay{this, "robotAppearDelay", 20}; // in milliseconds
    Part<ScrollView> _scroll{this, "scroll"};
};

} // namespace vettle
