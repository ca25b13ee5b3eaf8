// A player's season: points complete stages, stages open chapters, and each stage has a free and a premium reward.
#pragma once

#include "SharedCode/LiveOps/EndlessChest.h"
#include "SharedCode/LiveOps/LiveOpsEventModelBase.h"
#include "SharedCode/SeasonPass/SeasonPassContent.h"
#include "SharedCode/SeasonPass/SeasonPassMessages.h"
#include "SharedCode/Tasks/TaskModel.h"

namespace vettle {

VETTLE_ENUM(SeasonPassSourceDetail, None = 0, Free, Paid, EndlessChest);
VETTLE_ENUM(SeasonPassSourceKind, Stage = 0, SeasonEnd, Missions);
RewardSource SeasonPassRewardSource(SeasonPassSourceKind kind, SeasonPassSourceDetail detail, std::optional<int> value);

enum class Track { Free, Premium };
struct StageId {
    int chapter = 0, stage = 0; // counted from 0
    bool operator==(const StageId&) const = default;
};

struct NotificationsSubModel {
    List<int> newChapterUnlocked = Empty; // unlocked chapters that the player has not visited yet
    bool newMissionsAvailable = false;

    static void Describe(Record<NotificationsSubModel>& record);
};

struct StageRewardsSubmodel {
    bool premiumClaimed = false;
    bool freeClaimed = false;

    static void Describe(Record<StageRewardsSubmodel>& record);
};

struct ChapterRewardsSubmodel {
    OrderedMap<int, Owned<StageRewardsSubmodel>> stages = Empty;

    static void Describe(Record<ChapterRewardsSubmodel>& record);
};

struct ClaimedRewardSubModel {
    OrderedMap<int, Owned<ChapterRewardsSubmodel>> chapters = Empty;

    bool IsClaimed(StageId id, Track track) const;
    void SetClaimed(StageId id, Track track);

    static void Describe(Record<ClaimedRewardSubModel>& record);
};

struct SeasonPassTaskModel : TaskModelBase {
    int rewardPointsAmount = 0;

    SeasonPassTaskModel() = default;
    explicit SeasonPassTaskModel(const SeasonPassTaskSettings& settings);
    static void Describe(Record<SeasonPassTaskModel>& record);
};

struct SeasonPassTaskContainer : TasksContainerBase<SeasonPassTaskModel> {
    static void Describe(Record<SeasonPassTaskContainer>& record);
};

struct SeasonPassEventModel final : LiveOpsEventModelBase<SeasonPassEventContent>, IEndlessChestHost {
    bool welcomeScreenShown = false; // the player has entered the season
    bool seasonOverScreenShown = false;
    int pointsAmount = 0;      // towards the current stage
    int currentStageIndex = 0; // also the number of completed stages in this chapter
    int currentChapterIndex = 0;
    bool finalRewardsClaimed = false;
    int currentMissionPoolIndex = 0;
    EpochTime lastMissionsResetIntervalTime;
    Owned<ClaimedRewardSubModel> claimedRewards = New;
    List<int> premiumChapters = Empty;
    Owned<NotificationsSubModel> notifications = New;
    Owned<SeasonPassTaskContainer> taskContainer = New;

    bool IsActive() const { return welcomeScreenShown && IsInActivePhase(); }
    void ActivateEvent(PlayerModel& player);
    bool IsSeasonOverScreenRequired() const; // false if the player never entered the season
    void OnSeasonOverScreenShown(PlayerModel& player);
    bool IsWaitingForPlayer() const override;

    // Completes as many stages and chapters as the points allow. The caller publishes the message.
    [[nodiscard]] SeasonPassUpdatedMessage AddPoints(PlayerModel& player, int amount);
    bool IsSeasonCompleted() const;
    bool IsReached(StageId id) const; // true if the stage is completed
    int GetChapterUnlockedStage(int chapter) const;

    bool IsChapterPremiumUnlocked(int chapter) const { return premiumChapters.Contains(chapter); }
    void UnlockPremiumForChapter(int chapter);
    // Returns true if these points would complete some, but not all, of the chapter's remaining stages. Sets
    // `stagesToComplete` in any case.
    bool CanSellPremiumPlus(int chapter, int extraPoints, int& stagesToComplete) const;
    // Returns true if the premium track would unlock rewards now, or if there is time to earn some. Otherwise the shop
    // does not sell it, and one that was paid for is delivered later.
    bool IsPremiumUseful(int chapter, int extraPoints, EpochTime now) const;

    const List<Poly<PlayerReward>>& RewardsOf(StageId id, Track track) const; // empty if there is no such stage
    bool IsClaimed(StageId id, Track track) const { return claimedRewards && claimedRewards->IsClaimed(id, track); }
    bool CanClaim(StageId id, Track track) const;
    void Claim(PlayerModel& player, StageId id, Track track, GrantRecorder& grants); // call `CanClaim` first
    void ClaimAvailableChapterRewards(PlayerModel& player, int chapter, GrantRecorder& grants);
    List<Poly<PlayerReward>> GetUnclaimedRewards() const;
    void GrantSeasonEnd(PlayerModel& player, GrantRecorder& grants); // grants everything that is not claimed yet

    EpochTime GetSeasonStartTime() const;
    bool IsMissionResetNeeded(EpochTime now) const;
    void ResetMissions(PlayerModel& player);
    ModelDuration GetTimeBeforeMissionReset(EpochTime now) const;

    EndlessChestConfigId EndlessChestId() const override;
    bool IsEndlessChestUnlocked(const PlayerModel&) const override { return IsSeasonCompleted(); }
    int GetEndlessChestUnlockStageNumber(const PlayerModel&) const override;
    RewardSource GetEndlessChestAnalyticsSource() const override;

    void PreserveProgressIn(SeasonPassEventContent& planned, const PlayerModelBase&) const override;
    void OnParamsUpdated(PlayerModelBase& player, const LiveOpsEventInfo& old, const LiveOpsEventInfo& now) override;
    void HandleTaskUpdateData(const TaskFact& fact, PlayerModel& player) override;

    static void Describe(Record<SeasonPassEventModel>& record);

private:
    const SeasonPassEventContent& Season() const; // empty if the event has no content
    std::int64_t GetResetCyclesCount(EpochTime now) const;
    std::optional<int> DrawMissionPool(EpochTime now) const;
    void RefreshTasksContainer();
    void ClampProgressToContent();
    void OnTaskCompleted(const Ref<const SeasonPassTaskModel>& mission, PlayerModel& player);
};

} // namespace vettle
