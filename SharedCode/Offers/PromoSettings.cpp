#include "SharedCode/Offers/PromoSettings.h"

#include "Platform/Records/Record.h"
#include "SharedCode/Config/SharedGameConfig.h"

namespace vettle {

template <class Group> std::vector<const FatigueGroupInfo*>
PromoAutoShowSettingsOf<Group>::GetFatigueGroups(const SharedGameConfig& config) const {
    std::vector<const FatigueGroupInfo*> groups;
    for (const Group& group : fatigueGroups) {
        const FatigueGroupInfo* found = nullptr;
        if constexpr (std::same_as<Group, FatigueGroupId>)
            found = config.fatigueGroups.Find(group);
        else
            found = group.Get();
        if (found) groups.push_back(found);
    }
    return groups;
}

std::vector<std::string> GetUnknownFatigueGroups(const TLEPromoAutoShowSettings& settings,
                                                 const SharedGameConfig& config) {
    std::vector<std::string> unknown;
    for (const FatigueGroupId& group : settings.fatigueGroups)
        if (!config.fatigueGroups.ContainsKey(group)) unknown.push_back(group.IsNull() ? "<empty>" : group.String());
    return unknown;
}

void PromoCapping::Describe(Record<PromoCapping>& record) {
    record.Member(1, "Count", &PromoCapping::count);
    record.Member(2, "Period", &PromoCapping::period);
}

void FatigueGroupInfo::Describe(Record<FatigueGroupInfo>& record) {
    record.Member(1, "GroupId", &FatigueGroupInfo::groupId);
    record.Member(2, "Cooldown", &FatigueGroupInfo::cooldown);
    record.Key(&FatigueGroupInfo::groupId);
}

void PromoEntrySettings::Describe(Record<PromoEntrySettings>& record) {
    record.Member(1, "Locations", &PromoEntrySettings::locations);
    record.Member(2, "SortingPriority", &PromoEntrySettings::sortingPriority);
    record.Member(3, "EntryIcon", &PromoEntrySettings::entryIcon);
}

template <class Group> void PromoAutoShowSettingsOf<Group>::Describe(Record<PromoAutoShowSettingsOf>& record) {
    constexpr char kBase[] = "PromoAutoShowSettingsBase`1"; // the name of the class in error messages
    record.Name(std::same_as<Group, FatigueGroupId> ? "TLEPromoAutoShowSettings" : "PromoAutoShowSettings");
    record.Member(1, "Enabled", &PromoAutoShowSettingsOf::enabled).DeclaredBy(kBase);
    record.Member(2, "Priority", &PromoAutoShowSettingsOf::priority).DeclaredBy(kBase);
    record.Member(3, "Cappings", &PromoAutoShowSettingsOf::cappings).DeclaredBy(kBase);
    record.Member(4, "FatigueGroups", &PromoAutoShowSettingsOf::fatigueGroups).DeclaredBy(kBase);
}
template struct PromoAutoShowSettingsOf<ConfigRef<FatigueGroupInfo>>;
template struct PromoAutoShowSettingsOf<FatigueGroupId>;

} // namespace vettle
