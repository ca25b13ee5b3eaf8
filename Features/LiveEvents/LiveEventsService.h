#pragma once

#include "Features/LiveEvents/BossFight/BossFightEvent.h"
#include "Features/LiveEvents/DayByDay/DayByDayEvent.h"
#include "Features/LiveEvents/RollingOffersEvent.h"
#include "Features/LiveEvents/SeasonPassEvent.h"
#include "Features/LiveEvents/TLEChestEvent.h"
#include "Services/Session/ServicesBootstrapper.h"

namespace vettle {

class ICustomAppStateManager;
enum class ApplicationState : std::int32_t;

// Activates, updates and deactivates all live events once the main tutorial is completed.
class LiveEventsService : public ILiveEventsService, public IResourceUser {
public:
    LiveEventsService(const LiveEventsDependencies& dependencies, ICustomAppStateManager& appState);

    std::optional<EpochTime> GetNextDayByDayChapterUnlockTime() const override {
        return _dayByDay.GetNextDayByDayChapterUnlockTime();
    }
    void Retain(IAssetResourceContainer& resourceContainer) override; // only the first call initializes the handlers
    void Release() override {}

private:
    std::vector<ILiveEventsHandler*> Handlers() const override { return _handlers; }
    void OnAppStateChanged(ApplicationState state);
    // the event to which the key, point or ticket belongs; may be null
    const LiveEventController* FindEventOf(const PlayerReward& reward) const;

    SeasonPassEventHandler _season;
    TLEChestEventHandler _chests;
    DayByDayEventHandler _dayByDay;
    BossFightEventHandler _bosses;
    RollingOffersEventHandler _rollingOffers;
    const std::vector<ILiveEventsHandler*> _handlers{&_season, &_chests, &_dayByDay, &_bosses, &_rollingOffers};
    std::vector<Subscription> _changes;
    ICustomAppStateManager& _appState;
    bool _isInitialized = false;
};

} // namespace vettle
