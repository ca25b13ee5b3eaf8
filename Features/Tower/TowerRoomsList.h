#pragma once

#include "Features/Tower/TowerRoomItem.h"

namespace vettle {

// The cut through a tower, floor by floor. A finger goes from room to room, and a lift leads back to the one that the
// player has to win next.
class TowerRoomsList : public View {
public:
    void Show(TowerId tower, int roomIndex); // that one in the middle
    void RideToCurrentRoom();
    bool IsMoving() const { return _roomsScroll->IsSnapping(); }

    // The player looks at another room: as soon as the list is on its way, but for a ride, which passes many.
    Event<int> onRoomChanged;
    Event<> onStopped;
    bool isHeld = false; // he has chosen one

private:
    void OnDestroyed() override { EndRide(); }
    void OnSnapStarted(int roomIndex);
    void OnSnapCompleted(int roomIndex);
    void OnCentreChanged(int roomIndex);
    void LookAt(int roomIndex);
    void EndRide();
    void MoveLift();

    Part<VirtualizedVerticalScroll> _roomsScroll{this, "roomsScroll"};
    Template<TowerRoomItem> _roomItem{this, "roomItem"};
    Template<TowerRoomItem> _bossItem{this, "bossItem"};
    Part<Image> _lift{this, "lift"};                    // stands at the room that the player has to win next
    Setting<float> _rideSpeed{this, "rideSpeed", 6000}; // units a second, and more for each ten rooms
    Setting<float> _rideSpeedIncrease{this, "rideSpeedIncrease", 3500};
    Setting<float> _maxRideSpeed{this, "maxRideSpeed", 10000};
    Setting<float> _bossGrowth{this, "bossGrowth", 110}; // how much higher a boss's room is

    int _roomIndex = -1;
    int _currentRoom = 0;     // that the player has to win next
    bool _isMovingOn = false; // the list glides to another room
    bool _isRiding = false;
};

} // namespace vettle
