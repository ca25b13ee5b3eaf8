#pragma once

#include "Features/Hub/HubCard.h"
#include "Platform/Engine/UI/ScrollView.h"
#include "UI/Windows/WindowBase.h"

namespace vettle {

struct HubWindowParameters {
    HubPresentableType place = HubPresentableType::GameHubWindow;
    std::shared_ptr<const HubEntryDescriptor> first = {}; // the entry to which a tutorial leads
};

// The game's modes, or its events, side by side. Who leaves it for another scene finds it open when he is back.
class HubWindow : public WindowBase {
public:
    bool CatchesTouches() const override { return true; }

private:
    void OnStateOpening() override;
    void OnStateClosing() override;
    void OnResized() override;

    Task<> PlaceAsync();
    void ShowEntries();
    void LeadToFirst();
    Task<> GiveUpAsync();
    void UpdateNotifications();
    void OnBestCandidateButtonClicked();
    bool ReachesBeyondRightEdge(const HubCard& card) const;

    Part<Scenery> _wall{this, "wall"};
    Part<Label> _title{this, "title"};
    Part<ScrollView> _scrollRect{this, "scrollRect"};
    Template<HubCard> _card{this, "card"};
    Template<HubWagon> _wagon{this, "wagon"};                       // events travel by train
    Part<Button> _bestCandidateButton{this, "bestCandidateButton"}; // while a card out of sight has something to tell
    Part<HubBadge> _bestCandidateBadge{this, "bestCandidateBadge", Required, "bestCandidateButton"};
    Setting<float> _duration{this, "duration", 0.5f};      // seconds, to scroll there
    Setting<int> _firstPosition{this, "firstPosition", 1}; // at most, of what a tutorial leads to

    HubComposition* _composition = nullptr; // attached to this window
    bool _isTrain = false;
    CancelToken _lifetime; // of the scene's windows
    std::shared_ptr<const HubEntryDescriptor> _first;
    Running _givingUp;
    std::vector<HubCard*> _cards;
    LatestTween _scrolling;
};

} // namespace vettle
