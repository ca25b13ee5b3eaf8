#include "SharedCode/Offers/ShopOfferGroupsModel.h"

#include "Platform/Records/Record.h"
#include "Platform/Values/PcgRandom.h"
#include "SharedCode/Config/GlobalOptions.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Offers/ShopOffers.h"
#include "SharedCode/Player/NotificationsData.h"
#include "SharedCode/Player/PlayerAction.h"
#include "SharedCode/Player/PlayerModel.h"

namespace vettle {

OfferGroupList ShopOfferGroupsModel::SelectGroupsToActivate(const PlayerModel& player) const {
    OfferGroupList selected = Empty;
    for (const auto& [placement, groups] : player.Config().OfferGroupsByPlacement()) {
        if (!PlacementIsAvailable(player, placement)) continue;
        const bool isBalanced = player.Config().globalOptions->IsBalancedOfferPlacement(placement);
        const OfferGroupList candidates = isBalanced ? SortByTurn(groups) : groups;
        const auto first =
            std::ranges::find_if(candidates, [&](const auto& group) { return CanStartActivation(*group, player); });
        if (first != candidates.end()) selected.Add(*first);
    }
    return selected;
}

// Sorts the groups by priority; among equals, those that were not shown yet in this cycle come first. Otherwise the
// order is random, but it stays the same until one of the groups is activated.
OfferGroupList ShopOfferGroupsModel::SortByTurn(const OfferGroupList& groups) const {
    struct Candidate {
        ConfigPtr<OfferGroupInfoBase> group;
        std::tuple<int, bool, int> rank;
    };
    PcgRandom random(rotationSalt + static_cast<std::uint64_t>(CountActivations(groups)));
    std::vector<Candidate> candidates;
    for (const auto& group : groups)
        candidates.push_back(
            {group, {group->priority, IsShownInCurrentCycle(group->placement, group->groupId), random.NextInt()}});
    std::ranges::stable_sort(candidates, {}, &Candidate::rank);
    OfferGroupList sorted = Empty;
    for (const Candidate& candidate : candidates) sorted.Add(candidate.group);
    return sorted;
}

OfferGroupList ShopOfferGroupsModel::ReplaceBalancedGroups(const PlayerModel& player,
                                                           const OfferGroupList& requested) const {
    const auto isBalanced = [&](const auto& group) {
        return player.Config().globalOptions->IsBalancedOfferPlacement(group->placement);
    };
    OfferGroupList groups = Empty;
    for (const auto& group : requested)
        if (!isBalanced(group)) groups.Add(group);
    for (const auto& group : SelectGroupsToActivate(player))
        if (isBalanced(group)) groups.Add(group);
    return groups;
}

int ShopOfferGroupsModel::CountActivations(const OfferGroupList& groups) const {
    int count = 0;
    for (const auto& group : groups)
        if (const BackendOfferGroupModel* state = TryGetState(group->groupId)) count += state->numActivated;
    return count;
}

bool ShopOfferGroupsModel::IsShownInCurrentCycle(const OfferPlacementId& placement, const OfferGroupId& group) const {
    const List<OfferGroupId>* shown = shownInCycle.Find(placement);
    return shown && shown->Contains(group);
}

void ShopOfferGroupsModel::OnStartedActivation(const OfferGroupInfoBase& group, PlayerModelBase& player) {
    OfferGroupsModelBase::OnStartedActivation(group, player);
    const SharedGameConfig& config = AsPlayer(player).Config();
    if (!config.globalOptions->IsBalancedOfferPlacement(group.placement)) return;
    AsPlayer(player).Notifications().OnOfferGroupActivated(config, group.placement);
    RemoveStaleCycleData(config);
    List<OfferGroupId>& shown = shownInCycle[group.placement];
    if (shown.Contains(group.groupId)) shown.Clear();
    shown.Add(group.groupId);
    std::string ids;
    for (const OfferGroupId& id : shown) ids += (ids.empty() ? "" : ", ") + id.String();
    player.Log().Debug("[OfferGroupBalance] {GroupId} activated in {Placement}, shown in cycle: {Shown}", group.groupId,
                       group.placement, ids);
}

void ShopOfferGroupsModel::OnPurchasedOffer(const OfferGroupInfoBase& group, const OfferInfoBase& offer,
                                            PlayerModelBase& player) {
    OfferGroupsModelBase::OnPurchasedOffer(group, offer, player);
    if (!IsActive(group.groupId, player)) player.Publish(OfferGroupDeactivatedMessage{group.groupId});
}

void ShopOfferGroupsModel::RemoveStaleCycleData(const SharedGameConfig& config) {
    shownInCycle.RemoveIf([&](const OfferPlacementId& placement, const auto&) {
        return !config.globalOptions->IsBalancedOfferPlacement(placement);
    });
    for (auto& [placement, shown] : shownInCycle)
        shown.RemoveIf([&](const OfferGroupId& group) { return !config.offerGroups.ContainsKey(group); });
}

void ShopOfferGroupsModel::Describe(Record<ShopOfferGroupsModel>& record) {
    record.Base<OfferGroupsModelBase>();
    record.Code(1);
    record.Member(1, "_shownInCycle", &ShopOfferGroupsModel::shownInCycle);
    record.Member(2, "_rotationSalt", &ShopOfferGroupsModel::rotationSalt);
}

} // namespace vettle
