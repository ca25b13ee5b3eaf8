#pragma once

#include "Features/Hub/HubEntry.h"
#include "Platform/Engine/Core/Event.h"
#include "Platform/Engine/Scene/Behaviour.h"

namespace vettle {

// The kinds of entries that each place shows.
class HubCompositionService : public Service {
public:
    HubCompositionService();

    std::map<HubPresentableType, std::vector<HubEntryKind>> kinds;
};

struct HubCardData : HubEntry, HubEntryState {
    bool operator==(const HubCardData& other) const { return descriptor == other.descriptor; }
};

// True if the player can now open this entry from this place.
bool IsOpen(const HubEntryDescriptor& descriptor, HubPresentableType place);

// The entries of one place in their order, kept up to date.
class HubComposition : public Attachment {
public:
    HubComposition(Node& owner, HubPresentableType place);

    const std::vector<HubCardData>& Entries() const { return _entries; }
    const HubCardData* Find(const HubEntryDescriptor& descriptor) const;
    HubNotificationType FindBestNotification() const;
    void Refresh(); // call it if an entry may have changed without an event

    Event<> changed;

private:
    const HubPresentableType _place;
    std::vector<HubCardData> _entries;
};

// The entry with the most important notification; of equal ones, the first. Null if no entry has a notification.
const HubCardData* FindBest(const std::vector<const HubCardData*>& entries);

} // namespace vettle
