#pragma once

#include "Features/Tower/TowerRoomItem.h"

namespace vettle {

// The cross-section of a tower, room by room. The player scrolls through it, and a lift leads back to the current room:
// the next one to win.
class TowerRoomsList : public View {
public:
    void Show(TowerId tower, int roomIndex); // starts with this room in the middle
    void RideToCurrentRoom();
    bool IsMoving() const { return _roomsScroll->IsSnapping(); }

    // The player has selected another room. Raised when the list starts to move there, but during a ride only at its
    // end.
    Event<int> onRoomChanged;
    Event<> onStopped;
    bool isSelectionLocked = false; // true once the player has challenged a room: the selection stays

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
    Part<Image> _lift{this, "lift"};                    // stands at the current room
    Setting<float> _rideSpeed{this, "rideSpeed", 6000}; // in units a second; each ten rooms add `_rideSpeedIncrease`
    Setting<float> _rideSpeedIncrease{this, "rideSpeedIncrease", 3500};
    Setting<float> _maxRideSpeed{this, "maxRideSpeed", 10000};
    Setting<float> _bossGrowth{this, "bossGrowth", 110}; // additional height of a boss's room

    int _roomIndex = -1;
    int _currentRoom = 0;     // the next one to win
    bool _isMovingOn = false; // true while the list moves to another room
    bool _isRiding = false;
};

} // namespace vettle
