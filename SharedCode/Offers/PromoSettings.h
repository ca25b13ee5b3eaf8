#pragma once

#include "Platform/Records/ConfigRow.h"
#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/EpochTime.h"
#include "Platform/Values/List.h"
#include "Platform/Values/Text.h"
#include "SharedCode/Config/Ids.h"
#include "SharedCode/Offers/LocationId.h"

namespace vettle {

struct PromoCapping {
    int count = 0;
    ModelDuration period;

    static void Describe(Record<PromoCapping>& record);
};

// When a promotion opens by itself. The groups are references in the configuration and plain ids in live events.
template <class Group> struct PromoAutoShowSettingsOf {
    bool enabled = false;
    int priority = 0;
    List<Owned<PromoCapping>> cappings;
    List<Group> fatigueGroups;

    static void Describe(Record<PromoAutoShowSettingsOf>& record);
};

struct FatigueGroupInfo {
    FatigueGroupId groupId;
    ModelDuration cooldown;

    static void Describe(Record<FatigueGroupInfo>& record);
};

struct PromoEntrySettings {
    List<LocationId> locations = Empty;
    int sortingPriority = 0;
    Text entryIcon;

    static void Describe(Record<PromoEntrySettings>& record);
};

using PromoAutoShowSettings = PromoAutoShowSettingsOf<ConfigRef<FatigueGroupInfo>>;
using TLEPromoAutoShowSettings = PromoAutoShowSettingsOf<FatigueGroupId>;

} // namespace vettle
