#pragma once

#include "Features/LiveEvents/LiveEventsHandler.h"
#include "SharedCode/SeasonPass/SeasonPassEventModel.h"

namespace vettle {

class SeasonPassEventController : public LiveEventControllerBase<SeasonPassEventModel> {
public:
    using LiveEventControllerBase::LiveEventControllerBase;

    bool GetIsBTestGroup() const { return Content().chapters.Size() == 1; } // has a layout of its own
    bool IsWelcomeScreenRequired() const;
    std::string GetChapterNameLocalized(int chapter) const; // empty outside the list

    List<Poly<PlayerReward>> ClaimEndlessChests() const; // what was granted, none when it was refused

    void Initialize() override;

private:
    LiveEventAssets Assets() const override { return {Content().bundleAssetKey, Content().rewardAssetKey}; }

    Subscription _taskCompleted;
};

class SeasonPassEventHandler final : public LiveEventsHandlerBase<SeasonPassEventController> {
public:
    explicit SeasonPassEventHandler(const LiveEventsSurroundings& surroundings)
        : LiveEventsHandlerBase(1, surroundings) {}

    SeasonPassEventController* GetActiveEventForUser() const { // null: there is no season
        return FindEvent([](const auto&) { return true; });
    }
};

} // namespace vettle
