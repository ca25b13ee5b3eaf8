#include "SharedCode/SeasonPass/SeasonPassActions.h"

#include "SharedCode/Analytics/EconomyTransaction.h"
#include "SharedCode/Currencies/CurrenciesData.h"
#include "SharedCode/LiveOps/EventsOf.h"
#include "SharedCode/LiveOps/LiveOpsEventsProgressionData.h"
#include "SharedCode/Rewards/UnlockTutorialReward.h"
#include "SharedCode/SeasonPass/SeasonPassRewards.h"

namespace vettle {

static void ReportPoints(PlayerModel& player, int amount, const RewardSource& source) {
    ReportTransaction(player, {.itemId = "Season_pass_points", .category = ItemCategory::Progression, .amount = amount},
                      source);
}

ActionOutcome ClaimSeasonPassSeasonFinishAction::ExecuteOn(SeasonPassEventModel& season, PlayerModel& player,
                                                           bool commit) const {
    if (!season.EventContent() || season.phase < LiveOpsEventPhase::Review || season.seasonOverScreenShown)
        return ActionResult::InvalidEventState;
    if (!commit) return ActionResult::Success;

    GrantRecorder grants;
    season.GrantSeasonEnd(player, grants);
    season.OnSeasonOverScreenShown(player);
    player.Publish(SeasonPassSeasonFinishedMessage{eventId, grants.rewards});
    return ActionResult::Success;
}

ActionOutcome BuySeasonPassPointsAction::ExecuteOn(SeasonPassEventModel& season, PlayerModel& player,
                                                   bool commit) const {
    const std::int64_t price = season.EventContent() ? season.EventContent()->PriceOfPoints(pointsToBuy).paid : 0;
    const bool canBuy = pointsToBuy >= 1 && price >= 1 && price <= std::numeric_limits<int>::max() &&
                        !season.IsSeasonCompleted() &&
                        player.Currencies().IsEnough(CurrenciesType::Vuvo, static_cast<int>(price));
    if (!canBuy) return PlatformResult::UnknownError;
    if (!commit) return ActionResult::Success;

    const RewardSource source{.source = "hc_exchange", .location = "season_pass"};
    player.Currencies().AddCurrency(CurrenciesType::Vuvo, -static_cast<int>(price), player, source);
    player.Publish(season.AddPoints(player, pointsToBuy));
    ReportPoints(player, pointsToBuy, source);
    return ActionResult::Success;
}

ActionOutcome ClaimSeasonPassStageRewardsAction::ExecuteOn(SeasonPassEventModel& season, PlayerModel& player,
                                                           bool commit) const {
    const Track track = premium ? Track::Premium : Track::Free;
    if (!season.CanClaim({chapterIndex, stageIndex}, track)) return PlatformResult::UnknownError;
    if (!commit) return ActionResult::Success;

    GrantRecorder grants;
    season.Claim(player, {chapterIndex, stageIndex}, track, grants);
    if (season.IsSeasonCompleted() && season.GetUnclaimedRewards().IsEmpty()) season.finalRewardsClaimed = true;
    player.Publish(SeasonPassUpdatedMessage{});
    player.Publish(SeasonPassStageRewardsClaimedMessage{grants.rewards});
    return ActionResult::Success;
}

OnSeasonPassSectionVisitedAction OnSeasonPassSectionVisitedAction::CreateForChapter(int chapter) {
    OnSeasonPassSectionVisitedAction action;
    action.chapterIndex = chapter;
    return action;
}

OnSeasonPassSectionVisitedAction OnSeasonPassSectionVisitedAction::CreateForMissions() {
    OnSeasonPassSectionVisitedAction action;
    action.chapterIndex = -1;
    action.isMissions = true;
    return action;
}

ActionOutcome OnSeasonPassSectionVisitedAction::Execute(PlayerModel& player, bool commit) const {
    auto* season = CurrentEventOf<SeasonPassEventModel>(player);
    if (!season) return PlatformResult::NoSuchEvent;
    if (!commit) return ActionResult::Success;
    if (isMissions)
        season->notifications->newMissionsAvailable = false;
    else
        season->notifications->newChapterUnlocked.Remove(chapterIndex);
    return ActionResult::Success;
}

ActionOutcome ClaimSeasonPassUnlockTutorialRewardAction::Execute(PlayerModel& player, bool commit) const {
    bool& isGranted = player.LiveOpsProgress().seasonPassFeatureUnlockRewardGranted;
    return ClaimUnlockTutorialReward(player, commit, isGranted, "season_pass");
}

ActionOutcome AddSeasonPassPointsCheatAction::Execute(PlayerModel& player, bool commit) const {
    auto* season = CurrentEventOf<SeasonPassEventModel>(player);
    if (!season) return ActionResult::InvalidEventState;
    if (!commit) return ActionResult::Success;
    player.Publish(season->AddPoints(player, pointsToAdd));
    ReportPoints(player, pointsToAdd, CheatRewardSource);
    return ActionResult::Success;
}

ActionOutcome SeasonPassResetMissionsCheatAction::Execute(PlayerModel& player, bool commit) const {
    auto* season = CurrentEventOf<SeasonPassEventModel>(player);
    if (!season) return ActionResult::InvalidEventState;
    if (commit) season->ResetMissions(player);
    return ActionResult::Success;
}

bool SeasonPassPremiumReward::IsUseful(const PlayerModel& player) const {
    const auto* season = CurrentEventOf<SeasonPassEventModel>(player);
    return season && player.LiveOpsProgress().seasonPassFeatureUnlocked &&
           season->IsPremiumUseful(chapterIndex, extraPoints, player.Now());
}

void SeasonPassPremiumReward::ConsumeCore(PlayerModel& player, const RewardSource& source,
                                          GrantRecorder& grants) const {
    static constexpr const char* kPrefix =
        "[SeasonPass] Trying to consume SeasonPassPremiumReward for chapter idx: {0}, ";
    auto* season = CurrentEventOf<SeasonPassEventModel>(player);
    if (!season) return player.Log().Error(std::string(kPrefix) + "when season pass model is null", chapterIndex);
    const int chapters = season->EventContent() ? season->EventContent()->chapters.Size() : 0;
    if (chapterIndex >= chapters)
        return player.Log().Error(std::string(kPrefix) + "when chapters amount is: {1}", chapterIndex, chapters);
    if (season->IsChapterPremiumUnlocked(chapterIndex))
        player.Log().Error(std::string(kPrefix) + "when premium already unlocked", chapterIndex);

    const SeasonPassUpdatedMessage message = season->AddPoints(player, extraPoints);
    season->UnlockPremiumForChapter(chapterIndex);
    season->ClaimAvailableChapterRewards(player, chapterIndex, grants);
    player.Publish(message);
    if (extraPoints > 0) ReportPoints(player, extraPoints, source);
    grants.Record(*this);
}

void ActivateSeasonPassAction::Describe(Record<ActivateSeasonPassAction>& record) { DescribeEvent(record, 208); }

void ClaimSeasonPassSeasonFinishAction::Describe(Record<ClaimSeasonPassSeasonFinishAction>& record) {
    DescribeEvent(record, 209);
}

void BuySeasonPassPointsAction::Describe(Record<BuySeasonPassPointsAction>& record) {
    DescribeEvent(record, 211);
    record.Member(2, "_pointsToBuy", &BuySeasonPassPointsAction::pointsToBuy);
}

void ClaimSeasonPassStageRewardsAction::Describe(Record<ClaimSeasonPassStageRewardsAction>& record) {
    DescribeEvent(record, 212);
    record.Member(2, "_stageIndex", &ClaimSeasonPassStageRewardsAction::stageIndex);
    record.Member(3, "_chapterIndex", &ClaimSeasonPassStageRewardsAction::chapterIndex);
    record.Member(4, "_premium", &ClaimSeasonPassStageRewardsAction::premium);
}

void OnSeasonPassSectionVisitedAction::Describe(Record<OnSeasonPassSectionVisitedAction>& record) {
    record.Code(215);
    record.Member(1, "_chapterIndex", &OnSeasonPassSectionVisitedAction::chapterIndex);
    record.Member(2, "_isMissions", &OnSeasonPassSectionVisitedAction::isMissions);
}

void ClaimSeasonPassUnlockTutorialRewardAction::Describe(Record<ClaimSeasonPassUnlockTutorialRewardAction>& record) {
    record.Code(531);
}

void AddSeasonPassPointsCheatAction::Describe(Record<AddSeasonPassPointsCheatAction>& record) {
    record.Code(210);
    record.Member(1, "_pointsToAdd", &AddSeasonPassPointsCheatAction::pointsToAdd);
}

void SeasonPassResetMissionsCheatAction::Describe(Record<SeasonPassResetMissionsCheatAction>& record) {
    record.Code(216);
}

} // namespace vettle
