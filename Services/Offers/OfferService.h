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

// Provides the current offers. Groups of offers begin and end when this service refreshes them, which it does after
// every event that may affect them.
class OfferService : public Service, public IResourceUser {
public:
    OfferService(GameStateMachine& states, ICustomAppStateManager& appState, AssetLoaderService& assetLoader,
                 ProgressionEventHub& hub, BackendClient& backend)
        : _states(states), _appState(appState), _assetLoader(assetLoader), _hub(hub), _backend(backend) {}

    // In the order of the placements.
    std::vector<OfferInGroup> GetOffersByPlacementIds(std::span<const OfferPlacementId> placements) const;
    // Returns offers that grant at least the missing amount, those with the smallest amount first.
    std::vector<OfferInGroup> GetResourceRelativeOffers(const MetaResourceBase& resource, int amount, int count) const;
    const OfferLook* FindLook(const ShopOfferInfo& offer) const; // null: the offer can't be shown

    void Retain(IAssetResourceContainer& resourceContainer) override;
    void Release() override;

    Event<> onOffersRefreshStarted;
    Event<bool> onOffersRefreshed; // whether anything has changed

private:
    void Refresh();
    Task<> RefreshAsync();
    bool RefreshGroups();
    void ScheduleRefreshAtNextEnd();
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

    OfferResourceProvider* _resources = nullptr; // null until `Retain`
    std::vector<const ShopOfferGroupInfo*> _activeGroups;
    bool _hasChanged = false; // since the last completed refresh: a newer refresh may have cancelled others
    Latest _refresh, _groupEnd, _deactivation;
    std::vector<Subscription> _subscriptions;
};

} // namespace vettle
