#include "Features/Hub/HubComposition.h"

#include "Features/Hub/SagaHubEntry.h"
#include "UI/Items/KeepUpToDate.h"

namespace vettle {
namespace {

// Rewards first, then news, then everything else.
int WeightOf(HubNotificationType notification) {
    switch (notification) {
    case HubNotificationType::Reward: return 0;
    case HubNotificationType::New: return 1;
    case HubNotificationType::Red: return 2;
    default: return std::numeric_limits<int>::max();
    }
}

std::vector<HubCardData> ReadEntries(HubPresentableType place) {
    std::vector<HubCardData> entries;
    for (const HubEntryKind& kind : Services().hubs.kinds[place])
        for (HubEntry& entry : kind.list(place)) {
            HubEntryState state = entry.read();
            entries.push_back({std::move(entry), std::move(state)});
        }
    return entries;
}

} // namespace

bool IsOpen(const HubEntryDescriptor& descriptor, HubPresentableType place) {
    return std::ranges::any_of(ReadEntries(place), [&](const HubCardData& entry) {
        return entry.descriptor == descriptor && entry.phase == HubPhaseType::Available;
    });
}

HubCompositionService::HubCompositionService() { kinds[HubPresentableType::GameHubWindow] = {{.list = ListSaga}}; }

HubComposition::HubComposition(Node& owner, HubPresentableType place) : Attachment(owner), _place(place) {
    for (const HubEntryKind& kind : Services().hubs.kinds[place])
        if (kind.listen) kind.listen(*this, [this] { Refresh(); });
    KeepUpToDate<&HubComposition::Refresh>(*this);
    Refresh();
}

// The order changes only when an entry appears or becomes available, so that cards do not move away under the player's
// finger.
void HubComposition::Refresh() {
    std::vector<HubCardData> now = ReadEntries(_place);
    const auto opens = [this](const HubCardData& entry) {
        const HubCardData* const before = Find(entry.descriptor);
        return !before || (entry.phase == HubPhaseType::Available && before->phase != HubPhaseType::Available);
    };
    if (std::ranges::any_of(now, opens))
        std::ranges::sort(now, {}, [](const HubCardData& entry) {
            return std::tuple(entry.phase, entry.priority, entry.descriptor);
        });
    else
        std::ranges::sort(now, {}, [this](const HubCardData& entry) { return std::ranges::find(_entries, entry); });
    _entries = std::move(now);
    changed.Raise();
}

const HubCardData* HubComposition::Find(const HubEntryDescriptor& descriptor) const {
    const auto found = std::ranges::find(_entries, descriptor, &HubCardData::descriptor);
    return found == _entries.end() ? nullptr : &*found;
}

HubNotificationType HubComposition::FindBestNotification() const {
    std::vector<const HubCardData*> all;
    for (const HubCardData& entry : _entries) all.push_back(&entry);
    const HubCardData* const best = FindBest(all);
    return best ? best->notification : HubNotificationType::None;
}

const HubCardData* FindBest(const std::vector<const HubCardData*>& entries) {
    const HubCardData* best = nullptr;
    const auto rank = [](const HubCardData& entry) { return std::pair(WeightOf(entry.notification), entry.priority); };
    for (const HubCardData* entry : entries)
        if (entry->notification != HubNotificationType::None && (!best || rank(*entry) < rank(*best))) best = entry;
    return best;
}

} // namespace vettle
