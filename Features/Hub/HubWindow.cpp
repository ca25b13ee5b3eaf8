#include "Features/Hub/HubWindow.h"

#include "Platform/Engine/Scene/NodeMotions.h"
#include "Platform/Engine/UI/LayoutGroup.h"
#include "Services/GameServices.h"
#include "Services/Player/ITutorialService.h"
#include "UI/Controls/Translate.h"
#include "UI/Windows/HubRedirectWorkaround.h"
#include "UI/Windows/Patience.h"
#include "UI/Windows/UIService.h"

namespace vettle {

static float RightEdge(const Node& node) { return Around(node.ToWorld(), node.Rectangle()).max.x; }

void HubWindow::OnStateOpening() {
    const HubWindowParameters* const given = Parameter<HubWindowParameters>();
    const HubWindowParameters parameters = given ? *given : HubWindowParameters{};
    _requestedEntry = parameters.first;
    _isTrain = parameters.place == HubPresentableType::EventHubWindow;
    _wall->Show(_isTrain ? "Events/Station" : "HubWall");
    _title->text = Translate(_isTrain ? "hub_title_events" : "hub_title_modes");
    _composition = &Attach<HubComposition>(parameters.place);
    ShowEntries();
    Listen<&HubWindow::ShowEntries>(_composition->changed);
    Listen(_scrollRect->moved, [this](Vector2) { UpdateNotifications(); });
    _bestCandidateButton->OnClick([this] { OnBestCandidateButtonClicked(); });
    _lifetime = Services().ui.WindowsLifetimeToken();
    Services().hubRedirect.SetActive(true);
    PlaceAsync();
}

void HubWindow::ShowEntries() {
    _cards.clear();
    if (_isTrain)
        std::ranges::copy(ShowCards(_composition->Entries(), _scrollRect->Content(), _wagon),
                          std::back_inserter(_cards));
    else
        _cards = ShowCards(_composition->Entries(), _scrollRect->Content(), _card);
    const auto isOpen = [](const HubCard* card) { return card->GetEntry().phase == HubPhaseType::Available; };
    const bool isOnlyOne = std::ranges::count_if(_cards, isOpen) == 1;
    for (HubCard* card : _cards) card->HighlightAsOnlyChoice(isOnlyOne && isOpen(card));
    if (_requestedEntry) LeadToRequestedCard();
    UpdateNotificationsAsync();
    if (_composition->Find(HubEntryDescriptor("Saga")))
        Services().tutorial.TriggerEvent(TutorialEvent::SagaHubItemCreated);
}

// Ends the tutorial if the card to which it leads does not appear within five seconds.
Task<> HubWindow::EndTutorialAfterTimeoutAsync() {
    Patience patience(Seconds(5));
    co_await Until([&] { return patience.IsOver(); });
    _requestedEntry = nullptr;
    Services().tutorial.TerminateTutorial();
}

void HubWindow::LeadToRequestedCard() {
    const auto card =
        std::ranges::find(_cards, *_requestedEntry, [](const HubCard* each) { return each->GetEntry().descriptor; });
    if (card == _cards.end()) {
        if (!_tutorialTimeout.IsRunning()) _tutorialTimeout = Running(EndTutorialAfterTimeoutAsync());
        return;
    }
    _tutorialTimeout.End();
    (*card)->AddTutorialIdentifier();
    (*card)->SetSiblingIndex(std::min<int>((*card)->SiblingIndex(), _firstPosition)); // so that it is visible
}

// `OnResized` is not called for the first size.
Task<> HubWindow::PlaceAsync() {
    co_await NextFrame();
    OnResized();
}

void HubWindow::OnResized() {
    if (LayoutGroup* const row = _scrollRect->Content().GetLayoutGroup()) // so that a few cards are centred
        row->minWidth = _scrollRect->Viewport().Size().x;
    UpdateNotificationsAsync();
}

// If the whole scene ends, the hub stays active and opens again when the player returns.
void HubWindow::OnStateClosing() {
    if (!_lifetime.IsCancelled()) Services().hubRedirect.SetActive(false);
}

const HubCard* HubWindow::FindBestBeyondRightEdge() const {
    std::vector<const HubCardData*> hidden;
    for (const HubCard* card : _cards)
        if (RightEdge(*card) > RightEdge(_scrollRect->Viewport()) + 1) hidden.push_back(&card->GetEntry());
    const HubCardData* const best = FindBest(hidden);
    const auto card = std::ranges::find_if(_cards, [&](const HubCard* each) { return &each->GetEntry() == best; });
    return card == _cards.end() ? nullptr : *card;
}

// Waits until the cards have moved to their places.
Task<> HubWindow::UpdateNotificationsAsync() {
    co_await EndOfFrame();
    UpdateNotifications();
}

void HubWindow::UpdateNotifications() {
    const HubCard* const best = FindBestBeyondRightEdge();
    _bestCandidateButton->SetActive(best);
    if (best) _bestCandidateBadge->Show(best->GetEntry().notification);
}

void HubWindow::OnBestCandidateButtonClicked() {
    const HubCard* const card = FindBestBeyondRightEdge();
    if (!card) return;
    constexpr float kMargin = 10;
    const float overhang = RightEdge(*card) - RightEdge(_scrollRect->Viewport()) + kMargin;
    const float whole = _scrollRect->Content().Size().x - _scrollRect->Viewport().Size().x;
    const float target = std::min(1.0f, _scrollRect->NormalizedPosition().x + overhang / std::max(1.0f, whole));
    _scrollRect->Stop();
    _scrolling.Start(ChangeFrom(_scrollRect->NormalizedPosition().x, target, Seconds(_duration),
                                [this](float x) { _scrollRect->SetNormalizedPosition({x, 0}); })
                         .Of(TargetOf(*_scrollRect)),
                     {.clock = Clock::Real});
}

} // namespace vettle
