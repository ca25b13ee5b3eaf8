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

// Every live event of the game is prepared, kept up to date and dropped here, from the tutorial's end on.
class LiveEventsService : public ILiveEventsService, public IResourceUser {
public:
    LiveEventsService(const LiveEventsSurroundings& surroundings, ICustomAppStateManager& appState);

    std::optional<EpochTime> GetNextDayByDayChapterUnlockTime() const override {
        return _dayByDay.GetNextDayByDayChapterUnlockTime();
    }
    void Retain(IAssetResourceContainer& resourceContainer) override; // the first time only
    void Release() override {}

private:
    std::vector<ILiveEventsHandler*> Handlers() const override { return _handlers; }
    void OnAppStateChanged(ApplicationState state);
    const LiveEventController* FindEventOf(const PlayerReward& reward) const; // whose key, point or ticket it is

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
