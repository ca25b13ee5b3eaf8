#pragma once

#include "Features/Hub/HubEntry.h"
#include "Platform/Engine/Core/Event.h"
#include "Platform/Engine/Scene/Behaviour.h"

namespace vettle {

// Which kinds of entries each place shows.
class HubCompositionService : public Service {
public:
    HubCompositionService();

    std::map<HubPresentableType, std::vector<HubEntryKind>> kinds;
};

struct HubCardData : HubEntry, HubEntryState {
    bool operator==(const HubCardData& other) const { return descriptor == other.descriptor; }
};

// Whether the player can enter it there now.
bool IsOpen(const HubEntryDescriptor& descriptor, HubPresentableType place);

// The entries of one place in their order, kept up to date for whoever shows them.
class HubComposition : public Attachment {
public:
    HubComposition(Node& owner, HubPresentableType place);

    const std::vector<HubCardData>& Entries() const { return _entries; }
    const HubCardData* Find(const HubEntryDescriptor& descriptor) const;
    HubNotificationType FindBestNotification() const;
    void Refresh(); // what they say may have changed without a word

    Event<> changed;

private:
    const HubPresentableType _place;
    std::vector<HubCardData> _entries;
};

// The one that the player shall see first. The earlier one, if they are alike; null if none has anything to tell.
const HubCardData* FindBest(const std::vector<const HubCardData*>& entries);

} // namespace vettle
