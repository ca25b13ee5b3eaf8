#pragma once

#include "Features/LiveEvents/LiveEventsHandler.h"
#include "Services/Offers/OfferInGroup.h"
#include "SharedCode/DayByDay/DayByDayEventModel.h"

namespace vettle {

struct LiveOpsUserRelativePhaseChangedMessage;

class DayByDayEventController : public LiveEventControllerBase<DayByDayEventModel> {
public:
    using LiveEventControllerBase::LiveEventControllerBase;

    bool IsWelcomePopupRequired() const;
    bool IsEndPopupRequired() const;
    bool IsOverForUser() const;             // uses the player's own schedule if there is one
    void TrySetEventStartedForUser() const; // does nothing if the player has already started

    void Initialize() override;

private:
    LiveEventAssets Assets() const override { return {Content().bundleAssetKey, Content().rewardAssetKey}; }

    Subscription _taskCompleted;
};

class DayByDayEventHandler final : public LiveEventsHandlerBase<DayByDayEventController> {
public:
    explicit DayByDayEventHandler(const LiveEventsDependencies& dependencies)
        : LiveEventsHandlerBase(5, dependencies) {}

    DayByDayEventController* GetEventByRewardId(const Text& rewardId) const; // these return null if no event fits
    DayByDayEventController* FindWelcomePopup() const;
    DayByDayEventController* FindEndPopup() const;
    std::optional<EpochTime> GetNextDayByDayChapterUnlockTime() const;

    void Initialize() override;

private:
    bool CanActivate(const LiveOpsEventModelRoot& model) const override;
    void OnUserRelativePhaseChanged(const LiveOpsUserRelativePhaseChangedMessage& message);
};

// The offers of a chapter, and whether one of them is free.
std::vector<OfferInGroup> GetOffers(const DayByDayEventController& event, int chapter);
bool IsFreeOfferAvailable(const DayByDayEventController& event, int chapter);

} // namespace vettle
