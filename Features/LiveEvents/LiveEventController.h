// What the client keeps for each live event of the player: its looks, what happens to it, and its questions.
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

struct LiveEventsSurroundings {
    BackendClient& backend;
    ProgressionEventHub& hub;
    AssetLoaderService& assetLoader;
    LocalizationService& localization;
    NotificationComposable& notices;
};

// Keys of the catalogue.
struct LiveEventAssets {
    Text bundle; // how it looks
    Text reward; // what one earns or spends there: points, keys, tickets. None: the event has nothing like that
};

// Who shows an event keeps its id and asks the handler for the controller at each use: it goes with the event.
class LiveEventController : public std::enable_shared_from_this<LiveEventController> {
public:
    LiveEventController(ModelGuid id, const LiveEventsSurroundings& surroundings) : id(id), game(surroundings) {}
    LiveEventController(const LiveEventController&) = delete;
    virtual ~LiveEventController() = default;

    const ModelGuid id;

    const EventBundleStaticData& Bundle() const { return _bundle.Asset(); }
    const CurrencyStaticData& GetRewardStaticData() const { return _reward.Asset(); }

    Event<LiveOpsEventPhase> onPhaseChanged; // never to `Concluded`: then the event goes
    Event<> onDeactivated;

    // By the handler alone, in this order.
    Task<bool> PrepareAsync(); // false when its looks can't be had
    virtual void Initialize() {}
    virtual void OnPhaseChanged(LiveOpsEventPhase phase) { onPhaseChanged.Raise(phase); }
    virtual void Dispose() { onDeactivated.Raise(); }

protected:
    virtual LiveEventAssets Assets() const = 0;
    void ShowCompletedTask(const TaskModelBase& task, const LocalizedText& eventName) const;

    const LiveEventsSurroundings game;

private:
    Task<bool> LoadBundleAsync(std::string key);
    Task<bool> LoadRewardAsync(std::string key);

    AssetReference<EventBundleStaticData> _bundle;
    AssetReference<CurrencyStaticData> _reward;
};

template <std::derived_from<LiveOpsEventModelRoot> TModel> class LiveEventControllerBase : public LiveEventController {
public:
    using LiveEventController::LiveEventController;
    using EventModel = TModel;

    // The player's part in it. A reconnect replaces it, so nobody keeps it beyond a wait.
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
