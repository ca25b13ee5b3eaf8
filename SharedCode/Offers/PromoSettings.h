#pragma once

#include "Platform/Records/ConfigRow.h"
#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/EpochTime.h"
#include "Platform/Values/List.h"
#include "Platform/Values/Text.h"
#include "SharedCode/Config/Ids.h"
#include "SharedCode/Offers/LocationId.h"

namespace vettle {

class SharedGameConfig;

// At most so often in any such period.
struct PromoCapping {
    int count = 0; // 0: no limit
    ModelDuration period;

    static void Describe(Record<PromoCapping>& record);
};

// After one promotion of the group was shown, the others wait.
struct FatigueGroupInfo {
    FatigueGroupId groupId;
    ModelDuration cooldown;

    static void Describe(Record<FatigueGroupInfo>& record);
};

// When a promotion opens by itself.
struct IPromoAutoShowSettings {
    static constexpr int ShowHistoryRetentionDays = 2; // what was shown before is forgotten

    bool enabled = false;
    int priority = 0; // the smallest first
    List<Owned<PromoCapping>> cappings;

    virtual ~IPromoAutoShowSettings() = default;
    virtual std::vector<const FatigueGroupInfo*> GetFatigueGroups(const SharedGameConfig& config) const = 0;
};

// The groups are references in the configuration and plain ids in live events.
template <class Group> struct PromoAutoShowSettingsOf final : IPromoAutoShowSettings {
    List<Group> fatigueGroups;

    std::vector<const FatigueGroupInfo*> GetFatigueGroups(const SharedGameConfig& config) const override; // known ones

    static void Describe(Record<PromoAutoShowSettingsOf>& record);
};

// The icon by which a live event is entered from other screens.
struct PromoEntrySettings {
    List<LocationId> locations = Empty;
    int sortingPriority = 0;
    Text entryIcon;

    bool HasEntryIcon() const { return !entryIcon.IsEmpty(); }

    static void Describe(Record<PromoEntrySettings>& record);
};

using PromoAutoShowSettings = PromoAutoShowSettingsOf<ConfigRef<FatigueGroupInfo>>;
using TLEPromoAutoShowSettings = PromoAutoShowSettingsOf<FatigueGroupId>;

// The ids that name no group; "<empty>" for a missing one.
std::vector<std::string> GetUnknownFatigueGroups(const TLEPromoAutoShowSettings& settings,
                                                 const SharedGameConfig& config);

} // namespace vettle
