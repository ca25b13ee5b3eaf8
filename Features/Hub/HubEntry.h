// The cards through which the player reaches the game's modes and events. A new kind is a row of functions:
//     hubs.kinds[HubPresentableType::GameHubWindow].push_back({.list = ListTowers, .listen = ListenToTowers});
#pragma once

#include "Platform/Values/Enum.h"
#include "Platform/Values/EpochTime.h"
#include "Services/StaticData/BattleData.h"

namespace vettle {

class Behaviour;

VETTLE_ENUM(HubPresentableType, EventHubWindow = 0, MainMenuRightSidePanel, GameHubWindow);
VETTLE_ENUM(HubPhaseType, Available = 0, Preview, Locked);
VETTLE_ENUM(HubNotificationType, None = 0, Reward, New, Red);

// Which entry it is, for as long as the game runs.
class HubEntryDescriptor {
public:
    explicit HubEntryDescriptor(std::string_view id) : _hashIdentifier(std::hash<std::string_view>()(id)) {}
    auto operator<=>(const HubEntryDescriptor&) const = default;

private:
    std::size_t _hashIdentifier;
};

struct HubEventTimerData {
    EpochTime inTime;                           // until when it counts
    std::optional<EpochTime> criticalTime = {}; // from then on the end is near
};

// What a card says now.
struct HubEntryState {
    HubPhaseType phase{};
    HubNotificationType notification{};
    int priority = 0; // lower ones stand first
    std::string title = {};
    std::string text = {};  // progress, or what opens it
    int unlockLevel = 0;    // of the trophy road: it stands on the closed door. 0: something else opens it
    std::string place = {}; // the scenery on the card; none: its icon
    std::string sprite = {};
    std::vector<UnitLevelData> guests = {};      // who waits behind the door; two of them can be seen
    std::optional<HubEventTimerData> timer = {}; // to the end, or to the opening of a preview
};

struct HubEntry {
    HubEntryDescriptor descriptor;
    std::function<HubEntryState()> read;
    std::function<void()> press; // while it is available
};

struct HubEntryKind {
    std::vector<HubEntry> (*list)(HubPresentableType place) = nullptr; // those that are there now
    // Calls `refresh` whenever one of them comes, goes or says something else.
    void (*listen)(Behaviour& listener, std::function<void()> refresh) = nullptr;
};

} // namespace vettle
