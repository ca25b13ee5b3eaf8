#include "Services/Events/TowerRoomChangedEventArgs.h"

namespace vettle {

EventArguments TowerRoomChangedEventArgs::ToArguments() const {
    EventArguments arguments{{"TowerId", towerId}, {"RoomIndex", roomIndex}, {"RoomId", roomId}};
    if (waveIndex) arguments.Set({"WaveIndex", *waveIndex});
    return arguments;
}

std::optional<TowerRoomChangedEventArgs> TowerRoomChangedEventArgs::TryFrom(const EventArguments& arguments) {
    const auto* towerId = arguments.Find<TowerId>("TowerId");
    if (!towerId || !arguments.Has("RoomIndex")) return std::nullopt;
    TowerRoomChangedEventArgs room{*towerId, arguments.Get<int>("RoomIndex")};
    if (arguments.Has("RoomId")) room.roomId = arguments.Get<int>("RoomId");
    if (arguments.Has("WaveIndex")) room.waveIndex = arguments.Get<int>("WaveIndex");
    return room;
}

} // namespace vettle
