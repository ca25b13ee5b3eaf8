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

// Limits how often a promotion opens by itself: at most `count` times in any `period`.
struct PromoCapping {
    int count = 0; // 0: no limit
    ModelDuration period;

    static void Describe(Record<PromoCapping>& record);
};

// A group of promotions. When one of them was shown, the others wait for `cooldown`.
struct FatigueGroupInfo {
    FatigueGroupId groupId;
    ModelDuration cooldown;

    static void Describe(Record<FatigueGroupInfo>& record);
};

// Settings of a promotion that opens by itself.
struct IPromoAutoShowSettings {
    static constexpr int ShowHistoryRetentionDays = 2; // older entries of the show history are deleted

    bool enabled = false;
    int priority = 0; // the smallest opens first
    List<Owned<PromoCapping>> cappings;

    virtual ~IPromoAutoShowSettings() = default;
    virtual std::vector<const FatigueGroupInfo*> GetFatigueGroups(const SharedGameConfig& config) const = 0;
};

// `Group` is a reference in the configuration and a plain id in live events.
template <class Group> struct PromoAutoShowSettingsOf final : IPromoAutoShowSettings {
    List<Group> fatigueGroups;

    // Skips unknown groups.
    std::vector<const FatigueGroupInfo*> GetFatigueGroups(const SharedGameConfig& config) const override;

    static void Describe(Record<PromoAutoShowSettingsOf>& record);
};

// The icon on other screens that opens a live event.
struct PromoEntrySettings {
    List<LocationId> locations = Empty;
    int sortingPriority = 0;
    Text entryIcon;

    bool HasEntryIcon() const { return !entryIcon.IsEmpty(); }

    static void Describe(Record<PromoEntrySettings>& record);
};

using PromoAutoShowSettings = PromoAutoShowSettingsOf<ConfigRef<FatigueGroupInfo>>;
using TLEPromoAutoShowSettings = PromoAutoShowSettingsOf<FatigueGroupId>;

// Returns the ids of groups that do not exist. "<empty>" stands for a missing id.
std::vector<std::string> GetUnknownFatigueGroups(const TLEPromoAutoShowSettings& settings,
                                                 const SharedGameConfig& config);

} // namespace vettle
