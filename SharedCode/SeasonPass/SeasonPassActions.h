#pragma once

#include "SharedCode/LiveOps/EventAction.h"
#include "SharedCode/SeasonPass/SeasonPassEventModel.h"

namespace vettle {

// The player enters the season for the first time, which starts its missions.
struct ActivateSeasonPassAction final : EventMarkAction<SeasonPassEventModel> {
    using EventMarkAction::EventMarkAction;
    void MarkEvent(SeasonPassEventModel& season, PlayerModel& player) const override { season.ActivateEvent(player); }
    static void Describe(Record<ActivateSeasonPassAction>& record);
};

// After the end of a season, grants all unclaimed rewards and closes the event.
struct ClaimSeasonPassSeasonFinishAction final : EventAction<SeasonPassEventModel> {
    using EventAction::EventAction;
    ActionOutcome ExecuteOn(SeasonPassEventModel& season, PlayerModel& player, bool commit) const override;
    static void Describe(Record<ClaimSeasonPassSeasonFinishAction>& record);
};

struct BuySeasonPassPointsAction final : EventAction<SeasonPassEventModel> {
    int pointsToBuy = 0;

    BuySeasonPassPointsAction() = default;
    BuySeasonPassPointsAction(ModelGuid eventId, int points) : EventAction(eventId), pointsToBuy(points) {}
    ActionOutcome ExecuteOn(SeasonPassEventModel& season, PlayerModel& player, bool commit) const override;
    static void Describe(Record<BuySeasonPassPointsAction>& record);
};

struct ClaimSeasonPassStageRewardsAction final : EventAction<SeasonPassEventModel> {
    int stageIndex = 0;
    int chapterIndex = 0;
    bool premium = false;

    ClaimSeasonPassStageRewardsAction() = default;
    ClaimSeasonPassStageRewardsAction(ModelGuid eventId, StageId id, Track track)
        : EventAction(eventId), stageIndex(id.stage), chapterIndex(id.chapter), premium(track == Track::Premium) {}
    ActionOutcome ExecuteOn(SeasonPassEventModel& season, PlayerModel& player, bool commit) const override;
    static void Describe(Record<ClaimSeasonPassStageRewardsAction>& record);
};

// Removes the red dot of a chapter's tab or of the missions.
struct OnSeasonPassSectionVisitedAction final : PlayerAction {
    int chapterIndex = 0;
    bool isMissions = false;

    static OnSeasonPassSectionVisitedAction CreateForChapter(int chapter);
    static OnSeasonPassSectionVisitedAction CreateForMissions();
    ActionOutcome Execute(PlayerModel& player, bool commit) const override;
    static void Describe(Record<OnSeasonPassSectionVisitedAction>& record);
};

struct ClaimSeasonPassUnlockTutorialRewardAction final : PlayerAction {
    ActionOutcome Execute(PlayerModel& player, bool commit) const override;
    static void Describe(Record<ClaimSeasonPassUnlockTutorialRewardAction>& record);
};

struct AddSeasonPassPointsCheatAction final : CheatAction {
    int pointsToAdd = 0;

    AddSeasonPassPointsCheatAction() = default;
    explicit AddSeasonPassPointsCheatAction(int points) : pointsToAdd(points) {}
    ActionOutcome Execute(PlayerModel& player, bool commit) const override;
    static void Describe(Record<AddSeasonPassPointsCheatAction>& record);
};

struct SeasonPassResetMissionsCheatAction final : CheatAction {
    ActionOutcome Execute(PlayerModel& player, bool commit) const override;
    static void Describe(Record<SeasonPassResetMissionsCheatAction>& record);
};

} // namespace vettle
