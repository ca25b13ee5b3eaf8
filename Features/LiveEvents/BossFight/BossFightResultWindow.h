#pragma once

#include "Features/LiveEvents/BossFight/BossFightProgress.h"
#include "Platform/Engine/Core/Tween.h"
#include "Platform/Engine/UI/Label.h"
#include "Platform/Engine/UI/Scenery.h"
#include "UI/Rewards/HeldCurrencies.h"
#include "UI/Rewards/RaysView.h"
#include "UI/Robots/RobotPortrait.h"
#include "UI/Windows/UIPanelClicker.h"
#include "UI/Windows/WindowBase.h"

namespace vettle {

struct PlayerReward;

struct BossFightResultWindowParameters {
    bool isVictory = false;
};

// The result of a fight against a boss. The damage counts up, the column rises, and a bell rings at each milestone. The
// first tap skips the animation, the next one continues.
class BossFightResultWindow : public WindowBase {
public:
    BossFightResultWindow() : WindowBase(Absent) {}
    bool CatchesTouches() const override { return true; }

private:
    void OnStateOpening() override;
    void OnStateClosing() override;
    void ShowFighters();
    bool ClaimRewards(); // returns false if the event is gone
    Task<> PlayAsync();
    Task<> PlayStepAsync(BossProgressStep step);
    void ShowStep(const BossProgressStep& step, double share);
    void SwingHammer();
    void Strike();
    void ShowRewards(bool isAnimated);
    void ShowEnd(); // the state after the whole animation
    void SkipOrContinue();
    Task<> ContinueAsync();
    Task<> OfferPremiumAsync();
    void ShowPremium();

    Part<UIPanelClicker> _panelClicker{this, "panelClicker"};
    Part<RaysView> _rays{this, "rays"};
    Part<RobotPortrait> _hero{this, "hero"};
    Part<RobotPortrait> _boss{this, "boss"};
    Part<View> _column{this, "column"};
    Part<Image> _progressFill{this, "progressFill", Required, "column"};
    Part<View> _bell{this, "bell"};
    Part<Label> _milestoneLevelText{this, "milestoneLevelText", Required, "bell"};
    Part<Image> _endlessChestIcon{this, "endlessChestIcon", Required, "bell"};
    Part<Label> _endlessChestCountText{this, "endlessChestCountText", Required, "bell"};
    Part<Scenery> _flash{this, "flash"};
    Part<Scenery> _hammer{this, "hammer"};
    Part<View> _pad{this, "pad"};
    Part<Label> _damageAmountText{this, "damageAmountText", Required, "pad"};
    Part<Label> _progressAmountText{this, "progressAmountText", Required, "pad"};
    Part<View> _leftRewards{this, "leftRewards"};
    Part<View> _rightRewards{this, "rightRewards"};
    Part<Label> _title{this, "title"};
    Part<Label> _cutShortText{this, "cutShortText"}; // says that the event's end has stopped the fight
    Part<Label> _tapText{this, "tapText"};
    Part<Button> _claimCoreButton{this, "claimCoreButton"};
    Part<Button> _claimAllButton{this, "claimAllButton"};
    Part<Label> _premiumLine{this, "premiumLine", Required, "claimAllButton"}; // the rewards that the premium would add
    Part<View> _premiumCells{this, "premiumCells", Required, "claimAllButton"};

    std::int64_t _damage = 0;
    std::vector<BossProgressStep> _steps;
    List<Poly<PlayerReward>> _rewards = Empty;
    HeldCurrencies _heldCurrencies;
    std::vector<Node*> _cells;
    Latest _show;
    LatestTween _counting, _ringing;
    bool _isComplete = false;
    bool _hasContinued = false;
};

} // namespace vettle
