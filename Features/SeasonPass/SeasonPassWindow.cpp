#include "Features/SeasonPass/SeasonPassWindow.h"

#include "Features/LiveEvents/EventPopups.h"
#include "Features/LiveEvents/EventWatch.h"
#include "Features/SeasonPass/SeasonPassPopups.h"
#include "Platform/Engine/Core/Log.h"
#include "Platform/Engine/Scene/Stage.h"
#include "Services/Session/GameConfigStateHandler.h"
#include "Services/Session/ILiveEventsService.h"
#include "Services/Sound/AudioService.h"
#include "Services/Texts/Amounts.h"
#include "SharedCode/SeasonPass/SeasonPassActions.h"
#include "UI/Controls/Lists.h"
#include "UI/Controls/PressFeedback.h"
#include "UI/Controls/ShareOf.h"
#include "UI/Controls/Translate.h"
#include "UI/Items/KeepUpToDate.h"
#include "UI/Rewards/Claim.h"
#include "UI/Windows/Foreground.h"
#include "UI/Windows/WindowMusic.h"

namespace vettle {

SeasonPassEventController* FindSeason() {
    return Services().liveEvents.GetEventHandler<SeasonPassEventHandler>().GetActiveEventForUser();
}

const SeasonPassEventModel* SeasonPassWindow::FindModel() const {
    const PlayerModel* const player = Services().backend.PlayerUnchecked();
    return player ? player->FindEvent<SeasonPassEventModel>(_season) : nullptr;
}

void SeasonPassWindow::OnStateOpening() {
    const auto* const parameters = Parameter<SeasonPassWindowParameters>();
    const SeasonPassEventController* const controller = FindSeason();
    if (!parameters || !controller) return LogError("SeasonPassEventController is not found");
    _season = parameters->season;
    Attach<WindowMusic>(GameSound::SeasonMusics);
    const auto isOn = [this] {
        const SeasonPassEventModel* const season = FindModel();
        return season && season->IsInActivePhase();
    };
    Attach<EventWatch>(isOn, [this] { OnEnded(); });
    // This comes before the window listens to messages, because the window is about to show the result anyway.
    if (!controller->Model().welcomeScreenShown)
        (void)Services().backend.ExecuteAction(ActivateSeasonPassAction(_season));
    KeepUpToDate<&SeasonPassWindow::RefreshLater, SeasonPassUpdatedMessage, SeasonPassMissionsUpdatedMessage>(*this);
    const SeasonPassEventModel& season = controller->Model();
    _scenery->Show(controller->Bundle().scenery.String());
    _eventNameText->text = Services().localization.GetText(controller->Content().eventName);
    _eventTimer->ShowUntilEndOf(season.schedule);
    _infoButton->OnClick([this] { ShowInfo(); });
    _premiumButton->OnClick([this] { OfferPremium(); });
    _reachButton->OnClick([] {
        Services().audio.PlaySound(GameSound::ClickTab);
        Services().popups.EnqueueLast<ReachLevelPopup>({});
    });
    for (Button* const button : {&*_toCurrentLeftButton, &*_toCurrentRightButton})
        button->OnClick([this] {
            if (const SeasonPassEventModel* const now = FindModel()) ScrollTo(now->currentStageIndex);
        });
    _nextKey->OnClick([this] { ScrollTo(_nextKey->Id().stage); });
    Listen(_stages->moved, [this](Vector2) { OnScrolled(); });
    _rail->SetParent(_stages->Content());
    _rail->ignoresLayout = true;
    _rail->SetSiblingIndex(0);
    _chestPlace->SetParent(_stages->Content());
    _endlessChest->SetLook("EndlessChestStaticData/Season");
    _endlessChest->SetProgressIcon(controller->GetRewardStaticData().sprite);
    _endlessChest->onCardClicked.Add([this] { OnEndlessChestClicked(); });
    Listen(Services().gameConfigState.onGameConfigWasChanged, [this] {
        if (const SeasonPassEventModel* const now = FindModel()) CreateTabs(*now);
    });
    CreateTabs(season);
    if (parameters->isFeatureTutorialRequested) WelcomeAsync();
}

Task<> SeasonPassWindow::WelcomeAsync() {
    co_await ClaimUnlockRewardAsync({}, ClaimSeasonPassUnlockTutorialRewardAction());
}

void SeasonPassWindow::OnEnded() {
    Close();
    if (!FindModel()) ShowEventNotAvailableError();
}

void SeasonPassWindow::OnUpdate() {
    const SeasonPassEventModel* const season = FindModel();
    if (!season) return;
    const EpochTime now = Services().backend.Player().Now();
    _missionResetText->text =
        Translate("feature_season_pass_missions_reset",
                  GetFormattedTimeDuration(Services().localization, season->GetTimeBeforeMissionReset(now).ToChrono()));
}

void SeasonPassWindow::CreateTabs(const SeasonPassEventModel& season) {
    for (SeasonPassTab* const old : std::exchange(_tabButtons, {})) old->DestroyAtOnce();
    const int chapters = season.EventContent()->chapters.Size();
    const auto nameOf = [&](int chapter) {
        return chapters == 1
                   ? Translate("feature_season_pass_stages") // a single chapter needs no name
                   : Services().localization.GetText(season.EventContent()->FindChapter(chapter)->chapterName);
    };
    for (int i = 0; i <= chapters; ++i) {
        SeasonPassTab& tab = _tab.Instantiate(*_tabs);
        tab.name = i < chapters ? std::to_string(i + 1) : "missions";
        tab.nameText->text = i < chapters ? nameOf(i) : Translate("feature_season_pass_missions");
        tab.OnClick([this, i] {
            GivePressFeedback(GameSound::ClickTab);
            SelectTab(i);
        });
        _tabButtons.push_back(&tab);
    }
    _nextKey->Forget();
    const int shown = std::exchange(_selected, -1);
    SelectTab(shown < 0 ? FirstTab(season) : _missions->IsActive() ? chapters : std::min(shown, chapters - 1));
}

// The first chapter with something to claim, or else the current one.
int SeasonPassWindow::FirstTab(const SeasonPassEventModel& season) const {
    for (int chapter = 0; chapter < season.currentChapterIndex; ++chapter)
        for (int stage = 0; stage < season.EventContent()->StagesCount(chapter); ++stage)
            for (const Track track : {Track::Free, Track::Premium})
                if (season.CanClaim({chapter, stage}, track)) return chapter;
    return std::clamp(season.currentChapterIndex, 0, static_cast<int>(std::ssize(_tabButtons)) - 1);
}

void SeasonPassWindow::SelectTab(int tab) {
    const SeasonPassEventModel* const season = FindModel();
    if (!season || std::exchange(_selected, tab) == tab) return;
    const bool isMissions = tab == std::ssize(_tabButtons) - 1;
    _stages->SetActive(!isMissions);
    _missions->SetActive(isMissions);
    _missionResetText->SetActive(isMissions);
    RecordVisit(*season);
    if (const SeasonPassEventController* const controller = FindSeason())
        if (const List<Text>& places = controller->Bundle().chapterSceneries; tab < places.Size())
            _scenery->Show(places[tab].String());
    if (isMissions)
        CreateMissions(*season);
    else
        CreateStages(*season);
    OnScrolled();
    RefreshTabs(*season);
    RefreshHeader(*season);
}

// After a visit, the tab is no longer marked as new.
void SeasonPassWindow::RecordVisit(const SeasonPassEventModel& season) {
    const bool isMissions = _selected == std::ssize(_tabButtons) - 1;
    const bool isNew = isMissions ? season.notifications->newMissionsAvailable
                                  : season.notifications->newChapterUnlocked.Contains(_selected);
    if (isNew)
        (void)Services().backend.ExecuteAction(isMissions
                                                   ? OnSeasonPassSectionVisitedAction::CreateForMissions()
                                                   : OnSeasonPassSectionVisitedAction::CreateForChapter(_selected));
}

// Several messages of one action lead to one refresh.
void SeasonPassWindow::RefreshLater() {
    _refreshing = Running(CallLater({}, [this] { Refresh(); }));
}

void SeasonPassWindow::Refresh() {
    const SeasonPassEventModel* const season = FindModel();
    if (!season) return;
    RecordVisit(*season);
    RefreshStages(*season);
    if (_missions->IsActive()) CreateMissions(*season);
    RefreshEndlessChest(*season);
    RefreshTabs(*season);
    RefreshHeader(*season);
}

// Only the first stage that can be claimed is raised.
void SeasonPassWindow::RefreshStages(const SeasonPassEventModel& season) {
    bool isNext = true;
    for (SeasonPassStageView* const stage : _stageViews)
        stage->RefreshState(season, season.CanClaim(stage->Id(), Track::Free) && std::exchange(isNext, false));
    OnScrolled();
}

void SeasonPassWindow::OnScrolled() {
    const SeasonPassEventModel* const season = FindModel();
    const bool isCurrent = season && _stages->IsActive() && _selected == season->currentChapterIndex;
    const float left = -_stages->Content().anchoredPosition->x;
    constexpr float kCovered = 350;                               // the width that buttons cover on each side
    const int stage = isCurrent ? season->currentStageIndex : -1; // a saved game may hold any number
    const Node* const current = stage >= 0 && stage < std::ssize(_stageViews) ? _stageViews[stage] : nullptr;
    const float place = current ? current->LocalPosition().x : 0;
    const float right = left + _stages->Viewport().Size().x - kCovered;
    _toCurrentLeftButton->SetActive(current && place < left + kCovered);
    _toCurrentRightButton->SetActive(current && place > right);
    _nextKey->SetActive(false);
    if (isCurrent) ShowNextKey(*season, right);
}

// Skips key stages whose rewards are all claimed.
void SeasonPassWindow::ShowNextKey(const SeasonPassEventModel& season, float rightEdge) {
    const auto isOver = [&](StageId id) {
        return season.IsClaimed(id, Track::Free) &&
               (season.IsClaimed(id, Track::Premium) || !season.IsChapterPremiumUnlocked(id.chapter));
    };
    for (const SeasonPassStageView* const view : _stageViews) {
        const StageId id = view->Id();
        const SeasonPassStage* const stage = season.EventContent()->FindStage(id.chapter, id.stage);
        if (view->LocalPosition().x < rightEdge || !stage || !stage->isKeyStage || isOver(id)) continue;
        _nextKey->Show(season, id);
        return _nextKey->SetActive(true);
    }
}

void SeasonPassWindow::ScrollTo(int stage) {
    if (stage < 0 || stage >= std::ssize(_stageViews)) return;
    Services().audio.PlaySound(GameSound::Flip);
    ScrollToTarget(*_stages, *_stageViews[stage], Seconds(0.4), 3); // 3: the rail and two stages
}

void SeasonPassWindow::RefreshTabs(const SeasonPassEventModel& season) {
    const int chapters = season.EventContent()->chapters.Size();
    for (int i = 0; i <= chapters; ++i) {
        SeasonPassTab& tab = *_tabButtons[i];
        bool hasRewards = false;
        for (int stage = 0; i < chapters && stage < season.EventContent()->StagesCount(i); ++stage)
            hasRewards |= season.CanClaim({i, stage}, Track::Free) || season.CanClaim({i, stage}, Track::Premium);
        hasRewards |= i == chapters - 1 && season.endlessChestEarnedCount > 0;
        const bool isNew = i < chapters ? season.notifications->newChapterUnlocked.Contains(i)
                                        : season.notifications->newMissionsAvailable;
        tab.selected->SetActive(i == _selected);
        tab.nameText->color = tab.lock->color = Stage::Current().look.GetColor(i == _selected ? "edge" : "ink");
        tab.lock->SetActive(i < chapters && i > season.currentChapterIndex);
        tab.rewardMark->SetActive(hasRewards);
        tab.newMark->SetActive(isNew && !hasRewards);
    }
}

void SeasonPassWindow::RefreshHeader(const SeasonPassEventModel& season) {
    const int last = season.EventContent()->StagesCount(season.currentChapterIndex) - 1;
    const int stage = std::min(season.currentStageIndex, last);
    const SeasonPassStage* const row = season.EventContent()->FindStage(season.currentChapterIndex, stage);
    const int aim = row ? row->pointsToComplete : 0;
    const int points = season.IsSeasonCompleted() ? aim : season.pointsAmount;
    _stageText->text = Translate("feature_season_pass_stage", stage + 1);
    _pointsText->text = Format("{0}/{1}", points, aim);
    _pointsBar->fillAmount = ShareOf(points, aim);
    const bool isOther = _selected != season.currentChapterIndex && _selected < season.EventContent()->chapters.Size();
    _progress->SetActive(!isOther && !season.IsSeasonCompleted()); // it belongs to the current chapter
    _reachButton->SetActive(_progress->IsActiveSelf());
    RefreshPremium(season);
}

void SeasonPassWindow::RefreshPremium(const SeasonPassEventModel& season) {
    const bool isOwned = season.IsChapterPremiumUnlocked(_selected);
    const bool isLocked = _selected > std::max(season.currentChapterIndex, 0);
    _premium->SetActive(_selected < season.EventContent()->chapters.Size());
    _premiumButton->SetActive(!isOwned && !isLocked);
    _premiumMark->SetActive(isOwned || isLocked);
    _premiumMark->sprite = isOwned ? "check-bold good" : "lock dim";
    _premiumText->text =
        isOwned    ? Translate("feature_season_pass_premium_owned")
        : isLocked ? Translate("feature_season_pass_premium_locked", *_tabButtons[_selected - 1]->nameText->text)
                   : Translate("feature_season_pass_premium_offer");
}

void SeasonPassWindow::RefreshEndlessChest(const SeasonPassEventModel& season) {
    const bool isLast = _selected == season.EventContent()->chapters.Size() - 1;
    _endlessChest->Refresh(isLast ? EndlessChestViewData::Of(season) : std::nullopt);
    _chestPlace->SetActive(_endlessChest->IsActiveSelf());
}

void SeasonPassWindow::CreateStages(const SeasonPassEventModel& season) {
    for (SeasonPassStageView* const old : _stageViews) old->DestroyAtOnce();
    _stageViews.clear();
    const Node* focus = nullptr;
    for (int i = 0; i < season.EventContent()->StagesCount(_selected); ++i) {
        SeasonPassStageView& stage = _stage.Instantiate(_stages->Content());
        const StageId id{_selected, i};
        stage.Show(season, id);
        stage.rewardClicked.Add([this, id](Track track) { OnRewardClicked(id, track); });
        _stageViews.push_back(&stage);
        const bool isCurrent = _selected == season.currentChapterIndex && i == season.currentStageIndex;
        if (!focus && (isCurrent || season.CanClaim(id, Track::Free) || season.CanClaim(id, Track::Premium)))
            focus = &stage;
    }
    RefreshStages(season);
    RefreshEndlessChest(season);
    _chestPlace->SetSiblingIndex(std::numeric_limits<int>::max());
    if (!focus && _endlessChest->IsActiveSelf() && season.IsSeasonCompleted()) focus = &*_chestPlace;
    if (!focus && !_stageViews.empty()) focus = _stageViews.front();
    if (focus) CenterOnItemHorizontal(*_stages, *focus);
}

void SeasonPassWindow::CreateMissions(const SeasonPassEventModel& season) {
    if (const SeasonPassEventController* const controller = FindSeason())
        ShowEventTasks(season.taskContainer->tasks, controller->GetRewardStaticData(), _mission, _missions->Content());
}

void SeasonPassWindow::OnRewardClicked(StageId id, Track track) {
    const SeasonPassEventModel* const season = FindModel();
    if (!season || _claiming.IsRunning()) return;
    if (track == Track::Premium && season->IsReached(id) && !season->IsChapterPremiumUnlocked(id.chapter))
        return OfferPremium();
    // Otherwise only a chest can be tapped, which shows its rewards.
    if (!season->CanClaim(id, track)) return _chestReward->Init(season->RewardsOf(id, track));
    Services().audio.PlaySound(GameSound::ClickTab);
    _claiming = Running(ClaimAsync(ClaimSeasonPassStageRewardsAction(_season, id, track),
                                   &SeasonPassStageRewardsClaimedMessage::rewards));
}

void SeasonPassWindow::OfferPremium() {
    const SeasonPassEventModel* const season = FindModel();
    if (!season || season->IsChapterPremiumUnlocked(_selected) || Foreground::Now().isPopupOpen) return;
    Services().audio.PlaySound(GameSound::ClickTab);
    OfferSeasonPremiumAsync(_selected); // not awaited: the player must see the result even if this window closes
}

void SeasonPassWindow::OnEndlessChestClicked() {
    const SeasonPassEventController* const season = FindSeason();
    if (!season || _claiming.IsRunning()) return;
    if (season->Model().endlessChestEarnedCount < 1) return _endlessChest->OpenPoolPopup();
    Services().audio.PlaySound(GameSound::ClickTab);
    const List<Poly<PlayerReward>> rewards = season->ClaimEndlessChests();
    RefreshLater();
    if (!rewards.IsEmpty()) _claiming = Running(ShowRewardScreensAsync(rewards));
}

void SeasonPassWindow::ShowInfo() const {
    const SeasonPassEventController* const season = FindSeason();
    if (!season) return;
    Services().audio.PlaySound(GameSound::ClickDefault);
    const CurrencyStaticData& points = season->GetRewardStaticData();
    Services().popups.EnqueueLast<EventInfoPopup>(
        {Services().localization.GetText(season->Content().eventName), points.sprite.String(),
         Translate("feature_sp_htp_step_2", Translate(points.nameLocalizationKey))});
}

} // namespace vettle
