#include "Services/Offers/OfferService.h"

#include "Platform/Engine/Core/Log.h"
#include "Platform/Model/PlatformActions.h"
#include "Services/Events/ProgressionEventHub.h"
#include "Services/Offers/OfferResourceProvider.h"
#include "Services/Scene/GameLoopState.h"
#include "Services/Scene/GameStateMachine.h"
#include "Services/Session/BackendClient.h"
#include "Services/Session/ICustomAppStateManager.h"
#include "SharedCode/Currencies/MetaResources.h"
#include "SharedCode/Offers/ShopOfferGroupsModel.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Rewards/PlayerReward.h"

namespace vettle {

static constexpr ModelDuration kGroupEndRefreshMargin(std::chrono::seconds(1));

static std::int64_t GetGrantedAmount(const ShopOfferInfo& offer, const MetaResourceBase& resource,
                                     const PlayerModel& player) {
    std::int64_t sum = 0;
    for (const Poly<PlayerReward>& reward : offer.rewards)
        if (reward) sum += reward->TryGetGrantedAmount(player, resource).value_or(0);
    return sum;
}

std::vector<OfferInGroup> OfferService::GetOffersByPlacementIds(std::span<const OfferPlacementId> placements) const {
    const PlayerModel& player = _backend.Player();
    std::vector<OfferInGroup> offers;
    std::set<OfferPlacementId> seen;
    for (const OfferPlacementId& placement : placements)
        if (seen.insert(placement).second)
            for (const ShopOfferGroupInfo* group : _activeGroups)
                if (group->placement == placement)
                    std::ranges::copy(AvailableOffers(*group, player), std::back_inserter(offers));
    return offers;
}

std::vector<OfferInGroup> OfferService::GetResourceRelativeOffers(const MetaResourceBase& resource, int amount,
                                                                  int count) const {
    const PlayerModel& player = _backend.Player();
    std::vector<std::pair<std::int64_t, OfferInGroup>> enough; // with the amount that each offer grants
    for (const ShopOfferGroupInfo* group : _activeGroups)
        for (const OfferInGroup& each : AvailableOffers(*group, player)) {
            const Poly<MetaResourceBase>& helpsWith = each.offer->notEnoughResource;
            if (!helpsWith || !(*helpsWith == resource)) continue;
            const std::int64_t granted = GetGrantedAmount(*each.offer, resource, player);
            if (granted >= amount) enough.emplace_back(granted, each);
        }
    std::ranges::stable_sort(enough, {}, &std::pair<std::int64_t, OfferInGroup>::first);
    std::vector<OfferInGroup> offers;
    for (const OfferInGroup& each : std::views::values(enough) | std::views::take(std::max(count, 0)))
        offers.push_back(each);
    return offers;
}

const OfferLook* OfferService::FindLook(const ShopOfferInfo& offer) const {
    return _resources ? _resources->FindLook(offer) : nullptr;
}

void OfferService::Retain(IAssetResourceContainer& resourceContainer) {
    _resources = resourceContainer.GetResourceProvider<OfferResourceProvider>();
    _subscriptions.push_back(_appState.onStateChanged.Listen<&OfferService::OnAppStateChanged>(*this));
    _subscriptions.push_back(_states.onStateEntered.Listen<&OfferService::OnStateEntered>(*this));
    _subscriptions.push_back(_hub.Listen<OfferGroupDeactivatedMessage, &OfferService::OnGroupDeactivated>(*this));
    Refresh();
}

void OfferService::Release() {
    _subscriptions.clear();
    _groupEnd.End();
    _deactivation.End();
    _refresh.End();
    _resources = nullptr;
    _activeGroups.clear();
}

void OfferService::OnAppStateChanged(ApplicationState state) {
    if (state == ApplicationState::Game) return Refresh();
    if (state != ApplicationState::SessionLost) return;
    _refresh.End();
    _groupEnd.End();
    _deactivation.End();
}

void OfferService::OnStateEntered(std::type_index state) {
    if (state == typeid(GameLoopState)) Refresh();
}

void OfferService::Refresh() {
    _refresh.Start([this] { return RefreshAsync(); });
}

Task<> OfferService::RefreshAsync() {
    onOffersRefreshStarted.Raise();
    if (RefreshGroups()) _hasChanged = true;
    if (const PlayerModel* player = _backend.PlayerUnchecked()) {
        std::vector<OfferInGroup> offers;
        for (const ShopOfferGroupInfo* group : ActiveOfferGroups(*player))
            std::ranges::copy(AvailableOffers(*group, *player), std::back_inserter(offers));
        if (_resources) {
            const auto looks = co_await _resources->LoadLooksAsync(_assetLoader, std::move(offers));
            if (_resources->ReplaceLooks(std::move(*looks))) _hasChanged = true;
        }
    } else {
        LogWarning("RefreshOfferFactoriesAsync playerModel is null");
    }
    std::vector<const ShopOfferGroupInfo*> groups = ActiveOfferGroups(_backend.Player());
    if (groups != _activeGroups) _hasChanged = true; // a new session may have brought other tables
    _activeGroups = std::move(groups);
    ScheduleRefreshAtNextEnd();
    onOffersRefreshed.Raise(std::exchange(_hasChanged, false));
}

bool OfferService::RefreshGroups() {
    const PlayerModel* const player = _backend.PlayerUnchecked();
    if (!player) return false;
    RefreshOfferGroupsAction refresh;
    refresh.info = player->OfferGroups().RefreshInfo(*player);
    if (!refresh.info.HasAny()) return false;
    (void)_backend.ExecuteAction(refresh);
    return true;
}

void OfferService::ScheduleRefreshAtNextEnd() {
    const PlayerModel& player = _backend.Player();
    std::optional<EpochTime> nearest;
    for (const ShopOfferGroupInfo* group : _activeGroups) {
        const BackendOfferGroupModel* state =
            player.offerGroups ? player.offerGroups->TryGetState(group->groupId) : nullptr;
        if (!state || !state->latestActivation || !state->latestActivation->endsAt) continue;
        const EpochTime end = *state->latestActivation->endsAt;
        if (end > player.Now() && (!nearest || end < *nearest)) nearest = end;
    }
    if (!nearest) return _groupEnd.End();
    _groupEnd.Start([&] { return RefreshAtAsync(*nearest + kGroupEndRefreshMargin); });
}

// Waits by the player's time, which continues while the game is in the background.
Task<> OfferService::RefreshAtAsync(EpochTime time) {
    co_await Until([this, time] { return _backend.PlayerUnchecked() && _backend.Player().Now() >= time; });
    const PlayerModel& player = _backend.Player();
    if (player.offerGroups && player.offerGroups->RefreshInfo(player).HasAny())
        Refresh();
    else
        ScheduleRefreshAtNextEnd();
}

void OfferService::OnGroupDeactivated() {
    _deactivation.Start([this] { return RefreshAfterDeactivationAsync(); });
}

// After a group is sold out, another one may take its place.
Task<> OfferService::RefreshAfterDeactivationAsync() {
    co_await NextFrame();
    const PlayerModel* player = _backend.PlayerUnchecked();
    if (player && player->offerGroups && !player->offerGroups->RefreshInfo(*player).groupsToActivate.IsEmpty())
        Refresh();
}

} // namespace vettle
