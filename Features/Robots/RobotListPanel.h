// The player's robots, from which he chooses who fights while the battle already stands behind them.
#pragma once

#include "Platform/Engine/UI/Button.h"
#include "Platform/Engine/UI/ScrollView.h"
#include "Services/Events/EventType.h"
#include "UI/Robots/ItemMarks.h"
#include "UI/Robots/RobotPortrait.h"

namespace vettle {

class PreBattleRobotIcon : public Button {
public:
    using RobotPtr = std::shared_ptr<RobotContainer>;

    void InitializeRobot(RobotPtr robot);
    void SetRobotInfo(); // its power
    void SetMark(bool isChosen);
    const RobotPtr& Robot() const { return _robot; }

protected:
    void OnPressed() override; // not when the finger has rested on it

private:
    void OnCreated() override;

    RobotPtr _robot;
    Duration _pressedAt;
    Part<Image> _selectedFrame{this, "selectedFrame"};
    Part<RobotPortrait> _portrait{this, "portrait"};
    Part<UIItemElementTypeSprite> _element{this, "element"};
    Part<Label> _robotName{this, "robotName"};
    Part<Label> _robotPower{this, "robotPower"};
    Part<Image> _mark{this, "mark"};
};

// Whom he taps goes to the chosen place of the stage, or leaves it. Nothing is saved: the squad is that of this battle.
class RobotListPanel : public View {
public:
    void Initialize(std::shared_ptr<Battle> battle);
    // A place of the stage was tapped; below 0, the player wants to choose for the first free one. Opens the list.
    void OnRobotClicked(int slot);
    void Close();
    bool IsOpen() const { return IsActive(); }

    Event<int> onSlotsUpdated; // the place that the next robot goes to; -1: none
    Event<> onSlotsCountExceeded;
    Event<> onSquadEmpty; // he would close it without anybody

private:
    void OnCreated() override;
    void FillList();
    void OnIconClicked(const PreBattleRobotIcon& icon);
    void AddRobotToTeam(const std::shared_ptr<RobotContainer>& robot);
    void RemoveRobot(int slot, bool withSound);
    void SelectNextFreeSlot(int preferred);
    void Refresh();
    void SlideTo(float y, Duration length, bool isLeaving);

    std::shared_ptr<Battle> _battle;
    int _selectedSlot = -1;
    std::vector<PreBattleRobotIcon*> _icons;
    LatestTween _sliding;
    Part<ScrollView> _list{this, "list"};
    Part<Button> _doneButton{this, "doneButton"};
};

} // namespace vettle
