#pragma once

#include "Features/Hub/HubCard.h"
#include "Platform/Engine/UI/ScrollView.h"
#include "UI/Windows/WindowBase.h"

namespace vettle {

struct HubWindowParameters {
    HubPresentableType place = HubPresentableType::GameHubWindow;
    std::shared_ptr<const HubEntryDescriptor> first = {}; // the entry to which a tutorial leads; may be null
};

// The game's modes, or its events, side by side. If the player leaves it for another scene, it opens again on return.
class HubWindow : public WindowBase {
public:
    bool CatchesTouches() const override { return true; }

private:
    void OnStateOpening() override;
    void OnStateClosing() override;
    void OnResized() override;

    Task<> PlaceAsync();
    void ShowEntries();
    void LeadToRequestedCard();
    Task<> EndTutorialAfterTimeoutAsync();
    Task<> UpdateNotificationsAsync();
    void UpdateNotifications();
    void OnBestCandidateButtonClicked();
    const HubCard* FindBestBeyondRightEdge() const; // null if no hidden card has news

    Part<Scenery> _wall{this, "wall"};
    Part<Label> _title{this, "title"};
    Part<ScrollView> _scrollRect{this, "scrollRect"};
    Template<HubCard> _card{this, "card"};
    Template<HubWagon> _wagon{this, "wagon"}; // the card of an event
    // Shown while a card beyond the right edge has a notification.
    Part<Button> _bestCandidateButton{this, "bestCandidateButton"};
    Part<HubBadge> _bestCandidateBadge{this, "bestCandidateBadge", Required, "bestCandidateButton"};
    Setting<float> _duration{this, "duration", 0.5f}; // of scrolling, in seconds
    // a lesson's card moves to this place in the row if it is further back; counted from 0
    Setting<int> _firstPosition{this, "firstPosition", 1};

    HubComposition* _composition = nullptr; // attached to this window
    bool _isTrain = false;
    CancelToken _lifetime; // cancelled when the whole scene ends
    std::shared_ptr<const HubEntryDescriptor> _requestedEntry;
    Running _tutorialTimeout;
    std::vector<HubCard*> _cards;
    LatestTween _scrolling;
};

} // namespace vettle
