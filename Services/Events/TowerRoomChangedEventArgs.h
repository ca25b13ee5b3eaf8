#pragma once

#include "Services/Events/EventService.h"
#include "SharedCode/Config/Ids.h"

namespace vettle {

// What `EventType::OnTowerRoomChanged` carries.
struct TowerRoomChangedEventArgs {
    TowerId towerId;
    int roomIndex = 0;
    int roomId = 0;
    std::optional<int> waveIndex = {};

    EventArguments ToArguments() const;
    static std::optional<TowerRoomChangedEventArgs> TryFrom(const EventArguments& arguments);

    bool operator==(const TowerRoomChangedEventArgs&) const = default;
};

} // namespace vettle
