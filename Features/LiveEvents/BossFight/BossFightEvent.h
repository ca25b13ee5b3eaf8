#pragma once

#include "Features/LiveEvents/LiveEventsHandler.h"
#include "SharedCode/BossFight/BossFightEventModel.h"

namespace vettle {

class BossFightEventController : public LiveEventControllerBase<BossFightEventModel> {
public:
    using LiveEventControllerBase::LiveEventControllerBase;

    static bool IsUnlockedForPlayer(PlayerModel& player);
    bool IsWelcomePopupRequired() const;
    bool IsEndPopupRequired() const;                         // only for who has fought
    std::optional<EpochTime> GetFreeTicketReadyTime() const; // none when that is after the event's end

    Event<> onNotificationRefreshRequested; // a free ticket can be claimed from now on

    void Initialize() override;
    void Dispose() override;

private:
    LiveEventAssets Assets() const override { return {Content().bundleAssetKey, Content().rewardAssetKey}; }
    bool HasFreeTicket() const; // to be claimed
    Task<> TellOfFreeTicketsAsync();

    Running _ticketsTold;
};

class BossFightEventHandler final : public LiveEventsHandlerBase<BossFightEventController> {
public:
    explicit BossFightEventHandler(const LiveEventsSurroundings& surroundings);

    // The questions: null if no event says yes.
    BossFightEventController* GetEventByMatchingKey(const BossFightEventMatchingKeyId& key) const;
    BossFightEventController* FindWelcomePopup() const;
    BossFightEventController* FindEndPopup() const;

    Event<> onNotificationRefreshRequested; // of any of them
};

} // namespace vettle
