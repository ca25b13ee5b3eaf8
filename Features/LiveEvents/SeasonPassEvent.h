#pragma once

#include "Features/LiveEvents/LiveEventsHandler.h"
#include "SharedCode/SeasonPass/SeasonPassEventModel.h"

namespace vettle {

VETTLE_ENUM(StageType, Incompleted = 0, Completed, Next);

class SeasonPassEventController : public LiveEventControllerBase<SeasonPassEventModel> {
public:
    using LiveEventControllerBase::LiveEventControllerBase;

    bool GetIsBTestGroup() const { return Content().chapters.Size() == 1; } // has a layout of its own
    bool IsWelcomeScreenRequired() const;
    bool IsSeasonOverScreenRequired() const; // not for who never entered the season
    bool IsSeasonCompleted() const { return Model().IsSeasonCompleted(); }
    bool IsStageCompleted(int chapter, int stage) const { return Model().IsReached({chapter, stage}); }
    std::string GetChapterNameLocalized(int chapter) const; // empty outside the list

    void ClaimStageRewards(int stage, int chapter, bool isPremium) const;
    List<Poly<PlayerReward>> ClaimEndlessChests() const; // what was granted, none when it was refused
    List<Poly<PlayerReward>> ClaimSeasonFinish() const;

    Event<> onActivePhaseEnded; // before `onPhaseChanged`

    void Initialize() override;
    void OnPhaseChanged(LiveOpsEventPhase phase) override;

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
