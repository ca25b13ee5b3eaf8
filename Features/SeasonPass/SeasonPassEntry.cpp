#include "Features/SeasonPass/SeasonPassEntry.h"

#include "Features/Hub/HubComposition.h"
#include "Features/Hub/WorkshopSteps.h"
#include "Features/SeasonPass/SeasonPassWindow.h"
#include "Services/Player/TrophyRoadLevels.h"
#include "Services/Session/ICustomAppStateManager.h"
#include "Services/Sound/AudioService.h"
#include "SharedCode/LiveOps/LiveOpsEventsProgressionData.h"
#include "SharedCode/Rewards/RewardAggregator.h"
#include "SharedCode/Rewards/RewardKinds.h"
#include "SharedCode/SeasonPass/SeasonPassActions.h"
#include "UI/Controls/Translate.h"
#include "UI/PopUps/PopupService.h"
#include "UI/Rewards/Claim.h"
#include "UI/Rewards/RewardCells.h"
#include "UI/Rewards/RewardLists.h"
#include "UI/Windows/UIService.h"

namespace vettle {
namespace {

bool IsSeasonUnlocked() {
    PlayerModel* const player = Services().backend.PlayerUnchecked();
    return player && player->LiveOpsProgress().seasonPassFeatureUnlocked;
}

std::string NameOf(const SeasonPassEventController& season) {
    return Services().localization.GetText(season.Content().eventName);
}

void OpenSeason(bool isTutorialRequested) {
    if (const SeasonPassEventController* const season = FindSeason())
        Services().ui.OpenWindowWithLoadingScreenAsync<SeasonPassWindow>(
            {.parameter = SeasonPassWindowParameters{season->id, isTutorialRequested}});
}

HubEntryState ReadSeason(HubPresentableType place) {
    const SeasonPassEventController* const season = FindSeason();
    if (!season) return {.phase = HubPhaseType::Locked};
    const SeasonPassEventModel& model = season->Model();
    const bool isOpen = IsSeasonUnlocked() && model.IsInActivePhase();
    const bool isNew = model.notifications->newMissionsAvailable || !model.notifications->newChapterUnlocked.IsEmpty();
    const EpochTime now = Services().backend.Player().Now();
    HubEntryState state{.phase = isOpen ? HubPhaseType::Available : HubPhaseType::Locked,
                        .notification = !model.GetUnclaimedRewards().IsEmpty() ? HubNotificationType::Reward
                                        : isNew                                ? HubNotificationType::New
                                                                               : HubNotificationType::None,
                        .priority = place == HubPresentableType::MainMenuRightSidePanel
                                        ? season->Content().mainMenuRightSidePanelPriority
                                        : season->Content().priority,
                        .title = NameOf(*season),
                        .place = season->Bundle().scenery.String(),
                        .sprite = season->Bundle().icon.AsText().String()};
    if (isOpen) {
        state.text = Translate("feature_season_pass_stage", model.currentStageIndex + 1);
        state.timer = HubEventTimerData{now + model.GetTimeBeforeEventEnd(now)};
    } else {
        state.text = Translate("common_txt_reach_profile_lvl",
                               GetUnlockLevel<SeasonPassFeatureUnlockReward>(Services().backend.Player().Config()));
    }
    return state;
}

template <HubPresentableType place> std::vector<HubEntry> ListSeason(HubPresentableType) {
    const SeasonPassEventController* const season = FindSeason();
    if (!season || !season->Model().IsInActivePhase()) return {};
    if (place == HubPresentableType::MainMenuRightSidePanel && !IsSeasonUnlocked()) return {};
    return {{HubEntryDescriptor("SeasonPass"), [] { return ReadSeason(place); }, OpenSeason}};
}

void ListenToSeason(Behaviour& listener, std::function<void()> refresh) {
    const auto look = [refresh](const auto&...) { refresh(); };
    SeasonPassEventHandler& seasons = Services().liveEvents.GetEventHandler<SeasonPassEventHandler>();
    listener.Listen(seasons.onEventsChanged, look);
    listener.Listen(Services().ui.onWindowClosed, look);
}

bool TryShowSeasonPopups() {
    const SeasonPassEventController* const season = IsSeasonUnlocked() ? FindSeason() : nullptr;
    if (!season) return false;
    if (season->IsSeasonOverScreenRequired()) {
        Services().popups.EnqueueLast<SeasonPassEndedPopup>({});
        return true;
    }
    if (!season->IsWelcomeScreenRequired()) return false;
    Services().popups.EnqueueLast<SeasonPassStartedPopup>({});
    return true;
}

} // namespace

void SeasonPassStartedPopup::DoInitialize() {
    const SeasonPassEventController* const season = FindSeason();
    if (!season) return;
    std::ignore = Services().backend.ExecuteAction(ActivateSeasonPassAction(season->id));
    _titleText->text = NameOf(*season);
    _scenery->Show(season->Bundle().scenery.String());
    const EpochTime now = Services().backend.Player().Now();
    _timer->SetEndTime({}, now + season->Model().GetTimeBeforeEventEnd(now));
    _seasonPassButton->OnClick([this] {
        Services().audio.PlaySound(GameSound::ClickTab);
        OpenSeason(false);
        CloseWithResultAsync();
    });
    closed.Add([](const PopupCloseResult<std::any>& result) {
        if (!result.IsCompleted()) Services().workshopSteps.GoOn();
    });
    CloseOn(*_closeButton);
}

void SeasonPassEndedPopup::DoInitialize() {
    const SeasonPassEventController* const season = FindSeason();
    if (!season) return;
    _titleText->text = NameOf(*season);
    _scenery->Show(season->Bundle().scenery.String());
    List<Poly<PlayerReward>> rewards = season->Model().GetUnclaimedRewards();
    rewards = AggregateAll(GetResolvedRewardsToView(rewards, Services().backend.Player()));
    CreateRewardCells(rewards, *_rewards);
    _text->text = Translate(rewards.IsEmpty() ? "feature_season_pass_end_nothing" : "feature_season_pass_end_rewards");
    _claimButton->text = Translate(rewards.IsEmpty() ? "common_btn_continue" : "common_btn_claim");
    _claimButton->OnClick([this] { Finish(); });
    PressOnBackKey(*_claimButton);
}

// The action grants the endless chests, too. One answer for each pop-up.
void SeasonPassEndedPopup::Finish() {
    if (std::exchange(_isFinished, true)) return;
    Services().audio.PlaySound(GameSound::ClickTab);
    const SeasonPassEventController* const season = FindSeason();
    const List<Poly<PlayerReward>> rewards = season ? season->ClaimSeasonFinish() : List<Poly<PlayerReward>>();
    if (!rewards.IsEmpty()) ShowRewardScreensAsync(rewards);
    CloseWithResultAsync();
}

void EnterSeasonPass(HubCompositionService& hubs, WorkshopSteps& steps) {
    using enum HubPresentableType;
    hubs.kinds[EventHubWindow].push_back({.list = ListSeason<EventHubWindow>, .listen = ListenToSeason});
    hubs.kinds[MainMenuRightSidePanel].push_back(
        {.list = ListSeason<MainMenuRightSidePanel>, .listen = ListenToSeason});
    steps.Enter({.step = WorkshopStep::SeasonPass, .tryIt = TryShowSeasonPopups, .listen = ListenToSeason});
}

} // namespace vettle
