#pragma once

#include "Platform/Engine/UI/Slider.h"
#include "Services/Player/NewsService.h"
#include "UI/Items/UICurrencyComponent.h"
#include "UI/PopUps/PopupViewBase.h"

namespace vettle {

class SeasonPassEventController;

// Offers the premium rewards of a chapter, alone or together with some completed stages.
Task<> OfferSeasonPremiumAsync(int chapter);

NewsService::PurchasePresenter MakeSeasonPremiumPresenter();

// Completes stages of the current chapter for Vuvo.
class ReachLevelPopup : public PopupViewBase<> {
private:
    void DoInitialize() override;
    void Choose(int stage);
    void Refresh();
    void Buy();
    int PointsToReach(const SeasonPassEventController& season) const;
    int PriceOf(const SeasonPassEventController& season) const;

    int _first = 0, _last = 0, _stage = 0;

    Part<Label> _levelToReachText{this, "levelToReachText"};
    Part<Image> _rewardIconImage{this, "rewardIconImage"};
    Part<Label> _pointsToReachText{this, "pointsToReachText"};
    Part<Button> _lessLevelsButton{this, "lessLevelsButton"};
    Part<Slider> _progressSlider{this, "progressSlider"};
    // Number of chosen stages, and of all stages that can be chosen.
    Part<Label> _currentLevelsToReachText{this, "currentLevelsToReachText"};
    Part<Button> _moreLevelsButton{this, "moreLevelsButton"};
    Part<View> _rewards{this, "rewards"};
    Part<UICurrencyComponent> _currencyComponent{this, "currencyComponent"};
    Part<Button> _buyButton{this, "buyButton"};
    Part<Image> _priceIcon{this, "priceIcon", Required, "buyButton"};
    Part<Label> _priceText{this, "priceText", Required, "buyButton"};
    Part<Button> _closeButton{this, "closeButton"};
};

} // namespace vettle
