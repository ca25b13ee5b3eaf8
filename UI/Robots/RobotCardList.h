#pragma once

#include "Platform/Engine/Core/Waits.h"
#include "Platform/Engine/UI/ScrollView.h"
#include "UI/Robots/UIRobotCardItem.h"

namespace vettle {

// The player's robots as cards, by their power. Robots that he builds or takes apart come and go.
class RobotCardList : public View {
public:
    using RobotPtr = std::shared_ptr<RobotContainer>;

    Event<RobotPtr> onPressed;
    std::function<bool(const RobotPtr&)> isSelected; // whose card is marked

    void Fill(); // one card after the other
    void Sort(bool isStrongestFirst);
    void SortByLevel(); // the highest first, until the next order
    void UpdateMarks(); // and the powers, which depend on who else is chosen

private:
    void OnCreated() override;
    Task<> FillAsync();
    void CreateCard(const RobotPtr& robot);
    void OnRobotRemoved(const RobotPtr& robot);
    void Sort();
    void Arrange(const std::vector<UIRobotCardItem*>& sorted);

    std::vector<UIRobotCardItem*> _cards; // as they were made
    bool _isStrongestFirst = true;
    Latest _filling;
    Setting<bool> _showsEnergy{this, "showsEnergy"};
    Setting<int> _robotAppearDelay{this, "robotAppearDelay", 20}; // milliseconds
    Part<ScrollView> _scroll{this, "scroll"};
};

} // namespace vettle
