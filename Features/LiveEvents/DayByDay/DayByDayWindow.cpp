#include "Features/LiveEvents/DayByDay/DayByDayWindow.h"

#include "Features/LiveEvents/DayByDay/DayByDayPopups.h"
#include "Features/LiveEvents/EventWatch.h"
#include "Services/Analytics/AnalyticsSenderService.h"
#include "Services/Robots/RobotService.h"
#include "Services/Session/ILiveEventsService.h"
#include "SharedCode/DayByDay/DayByDayActions.h"
#include "SharedCode/DayByDay/DayByDayMessages.h"
#include "SharedCode/Shop/ShopActions.h"
#include "UI/Controls/PressFeedback.h"
#include "UI/Controls/Translate.h"
#include "UI/Items/KeepUpToDate.h"
#include "UI/PopUps/PopupService.h"
#include "UI/Rewards/Claim.h"
#include "UI/Windows/UIService.h"

namespace vettle {

void OpenDayByDayWindow(ModelGuid eventId, std::string previousScreen) {
    Services().ui.OpenWindowWithLoadingScreenAsync<DayByDayWindow>(
        {.parameter = DayByDayWindowParameters{eventId, std::move(previousScreen)}});
}

DayByDayEventController* DayByDayWindow::FindEvent() const {
    return Services().liveEvents.GetEventHandler<DayByDayEventHandler>().TryGetEventById(_eventId);
}

void DayByDayWindow::OnStateOpening() {
    const DayByDayWindowParameters* const parameters = Parameter<DayByDayWindowParameters>();
    if (!parameters) throw std::invalid_argument("DayByDayWindow opened without parameters");
    _eventId = parameters->eventId;
    ListenToEvent();
    DayByDayEventController* const event = FindEvent();
    if (!event) return; // the event has ended while the window was loading
    Services().analytics.HandleScreenShow("dbd_event_" + ToText(_eventId), parameters->previousScreen);
    if (!event->Model().isUserVisitedEvent) {
        ShowDayByDayInfo(_eventId);
        (void)Services().backend.ExecuteAction(DayByDaySetEventVisitedAction(_eventId));
    }
    event->TrySetEventStartedForUser();
    Construct(*event);
    Refresh();
}

void DayByDayWindow::ListenToEvent() {
    const auto isOn = [this] {
        const DayByDayEventController* const event = FindEvent();
        return event && !event->IsOverForUser();
    };
    Attach<EventWatch>(isOn, [this] { EndAsync(); });
    KeepUpToDate<&DayByDayWindow::Refresh, DayByDayChapterProgressMessage, DayByDayXPUpdatedMessage,
                 DayByDayMilestoneClaimedMessage, SoftOfferPurchasedMessage>(*this);
}

void DayByDayWindow::Construct(const DayByDayEventController& event) {
    const DayByDayEventContent& content = event.Content();
    _scenery->Show(event.Bundle().scenery.String());
    _titleText->text = Translate(content.eventNameLocalized);
    _timer->ShowUntil(event.Model().GetEventEndSoonTime(),
                      event.Model().GetEventEndTime(Services().backend.Player().Log()));
    ShowRobot();
    _infoButton->OnClick([this] {
        GivePressFeedback(GameSound::ClickTab);
        ShowDayByDayInfo(_eventId);
    });
    for (int i = 0; i < _chapterViews.Count(); ++i) {
        _chapterViews[i].SetActive(i < content.chapters.Size());
        _chapterViews[i].onSelected.Add([this, i] { SelectChapter(i); });
    }
    const auto openTab = [this](Button& button, bool isSpecials) {
        button.OnClick([this, isSpecials] {
            GivePressFeedback(GameSound::ClickTab);
            SelectTab(isSpecials);
        });
    };
    openTab(*_tasksButton, false);
    openTab(*_specialsButton, true);

    const bool hasSpecials = std::ranges::any_of(
        content.chapters, [](const auto& chapter) { return !chapter->bundleOffersPlacementId.IsNull(); });
    _tasksButton->SetActive(hasSpecials);
    _specialsButton->SetActive(hasSpecials);

    const std::string points = event.GetRewardStaticData().sprite.String();
    std::vector<Milestone> milestones;
    for (const auto& milestone : content.milestones)
        milestones.push_back({milestone->rewardAmountRequiredForClaim, milestone->rewards});
    _milestones->Construct(milestones, points);
    _milestones->onMilestoneClaimClick.Add([this](int milestone) { ClaimMilestoneAsync(milestone); });
    _pointsIcon->sprite = points;
}

void DayByDayWindow::ShowRobot() {
    const auto robot = Services().robots.GetCurrentRobotContainer();
    _robot->SetActive(robot != nullptr);
    if (!robot) return;
    _robot->UpdateSkins(*robot);
    _robot->SetPose(RobotPose::Raise, 0.5f);
}

void DayByDayWindow::Refresh() {
    _refreshing.Start([this] { return RefreshAsync(); });
}

Task<> DayByDayWindow::RefreshAsync() {
    co_await EndOfFrame();
    const DayByDayEventController* const event = FindEvent();
    if (!event) co_return;
    const DayByDayEventModel& model = event->Model();
    const int unlocked = model.unlockedChapters.Size();
    if (!_selectedChapter && unlocked > 0) { // starts with the first chapter that has open tasks
        int first = 0;
        while (first < unlocked - 1 && GetChapterProgress(model, first) >= 1) ++first;
        SelectChapter(first);
        co_return;
    }
    const int chapters = std::min(_chapterViews.Count(), event->Content().chapters.Size());
    if (_selectedChapter) _selectedChapter = std::min(*_selectedChapter, chapters - 1);
    for (int i = 0; i < chapters; ++i)
        _chapterViews[i].Show(model, i, i == _selectedChapter, IsFreeOfferAvailable(*event, i));
    const std::set<int> claimed(model.claimedMilestonesIndexes.begin(), model.claimedMilestonesIndexes.end());
    const bool isFirstTime = _pointsText->text->empty();
    _pointsText->text = std::to_string(model.dayByDayXPAmount);
    _milestones->RefreshMilestones(model.dayByDayXPAmount, claimed, isFirstTime);
    ShowTab(*event);
}

void DayByDayWindow::SelectChapter(int chapter) {
    const DayByDayEventController* const event = FindEvent();
    if (!event) return;
    _selectedChapter = chapter;
    _isSpecials = false;
    if (IsChapterNotVisited(event->Model(), chapter))
        (void)Services().backend.ExecuteAction(DayByDaySetChapterVisited(_eventId, chapter));
    Refresh();
}

void DayByDayWindow::SelectTab(bool isSpecials) {
    _isSpecials = isSpecials;
    _specialsTab->Clear();
    if (const DayByDayEventController* const event = FindEvent()) ShowTab(*event);
}

void DayByDayWindow::ShowTab(const DayByDayEventController& event) {
    _tasksButton->SetBox(_isSpecials ? "quiet" : "steel");
    _specialsButton->SetBox(_isSpecials ? "steel" : "quiet");
    _tasksTab->SetActive(!_isSpecials);
    _specialsTab->SetActive(_isSpecials);
    if (!_selectedChapter) return;
    _specialsBadge->Show(IsFreeOfferAvailable(event, *_selectedChapter) ? HubNotificationType::Reward
                                                                        : HubNotificationType::None);
    _chapterText->text = Translate(event.Content().chapters[*_selectedChapter]->chapterNameLocalized);
    if (_isSpecials)
        _specialsTab->Show(event, *_selectedChapter);
    else
        _tasksTab->Show(event, *_selectedChapter);
}

Task<> DayByDayWindow::ClaimMilestoneAsync(int milestone) {
    Services().audio.PlaySound(GameSound::Claim);
    co_await ClaimAsync(DayByDayClaimMilestoneRewardsAction(_eventId, milestone),
                        &DayByDayMilestoneClaimedMessage::rewards);
}

// Claims the remaining rewards, shows them and closes the window.
Task<> DayByDayWindow::EndAsync() {
    Services().popups.HandleWindowClosing(*this); // an open question would hide the event's last pop-up
    co_await NextFrame();
    if (!FindEvent()) {
        OnButtonClose();
        co_return ShowEventNotAvailableError();
    }
    if (const std::optional<Task<>> farewell = TryEndDayByDay(_eventId, "dbd_event")) co_await *farewell;
    if (GetState() != UIStateType::UIStateClosing) OnButtonClose();
}

} // namespace vettle
