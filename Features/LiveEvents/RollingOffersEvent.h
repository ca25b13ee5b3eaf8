#pragma once

#include "Features/LiveEvents/LiveEventsHandler.h"
#include "SharedCode/RollingOffers/RollingOffersEventModel.h"

namespace vettle {

// What the model knows (visited, completed, a free offer) is asked there.
class RollingOffersEventController : public LiveEventControllerBase<RollingOffersEventModel> {
public:
    using LiveEventControllerBase::LiveEventControllerBase;

    bool IsPromoAvailable() const { return Model().IsInActivePhase() && !Model().IsSequenceCompleted(); }

private:
    LiveEventAssets Assets() const override { return {Content().staticDataAssetKey, {}}; }
};

// `onEventsChanged` tells the promotions to look again.
class RollingOffersEventHandler final : public LiveEventsHandlerBase<RollingOffersEventController> {
public:
    explicit RollingOffersEventHandler(const LiveEventsSurroundings& surroundings)
        : LiveEventsHandlerBase(5, surroundings) {}
};

} // namespace vettle
