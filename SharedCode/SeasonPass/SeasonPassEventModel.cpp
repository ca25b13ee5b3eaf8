#include "SharedCode/SeasonPass/SeasonPassEventModel.h"

#include "Platform/Values/PcgRandom.h"
#include "SharedCode/Analytics/AnalyticsMessages.h"
#include "SharedCode/Analytics/EconomyTransaction.h"
#include "SharedCode/LiveOps/KeptProgress.h"
#include "SharedCode/LiveOps/TaskAnalytics.h"
#include "SharedCode/Tasks/TaskFacts.h"

namespace vettle {

RewardSource SeasonPassRewardSource(SeasonPassSourceKind kind, SeasonPassSourceDetail detail,
                                    std::optional<int> value) {
    static constexpr std::array kSources{"season_pass", "season_pass_end", "season_pass_missions"};
    static constexpr std::array kDetails{"", "free", "paid", "endless_chest"};
    RewardSource source{.source = kSources.at(static_cast<std::size_t>(kind)), .extraValue = value};
    if (detail != SeasonPassSourceDetail::None) source.extraInfo = kDetails.at(static_cast<std::size_t>(detail));
    return source;
}

static RewardSource SourceOf(SeasonPassSourceKind kind, Track track, int stage) {
    return SeasonPassRewardSource(
        kind, track == Track::Premium ? SeasonPassSourceDetail::Paid : SeasonPassSourceDetail::Free, stage);
}

const SeasonPassEventContent& SeasonPassEventModel::Season() const {
    static const SeasonPassEventContent none;
    return EventContent() ? *EventContent() : none;
}

// Stages

SeasonPassUpdatedMessage SeasonPassEventModel::AddPoints(PlayerModel& player, int amount) {
    const SeasonPassEventContent& season = Season();
    SeasonPassUpdatedMessage unlocked;
    const std::int64_t sum = std::int64_t{pointsAmount} + amount;
    pointsAmount = static_cast<int>(
        std::clamp<std::int64_t>(sum, std::numeric_limits<int>::min(), std::numeric_limits<int>::max()));
    while (currentChapterIndex < season.chapters.Size()) {
        if (currentStageIndex < season.StagesCount(currentChapterIndex)) {
            const SeasonPassStage* stage = season.FindStage(currentChapterIndex, currentStageIndex);
            const int cost = stage ? stage->pointsToComplete : 0;
            if (pointsAmount < cost) break;
            pointsAmount -= cost;
            ++currentStageIndex;
            unlocked.isNewStageUnlocked = true;
        } else {
            if (currentChapterIndex >= season.chapters.Size() - 1) break;
            currentStageIndex = 0;
            notifications->newChapterUnlocked.Add(++currentChapterIndex);
            unlocked.isNewChapterUnlocked = true;
        }
    }
    if (IsSeasonCompleted() && EndlessChestLogic::FindConfig(player, *this))
        EndlessChestLogic::AddProgress(player, *this, std::exchange(pointsAmount, 0));
    return unlocked;
}

bool SeasonPassEventModel::IsSeasonCompleted() const {
    const int chapters = Season().chapters.Size();
    return currentChapterIndex >= chapters ||
           (currentChapterIndex == chapters - 1 && currentStageIndex >= Season().StagesCount(currentChapterIndex));
}

int SeasonPassEventModel::GetChapterUnlockedStage(int chapter) const {
    return chapter < currentChapterIndex    ? Season().StagesCount(chapter)
           : chapter == currentChapterIndex ? currentStageIndex
                                            : 0;
}

bool SeasonPassEventModel::IsReached(StageId id) const {
    return id.stage >= 0 && id.stage < GetChapterUnlockedStage(id.chapter) && Season().FindStage(id.chapter, id.stage);
}

void SeasonPassEventModel::UnlockPremiumForChapter(int chapter) {
    if (!IsChapterPremiumUnlocked(chapter)) premiumChapters.Add(chapter);
}

bool SeasonPassEventModel::CanSellPremiumPlus(int chapter, int extraPoints, int& stagesToComplete) const {
    stagesToComplete = 0;
    if (chapter != currentChapterIndex || IsSeasonCompleted()) return false;
    std::int64_t points = std::int64_t{extraPoints} + pointsAmount;
    for (int i = currentStageIndex; i < Season().StagesCount(chapter); ++i) {
        const SeasonPassStage* stage = Season().FindStage(chapter, i);
        const int cost = stage ? stage->pointsToComplete : 0;
        if (points < cost) return stagesToComplete > 0;
        points -= cost;
        ++stagesToComplete;
    }
    return false; // the points would complete the whole chapter
}

static constexpr ModelDuration kTimeForDailyMissions{std::chrono::hours(24)}; // enough for the missions of one day

bool SeasonPassEventModel::IsPremiumUseful(int chapter, int extraPoints, EpochTime now) const {
    const bool isOpen = chapter <= currentChapterIndex && chapter < Season().chapters.Size();
    if (!isOpen || IsChapterPremiumUnlocked(chapter)) return false;
    int stagesToComplete = 0;
    (void)CanSellPremiumPlus(chapter, extraPoints, stagesToComplete);
    return GetChapterUnlockedStage(chapter) + stagesToComplete > 0 || !schedule ||
           now + kTimeForDailyMissions <= schedule->EnabledEndTime();
}

// Claims

bool ClaimedRewardSubModel::IsClaimed(StageId id, Track track) const {
    const auto* chapter = chapters.Find(id.chapter);
    const auto* stage = chapter && *chapter ? (*chapter)->stages.Find(id.stage) : nullptr;
    return stage && *stage && (track == Track::Premium ? (*stage)->premiumClaimed : (*stage)->freeClaimed);
}

void ClaimedRewardSubModel::SetClaimed(StageId id, Track track) {
    Owned<ChapterRewardsSubmodel>& chapter = chapters[id.chapter];
    if (!chapter) chapter = New;
    Owned<StageRewardsSubmodel>& stage = chapter->stages[id.stage];
    if (!stage) stage = New;
    (track == Track::Premium ? stage->premiumClaimed : stage->freeClaimed) = true;
}

const List<Poly<PlayerReward>>& SeasonPassEventModel::RewardsOf(StageId id, Track track) const {
    static const List<Poly<PlayerReward>> none;
    const SeasonPassStage* stage = Season().FindStage(id.chapter, id.stage);
    return !stage ? none : track == Track::Premium ? stage->premiumRewards : stage->freeRewards;
}

bool SeasonPassEventModel::CanClaim(StageId id, Track track) const {
    if (track == Track::Premium && !IsChapterPremiumUnlocked(id.chapter)) return false;
    return !seasonOverScreenShown && IsReached(id) && !RewardsOf(id, track).IsEmpty() && !IsClaimed(id, track);
}

// The claim is recorded before the rewards are granted, because a reward may itself claim the open rewards of its
// chapter.
void SeasonPassEventModel::Claim(PlayerModel& player, StageId id, Track track, GrantRecorder& grants) {
    if (!claimedRewards) claimedRewards = New;
    claimedRewards->SetClaimed(id, track);
    const bool isNewLevel = !IsClaimed(id, track == Track::Premium ? Track::Free : Track::Premium);
    const List<Poly<PlayerReward>> rewards = RewardsOf(id, track);
    const RewardSource source = SourceOf(SeasonPassSourceKind::Stage, track, id.stage);
    ConsumeAll(rewards, player, source, grants);
    if (isNewLevel) player.PublishTaskUpdateData(LevelCompletedInFeature{FeaturesWithLevels::SeasonPass, 1});
}

// Checks each reward only when its turn comes, because `use` may unlock or claim others.
template <class Use> static void ForEachClaimable(const SeasonPassEventModel& season, int chapter, const Use& use) {
    for (int stage = 0; stage < season.GetChapterUnlockedStage(chapter); ++stage)
        for (const Track track : {Track::Free, Track::Premium})
            if (season.CanClaim({chapter, stage}, track)) use(StageId{chapter, stage}, track);
}

void SeasonPassEventModel::ClaimAvailableChapterRewards(PlayerModel& player, int chapter, GrantRecorder& grants) {
    ForEachClaimable(*this, chapter, [&](StageId id, Track track) { Claim(player, id, track, grants); });
}

List<Poly<PlayerReward>> SeasonPassEventModel::GetUnclaimedRewards() const {
    List<Poly<PlayerReward>> rewards = Empty;
    for (int chapter = 0; chapter < Season().chapters.Size(); ++chapter)
        ForEachClaimable(*this, chapter, [&](StageId id, Track track) { rewards.AddRange(RewardsOf(id, track)); });
    return rewards;
}

void SeasonPassEventModel::GrantSeasonEnd(PlayerModel& player, GrantRecorder& grants) {
    std::vector<std::pair<StageId, Track>> open; // collected first, because a reward may unlock more of them
    for (int chapter = 0; chapter < Season().chapters.Size(); ++chapter)
        ForEachClaimable(*this, chapter, [&](StageId id, Track track) { open.emplace_back(id, track); });
    for (const auto& [id, track] : open) {
        if (IsClaimed(id, track)) continue;
        const RewardSource source = SourceOf(SeasonPassSourceKind::SeasonEnd, track, id.stage);
        ConsumeAll(RewardsOf(id, track), player, source, grants);
    }
    if (endlessChestEarnedCount > 0) EndlessChestLogic::Claim(player, *this, grants);
}

// Missions

static constexpr EpochTime kDefaultSeasonStart{1'735'689'600'000}; // 2025-01-01, for seasons without a schedule

EpochTime SeasonPassEventModel::GetSeasonStartTime() const { return GetEventStartTime().value_or(kDefaultSeasonStart); }

static ModelDuration ResetInterval(const SeasonPassEventContent& season) {
    return ModelDuration(std::int64_t{1000} * season.missionResetIntervalSeconds);
}

std::int64_t SeasonPassEventModel::GetResetCyclesCount(EpochTime now) const {
    const std::int64_t interval = ResetInterval(Season()).milliseconds;
    return interval == 0 ? 0 : (now - GetSeasonStartTime()).milliseconds / interval;
}

bool SeasonPassEventModel::IsMissionResetNeeded(EpochTime now) const {
    return IsActive() && now - lastMissionsResetIntervalTime >= ResetInterval(Season());
}

ModelDuration SeasonPassEventModel::GetTimeBeforeMissionReset(EpochTime now) const {
    return std::max(ResetInterval(Season()) - (now - lastMissionsResetIntervalTime), ModelDuration());
}

static std::int32_t FoldedHash(ModelGuid id) {
    const auto fold = [](std::uint64_t bits) {
        return static_cast<std::int32_t>(static_cast<std::uint32_t>(bits ^ bits >> 32));
    };
    return fold(id.low ^ static_cast<std::uint64_t>(std::int64_t{fold(id.high)}));
}

// The result depends only on the event, the time and the current pool. So players with the same missions also get the
// same next ones.
std::optional<int> SeasonPassEventModel::DrawMissionPool(EpochTime now) const {
    const int pools = Season().missionPools.Size();
    if (pools == 0) return std::nullopt;
    if (pools == 1) return 0;
    PcgRandom random(static_cast<std::uint64_t>(GetResetCyclesCount(now) + FoldedHash(id)));
    int pool = currentMissionPoolIndex;
    while (pool == currentMissionPoolIndex) pool = random.NextInt(pools);
    return pool;
}

void SeasonPassEventModel::ResetMissions(PlayerModel& player) {
    lastMissionsResetIntervalTime = GetSeasonStartTime() + ResetInterval(Season()) * GetResetCyclesCount(player.Now());
    const std::optional<int> pool = DrawMissionPool(player.Now());
    if (!pool) return;
    currentMissionPoolIndex = *pool;
    const auto report = [&](EventsInteractionStatus status, bool isCompletedToo) {
        for (const Owned<SeasonPassTaskModel>& mission : taskContainer->tasks)
            if (mission && (isCompletedToo || !mission->IsCompleted()))
                ReportTask(player, EventsInteractionName::SeasonPass, id, *mission, status);
    };
    if (!taskContainer) taskContainer = New;
    report(EventsInteractionStatus::Deactivated, false);
    RefreshTasksContainer();
    report(EventsInteractionStatus::Start, true);
    notifications->newMissionsAvailable = true;
}

SeasonPassTaskModel::SeasonPassTaskModel(const SeasonPassTaskSettings& settings)
    : TaskModelBase(settings.taskConfig, settings.taskTarget), rewardPointsAmount(settings.rewardPointsAmount) {}

void SeasonPassEventModel::RefreshTasksContainer() {
    taskContainer->tasks = Empty;
    const List<Owned<MissionPool>>& pools = Season().missionPools;
    if (currentMissionPoolIndex >= pools.Size() || !pools[currentMissionPoolIndex]) return;
    for (const Owned<SeasonPassTaskSettings>& settings : pools[currentMissionPoolIndex]->tasks)
        if (settings) taskContainer->tasks.Add(SeasonPassTaskModel(*settings));
}

void SeasonPassEventModel::HandleTaskUpdateData(const TaskFact& fact, PlayerModel& player) {
    if (!IsActive() || !taskContainer) return;
    TaskChanges<SeasonPassTaskModel> changes;
    ApplyFact(taskContainer->tasks, fact, changes);
    for (const Ref<const SeasonPassTaskModel>& mission : changes.completed) OnTaskCompleted(mission, player);
    if (!changes.completed.empty()) // this may complete a mission that counts completed missions
        player.PublishTaskUpdateData(
            TaskCompleted{FeaturesWithTasks::SeasonPass, static_cast<int>(changes.completed.size())});
    if (changes.isAnyProgressChanged) player.Publish(SeasonPassMissionsUpdatedMessage{});
}

void SeasonPassEventModel::OnTaskCompleted(const Ref<const SeasonPassTaskModel>& mission, PlayerModel& player) {
    player.Publish(AddPoints(player, mission->rewardPointsAmount));
    RewardSource source =
        SeasonPassRewardSource(SeasonPassSourceKind::Missions, SeasonPassSourceDetail::None, mission->TargetAmount());
    source.extraInfo = mission->AnalyticsInfo();
    ReportTransaction(
        player,
        {.itemId = "Season_pass_points", .category = ItemCategory::Progression, .amount = mission->rewardPointsAmount},
        source, AnalyticsDispatch::Deferred);
    ReportTask(player, EventsInteractionName::SeasonPass, id, *mission, EventsInteractionStatus::Finish);
    player.Publish(FlushDeferredAnalyticsMessage{});
    player.Publish(SeasonPassTaskCompletedMessage{mission});
}

// Start, end and changes of the event

void SeasonPassEventModel::ActivateEvent(PlayerModel& player) {
    welcomeScreenShown = true;
    ResetMissions(player);
    player.Publish(AddPoints(player, 0));
}

bool SeasonPassEventModel::IsSeasonOverScreenRequired() const {
    return phase >= LiveOpsEventPhase::Review && welcomeScreenShown && !seasonOverScreenShown;
}

bool SeasonPassEventModel::IsWaitingForPlayer() const {
    return welcomeScreenShown && (!GetUnclaimedRewards().IsEmpty() || endlessChestEarnedCount > 0);
}

void SeasonPassEventModel::OnSeasonOverScreenShown(PlayerModel& player) {
    seasonOverScreenShown = finalRewardsClaimed = true;
    taskContainer = New;
    SetEventFinalized(player);
}

void SeasonPassEventModel::PreserveProgressIn(SeasonPassEventContent& planned, const PlayerModelBase&) const {
    PreserveEarnedChests(planned);
    PreserveFirstEntries(Season().chapters, currentChapterIndex + 1, planned.chapters);
    for (int chapter = 0; chapter < std::min(Season().chapters.Size(), planned.chapters.Size()); ++chapter) {
        const List<Owned<SeasonPassStage>>& own = Season().chapters[chapter]->stages;
        List<Owned<SeasonPassStage>>& stages = planned.chapters[chapter]->stages;
        const int reached = GetChapterUnlockedStage(chapter);
        const bool isPaid = IsChapterPremiumUnlocked(chapter);
        PreserveFirstEntries(own, isPaid ? own.Size() : reached + 1, stages);
        for (int stage = 0; stage < std::min(own.Size(), stages.Size()); ++stage) {
            if (stage < reached) PreservePromisedRewards(own[stage]->freeRewards, stages[stage]->freeRewards);
            if (stage < reached || isPaid)
                PreservePromisedRewards(own[stage]->premiumRewards, stages[stage]->premiumRewards);
            if (isPaid)
                stages[stage]->pointsToComplete =
                    std::min(stages[stage]->pointsToComplete, own[stage]->pointsToComplete);
        }
    }
}

void SeasonPassEventModel::OnParamsUpdated(PlayerModelBase& player, const LiveOpsEventInfo& old,
                                           const LiveOpsEventInfo& now) {
    ClampProgressToContent();
    if (IsActive()) player.Publish(AddPoints(AsPlayer(player), 0));
    LiveOpsEventModelRoot::OnParamsUpdated(player, old, now);
}

// Needed if operators have removed stages that the player had reached.
void SeasonPassEventModel::ClampProgressToContent() {
    const int chapters = Season().chapters.Size();
    if (chapters == 0) return;
    if (currentChapterIndex < chapters) {
        currentStageIndex = std::min(currentStageIndex, Season().StagesCount(currentChapterIndex));
    } else {
        currentChapterIndex = chapters - 1;
        currentStageIndex = Season().StagesCount(currentChapterIndex);
    }
    notifications->newChapterUnlocked.RemoveIf([&](int chapter) { return chapter >= chapters; });
}

EndlessChestConfigId SeasonPassEventModel::EndlessChestId() const { return Season().endlessChestId; }
int SeasonPassEventModel::GetEndlessChestUnlockStageNumber(const PlayerModel&) const {
    return Season().StagesCount(Season().chapters.Size() - 1);
}
RewardSource SeasonPassEventModel::GetEndlessChestAnalyticsSource() const {
    return SeasonPassRewardSource(SeasonPassSourceKind::Stage, SeasonPassSourceDetail::EndlessChest, std::nullopt);
}

void NotificationsSubModel::Describe(Record<NotificationsSubModel>& record) {
    record.Member(1, "NewChapterUnlocked", &NotificationsSubModel::newChapterUnlocked);
    record.Member(2, "NewMissionsAvailable", &NotificationsSubModel::newMissionsAvailable);
}

void StageRewardsSubmodel::Describe(Record<StageRewardsSubmodel>& record) {
    record.Member(1, "PremiumClaimed", &StageRewardsSubmodel::premiumClaimed);
    record.Member(2, "FreeClaimed", &StageRewardsSubmodel::freeClaimed);
}

void ChapterRewardsSubmodel::Describe(Record<ChapterRewardsSubmodel>& record) {
    record.Member(1, "Stages", &ChapterRewardsSubmodel::stages);
}

void ClaimedRewardSubModel::Describe(Record<ClaimedRewardSubModel>& record) {
    record.Member(2, "Chapters", &ClaimedRewardSubModel::chapters);
}

void SeasonPassTaskModel::Describe(Record<SeasonPassTaskModel>& record) {
    record.Base<TaskModelBase>();
    record.Code(1);
    record.Member(101, "RewardPointsAmount", &SeasonPassTaskModel::rewardPointsAmount);
}

void SeasonPassTaskContainer::Describe(Record<SeasonPassTaskContainer>& record) {
    record.Member(1, "Tasks", &TasksContainerBase<SeasonPassTaskModel>::tasks).DeclaredBy("TasksContainerBase`1");
    record.Code(1);
}

void SeasonPassEventModel::Describe(Record<SeasonPassEventModel>& record) {
    record.Base<LiveOpsEventModelRoot>();
    record.Code(2);
    record.Member(1, "WelcomeScreenShown", &SeasonPassEventModel::welcomeScreenShown);
    record.Member(2, "SeasonOverScreenShown", &SeasonPassEventModel::seasonOverScreenShown);
    record.Member(3, "PointsAmount", &SeasonPassEventModel::pointsAmount);
    record.Member(4, "CurrentStageIndex", &SeasonPassEventModel::currentStageIndex);
    record.Member(5, "CurrentChapterIndex", &SeasonPassEventModel::currentChapterIndex);
    record.Member(6, "FinalRewardsClaimed", &SeasonPassEventModel::finalRewardsClaimed);
    record.Member(8, "CurrentMissionPoolIndex", &SeasonPassEventModel::currentMissionPoolIndex);
    record.Member(9, "LastMissionsResetIntervalTime", &SeasonPassEventModel::lastMissionsResetIntervalTime);
    record.Member(10, "ClaimedRewards", &SeasonPassEventModel::claimedRewards);
    record.Member(11, "PremiumChapters", &SeasonPassEventModel::premiumChapters);
    record.Member(13, "Notifications", &SeasonPassEventModel::notifications);
    record.Member(14, "TaskContainer", &SeasonPassEventModel::taskContainer);
    record.Member(15, "EndlessChestEarnedCount", &SeasonPassEventModel::endlessChestEarnedCount);
    record.Member(16, "EndlessChestProgress", &SeasonPassEventModel::endlessChestProgress);
}

} // namespace vettle
