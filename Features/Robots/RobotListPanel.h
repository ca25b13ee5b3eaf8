// The player's robots, from which he chooses who fights while the battle already stands behind them.
#pragma once

#include "Services/Events/EventType.h"
#include "UI/Robots/RobotCardList.h"

namespace vettle {

// Whom he taps goes to the chosen place of the stage, or leaves it. Nothing is saved: the squad is that of this battle.
class RobotListPanel : public View {
public:
    void Initialize(std::shared_ptr<Battle> battle);
    // A place of the stage was tapped; below 0, the player wants to choose for the first free one. Opens the list.
    void OnRobotClicked(int slot);
    void Close();
    bool IsOpen() const { return IsActive(); }

    Event<bool> onMoving;      // in, else out
    Event<int> onSlotsUpdated; // the place that the next robot goes to; -1: none
    Event<> onSlotsCountExceeded;
    Event<> onSquadEmpty; // he would close it without anybody

private:
    void OnCreated() override;
    void OnRobotChosen(const std::shared_ptr<RobotContainer>& robot);
    void AddRobotToTeam(const std::shared_ptr<RobotContainer>& robot);
    void RemoveRobot(int slot, bool withSound);
    void SelectNextFreeSlot(int preferred);
    void Refresh();
    void LetRobotsBeRemoved(bool state) const;
    void SlideTo(float y, Duration length, bool isLeaving);

    std::shared_ptr<Battle> _battle;
    int _selectedSlot = -1;
    LatestTween _sliding;
    Part<RobotCardList> _list{this, "list"};
    Part<Button> _doneButton{this, "doneButton"};
    Part<Button> _closePanelButton{this, "closePanelButton"}; // whoever is chosen, also nobody
};

} // namespace vettle
