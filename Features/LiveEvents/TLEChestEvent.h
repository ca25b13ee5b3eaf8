#pragma once

#include "Features/LiveEvents/LiveEventsHandler.h"
#include "SharedCode/Chests/TLEChestEvent.h"

namespace vettle {

class TleChestEventController : public LiveEventControllerBase<TLEChestEventModel> {
public:
    using LiveEventControllerBase::LiveEventControllerBase;

    const CurrencyStaticData& GetKeyStaticData() const { return GetRewardStaticData(); }
    bool IsEnoughCurrencyToDrop(GachaChestDropType type) const { return Model().IsEnoughKeysToBuy(type); }
    bool IsWelcomePopupRequired() const;
    bool IsEndSoonPopupRequired() const; // repeatedly, while the player has keys left
    bool IsEndPopupRequired() const;     // converts the remaining keys
    bool IsNotificationNeeded() const;   // false while the shop has no tab for the event

private:
    LiveEventAssets Assets() const override { return {Content().bundleAssetKey, Content().keyAssetKey}; }
};

class TLEChestEventHandler final : public LiveEventsHandlerBase<TleChestEventController> {
public:
    explicit TLEChestEventHandler(const LiveEventsDependencies& dependencies)
        : LiveEventsHandlerBase(10, dependencies) {}

    TleChestEventController* GetEventByKeyId(const Text& keyId) const; // these return null if no event fits
    TleChestEventController* FindWelcomePopup() const;
    TleChestEventController* FindEndSoonPopup() const;
    TleChestEventController* FindEndPopup() const;
    bool IsNotificationNeeded() const;
};

} // namespace vettle
