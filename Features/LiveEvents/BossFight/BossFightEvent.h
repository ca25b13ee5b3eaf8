#pragma once

#include "Features/LiveEvents/LiveEventsHandler.h"
#include "SharedCode/BossFight/BossFightEventModel.h"

namespace vettle {

class BossFightEventController : public LiveEventControllerBase<BossFightEventModel> {
public:
    using LiveEventControllerBase::LiveEventControllerBase;

    static bool IsUnlockedForPlayer(PlayerModel& player);
    bool IsWelcomePopupRequired() const;
    bool IsEndPopupRequired() const; // only for who has fought

    // The moment of the next free ticket. Also asked for by the card, whenever it reads the event.
    void ScheduleNotificationRefresh();
    Event<> onNotificationRefreshRequested;

    void Initialize() override { ScheduleNotificationRefresh(); }
    void OnPhaseChanged(LiveOpsEventPhase phase) override;
    void Dispose() override;

private:
    LiveEventAssets Assets() const override { return {Content().bundleAssetKey, Content().rewardAssetKey}; }

    Running _refresh;
};

class BossFightEventHandler final : public LiveEventsHandlerBase<BossFightEventController> {
public:
    explicit BossFightEventHandler(const LiveEventsSurroundings& surroundings)
        : LiveEventsHandlerBase(5, surroundings) {}

    // The questions: null if no event says yes.
    BossFightEventController* GetEventByMatchingKey(const BossFightEventMatchingKeyId& key) const;
    BossFightEventController* FindWelcomePopup() const;
    BossFightEventController* FindEndPopup() const;
};

} // namespace vettle
