// The cards through which the player reaches the game's modes and events. A feature adds a kind of cards like this:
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

// Identifies an entry while the game runs. It must not be saved.
class HubEntryDescriptor {
public:
    explicit HubEntryDescriptor(std::string_view id) : _hashIdentifier(std::hash<std::string_view>()(id)) {}
    auto operator<=>(const HubEntryDescriptor&) const = default;

private:
    std::size_t _hashIdentifier;
};

struct HubEventTimerData {
    EpochTime inTime;                           // the end of the countdown
    std::optional<EpochTime> criticalTime = {}; // from then on the countdown is shown as urgent
};

// The current content of a card.
struct HubEntryState {
    HubPhaseType phase{};
    HubNotificationType notification{};
    int priority = 0; // the lowest comes first
    std::string title = {};
    std::string text = {};  // progress, or the condition that unlocks it
    int unlockLevel = 0;    // the player level that unlocks it, for the closed door; 0: none
    std::string place = {}; // the scenery on the card; empty: only an icon
    std::string sprite = {};
    std::vector<UnitLevelData> guests = {};      // the robots behind the door; at most two are visible
    std::optional<HubEventTimerData> timer = {}; // until the end, or until a preview opens
};

struct HubEntry {
    HubEntryDescriptor descriptor;
    std::function<HubEntryState()> read;
    std::function<void()> press; // called only while it is available
};

struct HubEntryKind {
    std::vector<HubEntry> (*list)(HubPresentableType place) = nullptr; // the entries that exist now
    // Calls `refresh` whenever an entry appears, disappears or changes.
    void (*listen)(Behaviour& listener, std::function<void()> refresh) = nullptr;
};

} // namespace vettle
