#pragma once

#include "Features/LiveEvents/BossFight/BossFightTrack.h"
#include "Services/Events/EventType.h"
#include "UI/Items/UiItemDurationComponent.h"
#include "UI/Windows/TransitionBackground.h"
#include "UI/Windows/WindowBase.h"

namespace vettle {

class BossFightEventController;

// The time until the next free tickets, and the button that claims them.
class BossFightTicketBarView : public View {
public:
    Event<int> claimed; // with the number of tickets

private:
    void OnCreated() override;
    void OnUpdate() override;
    void Claim();

    Part<View> _timerRoot{this, "timerRoot"};
    Part<Image> _ticketIcon{this, "ticketIcon", Required, "timerRoot"};
    Part<Label> _timerText{this, "timerText", Required, "timerRoot"};
    Part<Button> _claimButton{this, "claimButton"};
};

class BossFightTransitionBackgroundView : public TransitionBackgroundViewBase {
private:
    void ApplyIconType(TransitionBackgroundIconType) override;

    Part<Image> _bossIcon{this, "bossIcon"};
};

struct BossFightWindowParameters {
    std::string previousScreen;
};

// The main window of a boss fight: the damage so far, its rewards, and the way into the next fight. The battle is
// visible behind the window.
class BossFightWindow : public WindowBase {
private:
    void OnStateOpening() override;
    void OnStateClosing() override;
    void OnButtonClose() override;
    void OnButtonCloseAll() override;

    void WireButtons();
    void ReportVisit();
    void ClaimWaitingRewards();
    void Refresh();
    void RefreshTickets(const BossFightEventController& event);
    bool CanChallenge() const;
    void OnInitializeHUD(const EventType::OnInitializeHUD& event);
    void OnChallenge();
    Task<> ChallengeAsync();
    Task<bool> OpenSelectionAsync();
    void SetVisible(bool isSeen);
    Task<> OfferTicketsAsync(int required);
    Task<> OfferPremiumAsync();

    Part<Label> _eventNameText{this, "eventNameText"};
    Part<UiItemDurationComponent> _timer{this, "timer"};
    Part<Button> _infoButton{this, "infoButton"};
    Part<View> _tickets{this, "tickets"};
    Part<Image> _ticketIcon{this, "ticketIcon", Required, "tickets"};
    Part<Label> _ticketAmountText{this, "ticketAmountText", Required, "tickets"};
    Part<Button> _ticketBuyButton{this, "ticketBuyButton", Required, "tickets"};
    Part<View> _damage{this, "damage"};
    Part<Label> _damageText{this, "damageText", Required, "damage"};
    Part<Label> _thresholdText{this, "thresholdText", Required, "damage"};
    Part<Image> _damageFill{this, "damageFill", Required, "damage"};
    Part<Label> _nextMilestoneText{this, "nextMilestoneText", Required, "damage"};
    Part<BossFightRewardsTrackView> _rewardsTrack{this, "rewardsTrack"};
    Part<Button> _premiumButton{this, "premiumButton"};
    Part<View> _premiumActivated{this, "premiumActivated"};
    Part<BossFightTicketBarView> _ticketBar{this, "ticketBar"};
    Part<Button> _challengeButton{this, "challengeButton"};
    Part<Image> _costIcon{this, "costIcon", Required, "challengeButton"};
    Part<Label> _costText{this, "costText", Required, "challengeButton"};

    std::shared_ptr<class BossFightBattle> _battle; // null until `OnInitializeHUD`
    // true: the selection of robots has opened, and the event stays selected
    bool _keepsSelection = false;
};

} // namespace vettle
