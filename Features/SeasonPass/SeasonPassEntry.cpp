#include "Features/SeasonPass/SeasonPassEntry.h"

#include "Features/Hub/FeatureUnlockProgress.h"
#include "Features/Hub/HubComposition.h"
#include "Features/Hub/WorkshopSteps.h"
#include "Features/LiveEvents/EventPopups.h"
#include "Features/SeasonPass/SeasonPassPopups.h"
#include "Features/SeasonPass/SeasonPassWindow.h"
#include "Services/Player/TrophyRoadLevels.h"
#include "Services/Session/ExecuteAndCatch.h"
#include "SharedCode/LiveOps/LiveOpsEventsProgressionData.h"
#include "SharedCode/Rewards/RewardKinds.h"
#include "SharedCode/SeasonPass/SeasonPassActions.h"
#include "SharedCode/SeasonPass/SeasonPassMessages.h"
#include "UI/Controls/Translate.h"
#include "UI/Items/UnlockLevelText.h"
#include "UI/PopUps/PopupService.h"
#include "UI/PopUps/WelcomePopup.h"
#include "UI/Rewards/EndlessChest.h"
#include "UI/Windows/UIService.h"

namespace vettle {
namespace {

bool IsSeasonUnlocked() {
    const PlayerModel* const player = Services().backend.PlayerUnchecked();
    return player && player->LiveOpsProgress().seasonPassFeatureUnlocked;
}

std::string NameOf(const SeasonPassEventController& season) {
    return Services().localization.GetText(season.Content().eventName);
}

Task<> OpenSeasonAsync() {
    if (const SeasonPassEventController* const season = FindSeason())
        co_await Services().ui.OpenWindowWithLoadingScreenAsync<SeasonPassWindow>(
            {.parameter =
                 SeasonPassWindowParameters{season->id, IsFeatureVisitPending<SeasonPassFeatureUnlockReward>()}});
}

// The points towards the next stage. After the last stage: those towards the next chest, or a full stage if there is no
// chest.
std::string DescribeProgress(const SeasonPassEventController& season) {
    const SeasonPassEventModel& model = season.Model();
    const bool isOver = model.IsSeasonCompleted();
    const auto chest = isOver ? EndlessChestViewData::Of(model) : std::nullopt;
    const int last = season.Content().StagesCount(model.currentChapterIndex) - 1;
    const SeasonPassStage* const stage =
        season.Content().FindStage(model.currentChapterIndex, std::min(model.currentStageIndex, last));
    std::string progress;
    if (chest && chest->config)
        progress = Format("{0}/{1}", chest->progressTowardsNextChest, chest->config->progressPerChest);
    else if (stage)
        progress = Format("{0}/{1}", isOver ? stage->pointsToComplete : model.pointsAmount, stage->pointsToComplete);
    const std::string title = season.GetIsBTestGroup() ? Translate("common_txt_reward_in")
                                                       : season.GetChapterNameLocalized(model.currentChapterIndex);
    return progress.empty() ? title : title + ": " + progress;
}

HubEntryState ReadSeason(HubPresentableType place) {
    const SeasonPassEventController* const season = FindSeason();
    if (!season) return {.phase = HubPhaseType::Locked};
    const SeasonPassEventModel& model = season->Model();
    const bool isOpen = IsSeasonUnlocked() && model.IsInActivePhase();
    const bool hasRewards = !model.GetUnclaimedRewards().IsEmpty() || model.endlessChestEarnedCount > 0;
    const bool isNew = model.notifications->newMissionsAvailable || !model.notifications->newChapterUnlocked.IsEmpty();
    HubEntryState state{.phase = isOpen ? HubPhaseType::Available : HubPhaseType::Locked,
                        .notification = hasRewards ? HubNotificationType::Reward
                                        : isNew    ? HubNotificationType::New
                                                   : HubNotificationType::None,
                        .priority = place == HubPresentableType::MainMenuRightSidePanel
                                        ? season->Content().mainMenuRightSidePanelPriority
                                        : season->Content().priority,
                        .title = NameOf(*season),
                        .place = WagonOf(season->Bundle()).String()};
    if (place == HubPresentableType::MainMenuRightSidePanel) state.sprite = season->Bundle().icon.String();
    if (isOpen) {
        state.text = DescribeProgress(*season);
        if (model.schedule)
            state.timer = HubEventTimerData{
                model.schedule->EnabledEndTime(),
                model.schedule->StartOf(LiveOpsEventPhase::EndingSoon).value_or(model.schedule->EnabledEndTime())};
    } else {
        state.unlockLevel =
            FindUnlockLevel<SeasonPassFeatureUnlockReward>(Services().backend.Player().Config()).value_or(0);
        state.text = GetUnlockText<SeasonPassFeatureUnlockReward>("common_txt_reach_profile_lvl");
    }
    return state;
}

template <HubPresentableType place> std::vector<HubEntry> ListSeason(HubPresentableType) {
    const SeasonPassEventController* const season = FindSeason();
    if (!season || !season->Model().IsInActivePhase()) return {};
    if (place == HubPresentableType::MainMenuRightSidePanel && !IsSeasonUnlocked()) return {};
    return {{HubEntryDescriptor("SeasonPass"), [] { return ReadSeason(place); }, OpenSeasonAsync}};
}

void ListenToSeason(Behaviour& listener, std::function<void()> refresh) {
    const auto look = [refresh](const auto&...) { refresh(); };
    SeasonPassEventHandler& seasons = Services().liveEvents.GetEventHandler<SeasonPassEventHandler>();
    listener.Listen(seasons.onEventsChanged, look);
    listener.Listen(Services().ui.onWindowClosed, look);
}

// The card also shows the points, which the player can earn anywhere in the game.
void ListenToSeasonCard(Behaviour& listener, std::function<void()> refresh) {
    listener.Listen<SeasonPassUpdatedMessage>(Services().hub, refresh);
    listener.Listen<SeasonPassMissionsUpdatedMessage>(Services().hub, refresh);
    listener.Listen<SeasonPassFeatureUnlockedMessage>(Services().hub, refresh);
    ListenToSeason(listener, std::move(refresh));
}

// Activates the season first: its missions count from now on.
Task<> ShowSeasonWelcomeAsync() {
    const SeasonPassEventController& season = *FindSeason();
    if (Services().backend.ExecuteAction(ActivateSeasonPassAction(season.id)) != ActionResult::Success) co_return;
    const auto& schedule = season.Model().schedule;
    const auto welcome = Services().popups.EnqueueLast<WelcomePopup>(
        {.title = NameOf(season),
         .sign = Translate("feature_season_pass_new"),
         .buttonText = Translate("feature_trophy_road_go_season_pass"),
         .landmark = season.Bundle().landmark.String(),
         .endingSoonStart = schedule ? schedule->StartOf(LiveOpsEventPhase::EndingSoon) : std::nullopt,
         .end = schedule ? std::optional(schedule->EnabledEndTime()) : std::nullopt});
    const Subject subject{SubjectOfEvent(season.id).isThere}; // without a message: the season announces its own end
    const PopupCloseResult<bool> answer = co_await welcome.About(subject).AwaitClosed();
    if (answer.output) co_await OpenSeasonAsync();
}

// The player may have been away for more than one season.
const SeasonPassEventModel* FindEndedSeason() {
    const PlayerModel* const player = Services().backend.PlayerUnchecked();
    if (player)
        for (const auto& [id, event] : player->Events())
            if (const auto* const season = event.As<SeasonPassEventModel>();
                season && season->EventContent() && season->IsSeasonOverScreenRequired())
                return season;
    return nullptr;
}

// The player receives the unclaimed rewards before the message about them appears.
std::optional<Task<>> TryEndSeason() {
    const SeasonPassEventModel* const season = IsSeasonUnlocked() ? FindEndedSeason() : nullptr;
    if (!season) return {};
    const std::string look = season->EventContent()->bundleAssetKey.String();
    EventEndPayload payload{.title = Services().localization.GetText(season->EventContent()->eventName)};
    if (const auto bundle = Services().assetLoader.LoadNow<EventBundleStaticData>(look))
        payload.landmark = bundle->landmark.String();
    const auto finished = ExecuteAndCatch<SeasonPassSeasonFinishedMessage>(
        // This may remove the season's model.
        ClaimSeasonPassSeasonFinishAction(season->id));
    if (!finished) return {};
    payload.rewards = finished->grantedRewards;
    payload.text =
        Translate(payload.rewards.IsEmpty() ? "feature_season_pass_end_nothing" : "feature_season_pass_end_rewards");
    return ShowEventEndAsync(std::move(payload));
}

} // namespace

std::optional<Task<>> TryShowSeasonWelcome() {
    const SeasonPassEventController* const season = IsSeasonUnlocked() ? FindSeason() : nullptr;
    if (!season || !season->IsWelcomeScreenRequired()) return {};
    return ShowSeasonWelcomeAsync();
}

void RegisterSeasonPass(GameServices& game) {
    using enum HubPresentableType;
    auto& kinds = game.hubs.kinds;
    kinds[EventHubWindow].push_back({.list = ListSeason<EventHubWindow>, .listen = ListenToSeasonCard});
    kinds[MainMenuRightSidePanel].push_back({.list = ListSeason<MainMenuRightSidePanel>, .listen = ListenToSeasonCard});
    game.news.purchasePresenters.push_back(MakeSeasonPremiumPresenter());
    game.workshopSteps.Register({.step = WorkshopStep::SeasonEnd, .tryStart = TryEndSeason, .listen = ListenToSeason});
    game.workshopSteps.Register({.step = WorkshopStep::SeasonPass, .tryStart = TryShowSeasonWelcome});
}

} // namespace vettle
