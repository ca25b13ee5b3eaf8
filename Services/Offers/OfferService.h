#pragma once

#include "Platform/Engine/Core/Waits.h"
#include "Services/Offers/OfferInGroup.h"
#include "Services/Session/ServicesBootstrapper.h"

namespace vettle {

class AssetLoaderService;
class BackendClient;
class GameStateMachine;
class ICustomAppStateManager;
class OfferResourceProvider;
class ProgressionEventHub;
enum class ApplicationState;
struct OfferLook;

// What is on offer now. Groups begin and end by the refresh that this service does whenever something may have changed.
class OfferService : public Service, public IResourceUser {
public:
    OfferService(GameStateMachine& states, ICustomAppStateManager& appState, AssetLoaderService& assetLoader,
                 ProgressionEventHub& hub, BackendClient& backend)
        : _states(states), _appState(appState), _assetLoader(assetLoader), _hub(hub), _backend(backend) {}

    // In the order of the placements.
    std::vector<OfferInGroup> GetOffersByPlacementIds(std::span<const OfferPlacementId> placements) const;
    // Those that grant enough of what the player lacks, the smallest surplus first.
    std::vector<OfferInGroup> GetResourceRelativeOffers(const MetaResourceBase& resource, int amount, int count) const;
    const OfferLook* FindLook(const ShopOfferInfo& offer) const; // null for one that can't be shown

    void Retain(IAssetResourceContainer& resourceContainer) override;
    void Release() override;

    Event<> onOffersRefreshStarted;
    Event<bool> onOffersRefreshed; // whether anything has changed

private:
    void Refresh();
    Task<> RefreshAsync();
    bool RefreshGroups();
    void RefreshAtNearestEnd();
    Task<> RefreshAtAsync(EpochTime time);
    void OnAppStateChanged(ApplicationState state);
    void OnStateEntered(std::type_index state);
    void OnGroupDeactivated();
    Task<> RefreshAfterDeactivationAsync();

    GameStateMachine& _states;
    ICustomAppStateManager& _appState;
    AssetLoaderService& _assetLoader;
    ProgressionEventHub& _hub;
    BackendClient& _backend;

    OfferResourceProvider* _resources = nullptr; // while it is retained
    std::vector<const ShopOfferGroupInfo*> _activeGroups;
    bool _hasChanged = false; // also by refreshes that a newer one has replaced
    Latest _refresh, _groupEnd, _deactivation;
    std::vector<Subscription> _subscriptions;
};

} // namespace vettle
