#include "Features/Tower/TowerRoomsList.h"

#include "Services/GameServices.h"
#include "Services/Session/BackendClient.h"
#include "Services/Sound/AudioService.h"
#include "SharedCode/Player/PlayerModel.h"
#include "UI/Controls/PressFeedback.h"

namespace vettle {

void TowerRoomsList::Show(TowerId tower, int roomIndex) {
    const PlayerModel& player = Services().backend.Player();
    _currentRoom = GetCurrentTowerRoom(player, tower);
    _roomIndex = roomIndex;
    const auto isBoss = [tower](int index) {
        const ITowerRoomConfig* const room = FindTowerRoom(Services().backend.Player().Config(), tower, index);
        return room && room->type == TowerRoomType::Boss;
    };
    _roomsScroll->Fill(
        GetTowerRoomCount(player.Config(), tower),
        {.create = [this, isBoss](int index, Node& parent) -> VirtualizedItem& {
             return (isBoss(index) ? _bossItem : _roomItem).Instantiate(parent);
         },
         .bind = [tower](VirtualizedItem& item, int index) { static_cast<TowerRoomItem&>(item).Show(tower, index); },
         .kind = [isBoss](int index) { return isBoss(index) ? 1 : 0; },
         .growth = [this, isBoss](int index) { return isBoss(index) ? _bossGrowth.Get() : 0; }},
        roomIndex);
    Listen<&TowerRoomsList::OnSnapStarted>(_roomsScroll->onSnapStarted);
    Listen<&TowerRoomsList::OnSnapCompleted>(_roomsScroll->onSnapComplete);
    Listen<&TowerRoomsList::OnCentreChanged>(_roomsScroll->onCenterIndexChanged);
    Listen<&TowerRoomsList::MoveLift>(_roomsScroll->moved);
    MoveLift();
}

void TowerRoomsList::LookAt(int roomIndex) {
    if (std::exchange(_roomIndex, roomIndex) != roomIndex) onRoomChanged.Raise(roomIndex);
}

void TowerRoomsList::OnSnapStarted(int roomIndex) {
    if (isSelectionLocked || roomIndex == _roomIndex) return;
    _isMovingOn = true;
    if (!_isRiding) LookAt(roomIndex);
}
void TowerRoomsList::OnCentreChanged(int roomIndex) {
    if (!isSelectionLocked && !_isRiding && !IsMoving()) LookAt(roomIndex);
}
void TowerRoomsList::OnSnapCompleted(int roomIndex) {
    if (isSelectionLocked) return;
    EndRide();
    if (std::exchange(_isMovingOn, false)) Services().audio.PlaySound(GameSound::ScrollDone);
    LookAt(roomIndex);
    onStopped.Raise();
}

void TowerRoomsList::RideToCurrentRoom() {
    if (isSelectionLocked) return;
    Services().audio.PlaySound(GameSound::ClickTab, {.volume = 0.5f});
    Services().vibration.PlayPreset(HapticPreset::MediumImpact);
    const int rooms = std::abs(_currentRoom - _roomsScroll->CurrentCenterIndex());
    if (_isRiding || rooms == 0) return;
    _isRiding = true;
    Services().audio.PlaySound(GameSound::ScrollToCurrentRoom, {.isLooping = true, .maxSameSounds = 1});
    _roomsScroll->GlideToIndex(
        _currentRoom, std::min(_maxRideSpeed.Get(), _rideSpeed + _rideSpeedIncrease * static_cast<float>(rooms / 10)));
}

void TowerRoomsList::EndRide() {
    if (!std::exchange(_isRiding, false)) return;
    if (const AudioContainer* const ride = Services().audio.GetStaticData().First(GameSound::ScrollToCurrentRoom))
        Services().audio.StopSound(ride->name);
}

// The lift stops at the edge of the list if its room is out of view.
void TowerRoomsList::MoveLift() {
    const float maxHeight = _roomsScroll->Size().y / 2 - 60;
    const float height = std::clamp(_roomsScroll->HeightOf(_currentRoom), -maxHeight, maxHeight);
    _lift->anchoredPosition = Vector3(_lift->anchoredPosition->x, height);
}

} // namespace vettle
