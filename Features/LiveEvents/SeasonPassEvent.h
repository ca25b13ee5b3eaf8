#pragma once

#include "Features/LiveEvents/LiveEventsHandler.h"
#include "SharedCode/SeasonPass/SeasonPassEventModel.h"

namespace vettle {

class SeasonPassEventController : public LiveEventControllerBase<SeasonPassEventModel> {
public:
    using LiveEventControllerBase::LiveEventControllerBase;

    bool GetIsBTestGroup() const { return Content().chapters.Size() == 1; } // this group has its own layout
    bool IsWelcomeScreenRequired() const;
    std::string GetChapterNameLocalized(int chapter) const; // empty if there is no such chapter

    List<Poly<PlayerReward>> ClaimEndlessChests() const; // returns the granted rewards; empty if the action was refused

    void Initialize() override;

private:
    LiveEventAssets Assets() const override { return {Content().bundleAssetKey, Content().rewardAssetKey}; }

    Subscription _taskCompleted;
};

class SeasonPassEventHandler final : public LiveEventsHandlerBase<SeasonPassEventController> {
public:
    explicit SeasonPassEventHandler(const LiveEventsDependencies& dependencies)
        : LiveEventsHandlerBase(1, dependencies) {}

    SeasonPassEventController* GetActiveEventForUser() const { // null if no season is active
        return FindEvent([](const auto&) { return true; });
    }
};

} // namespace vettle
