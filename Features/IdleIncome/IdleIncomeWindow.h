#pragma once

#include "Features/IdleIncome/IdleIncomeLevels.h"
#include "Platform/Engine/UI/ParticleEffect.h"
#include "UI/Items/UICurrencyComponent.h"
#include "UI/Windows/WindowBase.h"

namespace vettle {

struct IdleIncomeWindowParameters {
    bool isTutorialRequested = false; // a lesson has led the player here: the unlock reward comes first
};

// The robots' income while the player was away, in a jar that the player pours out.
class IdleIncomeWindow : public WindowBase {
private:
    void OnStateOpening() override;
    void OnUpdate() override;

    Task<> RunFeatureFlowAsync();
    Task<> ShowLevelUpsAsync();
    void OnWindowClosed(UIId id);
    void RefreshAfterChange(); // also shows new levels; does nothing without a session

    void Refresh();
    void RefreshLevel(const PlayerModel& player);
    void RefreshRewards();
    Task<> RefreshRewardsAsync();
    void ShowFill();

    void Claim();
    Task<> ClaimAsync();
    void ShowChances();
    void ShowNextLevel();
    void GoToSubscription();

    Part<View> _panel{this, "panel"}; // all controls
    Part<View> _jar{this, "jar"};
    Part<View> _fill{this, "fill", Required, "jar"};         // its height shows the income
    Part<View> _overflow{this, "overflow", Required, "jar"}; // shown once the jar is full
    Part<ParticleEffect> _pouring{this, "pouring"};
    Part<Label> _fullText{this, "fullText", Required, "panel"};
    Part<Label> _limitText{this, "limitText", Required, "panel"};

    Part<Label> _levelText{this, "levelText", Required, "panel"};
    Part<Image> _starsBar{this, "starsBar", Required, "panel"};
    Part<Label> _starsText{this, "starsText", Required, "panel"};
    Part<Label> _nextLevelText{this, "nextLevelText", Required, "panel"};
    Part<Button> _levelInfoButton{this, "levelInfoButton", Required, "panel"};
    Part<IdleIncomeRow> _vettleIncome{this, "vettleIncome", Required, "panel"};
    Part<IdleIncomeRow> _xpIncome{this, "xpIncome", Required, "panel"};

    Part<View> _rewards{this, "rewards", Required, "panel"};
    Part<Label> _infoText{this, "infoText", Required, "panel"}; // shown while there are no rewards
    Part<Button> _probabilityButton{this, "probabilityButton", Required, "panel"};
    Part<Button> _claimRewardButton{this, "claimRewardButton", Required, "panel"};

    Part<Button> _moreRewardsButton{this, "moreRewardsButton", Required, "panel"};
    Part<Label> _hoursText{this, "hoursText", Required, "moreRewardsButton"};
    Part<Image> _giftMarker{this, "giftMarker", Required, "moreRewardsButton"};
    Part<Button> _boostButton{this, "boostButton", Required, "panel"};
    Part<Image> _boostBadge{this, "boostBadge", Required, "boostButton"};
    Part<Label> _boostValue{this, "boostValue", Required, "boostButton"};
    Part<Label> _boostText{this, "boostText", Required, "boostButton"};
    Part<UICurrencyComponent> _currencyComponent{this, "currencyComponent"};

    float _jarHeight = 0;
    Running _claiming;
    Latest _refreshing;
};

} // namespace vettle
