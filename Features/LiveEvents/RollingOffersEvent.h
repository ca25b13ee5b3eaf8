#pragma once

#include "Features/LiveEvents/LiveEventsHandler.h"
#include "SharedCode/RollingOffers/RollingOffersEventModel.h"

namespace vettle {

// For other questions, such as visits and free offers, ask `Model()`.
class RollingOffersEventController : public LiveEventControllerBase<RollingOffersEventModel> {
public:
    using LiveEventControllerBase::LiveEventControllerBase;

    bool IsPromoAvailable() const { return Model().IsInActivePhase() && !Model().IsSequenceCompleted(); }

private:
    LiveEventAssets Assets() const override { return {Content().staticDataAssetKey, {}}; }
};

// Promotions listen to `onEventsChanged`.
class RollingOffersEventHandler final : public LiveEventsHandlerBase<RollingOffersEventController> {
public:
    explicit RollingOffersEventHandler(const LiveEventsDependencies& dependencies)
        : LiveEventsHandlerBase(5, dependencies) {}
};

} // namespace vettle
