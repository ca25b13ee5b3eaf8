// The client's part of a live event: its assets, its notifications, and questions about its state.
#pragma once

#include "Platform/Engine/Core/Event.h"
#include "Services/Assets/AssetLoaderService.h"
#include "Services/Session/BackendClient.h"
#include "Services/StaticData/EventData.h"
#include "Services/StaticData/LookData.h"
#include "SharedCode/LiveOps/LiveOpsEventModelBase.h"
#include "SharedCode/Player/PlayerModel.h"

namespace vettle {

class LocalizationService;
class NotificationComposable;
class ProgressionEventHub;
struct TaskModelBase;

struct LiveEventsDependencies {
    BackendClient& backend;
    ProgressionEventHub& hub;
    AssetLoaderService& assetLoader;
    LocalizationService& localization;
    NotificationComposable& notices;
};

// Keys of the asset catalogue.
struct LiveEventAssets {
    Text bundle; // the event's look
    Text reward; // the event's points, keys or tickets; null if it has none
};

// A controller is deleted with its event. Screens therefore keep the event's id and ask the handler for the controller
// at each use.
class LiveEventController : public std::enable_shared_from_this<LiveEventController> {
public:
    LiveEventController(ModelGuid id, const LiveEventsDependencies& dependencies) : id(id), game(dependencies) {}
    LiveEventController(const LiveEventController&) = delete;
    virtual ~LiveEventController() = default;

    const ModelGuid id;

    const EventBundleStaticData& Bundle() const { return _bundle.Asset(); }
    const CurrencyStaticData& GetRewardStaticData() const { return _reward.Asset(); }

    Event<LiveOpsEventPhase> onPhaseChanged; // never raised for `Concluded`, since the event is deactivated instead
    Event<> onDeactivated;

    // Only the handler calls these, in this order.
    Task<bool> PrepareAsync(); // returns false if the assets can't be loaded
    virtual void Initialize() {}
    virtual void OnPhaseChanged(LiveOpsEventPhase phase) { onPhaseChanged.Raise(phase); }
    virtual void Dispose() { onDeactivated.Raise(); }

protected:
    virtual LiveEventAssets Assets() const = 0;
    void ShowCompletedTask(const TaskModelBase& task, const LocalizedText& eventName) const;

    const LiveEventsDependencies game;

private:
    // Returns null if the asset can't be loaded. The names are for error messages.
    template <class Asset>
    Task<AssetReference<Asset>> LoadAsync(std::string key, const char* keyName, const char* assetName);

    AssetReference<EventBundleStaticData> _bundle;
    AssetReference<CurrencyStaticData> _reward;
};

template <std::derived_from<LiveOpsEventModelRoot> TModel> class LiveEventControllerBase : public LiveEventController {
public:
    using LiveEventController::LiveEventController;
    using EventModel = TModel;

    // The event in the player model. A reconnect replaces it, so don't keep the reference across a `co_await`.
    const TModel& Model() const {
        if (const TModel* const model = game.backend.Player().template FindEvent<TModel>(id)) return *model;
        throw std::runtime_error("the player no longer has the event " + ToText(id));
    }
    const auto& Content() const {
        if (const auto* const content = Model().EventContent()) return *content;
        throw std::runtime_error("the event " + ToText(id) + " has no content");
    }
};

} // namespace vettle
