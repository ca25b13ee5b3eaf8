// The list of the player's robots during the selection for a battle.
#pragma once

#include "Services/Events/EventType.h"
#include "UI/Robots/RobotCardList.h"

namespace vettle {

// A tap on a robot moves it to the selected place, or removes it from the battle. The player's saved squad does not
// change.
class RobotListPanel : public View {
public:
    void Initialize(std::shared_ptr<Battle> battle);
    // Call it when the player taps a place; a negative `slot` stands for the first free place. Opens the list.
    void OnRobotClicked(int slot);
    void Close();
    bool IsOpen() const { return _isOpen; } // false as soon as the list begins to leave

    Event<bool> onMoving;      // true: opening; false: closing
    Event<int> onSlotsUpdated; // the place for the next robot; -1: none
    Event<> onSlotsCountExceeded;
    Event<> onSquadEmpty; // the player has tried to finish without a robot

private:
    void OnCreated() override;
    void OnRobotChosen(const std::shared_ptr<RobotContainer>& robot);
    void AddRobotToTeam(const std::shared_ptr<RobotContainer>& robot);
    void RemoveRobot(int slot, bool withSound);
    void SelectNextFreeSlot(int preferred);
    void Refresh();
    void ShowRemoveButtons(bool state) const;
    void SlideTo(float y, Duration length, bool isLeaving);
    // During this time, the second tap of a double tap must not change the team.
    bool IsOpening() const { return _isOpen && _sliding.IsPlaying(); }

    std::shared_ptr<Battle> _battle;
    int _selectedSlot = -1;
    bool _isOpen = false;
    LatestTween _sliding;
    Part<RobotCardList> _list{this, "list"};
    Part<Button> _doneButton{this, "doneButton"};
    Part<Button> _closePanelButton{this, "closePanelButton"}; // closes the list even if no robot is selected
};

} // namespace vettle
