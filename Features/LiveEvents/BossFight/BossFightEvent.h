#pragma once

#include "Features/LiveEvents/LiveEventsHandler.h"
#include "SharedCode/BossFight/BossFightEventModel.h"

namespace vettle {

class BossFightEventController : public LiveEventControllerBase<BossFightEventModel> {
public:
    using LiveEventControllerBase::LiveEventControllerBase;

    static bool IsUnlockedForPlayer(const PlayerModel& player);
    bool IsWelcomePopupRequired() const;
    bool IsEndPopupRequired() const;                         // only if the player has fought
    std::optional<EpochTime> GetFreeTicketReadyTime() const; // no value if the ticket would come after the event's end

    Event<> onNotificationRefreshRequested; // a free ticket has become ready

    void Initialize() override;
    void Dispose() override;

private:
    LiveEventAssets Assets() const override { return {Content().bundleAssetKey, Content().rewardAssetKey}; }
    bool HasFreeTicket() const; // ready to claim
    Task<> AnnounceFreeTicketsAsync();

    Running _announcingTickets;
};

class BossFightEventHandler final : public LiveEventsHandlerBase<BossFightEventController> {
public:
    explicit BossFightEventHandler(const LiveEventsDependencies& dependencies);

    // These return null if no event fits.
    BossFightEventController* GetEventByMatchingKey(const BossFightEventMatchingKeyId& key) const;
    BossFightEventController* FindWelcomePopup() const;
    BossFightEventController* FindEndPopup() const;

    Event<> onNotificationRefreshRequested; // of any event
};

} // namespace vettle
