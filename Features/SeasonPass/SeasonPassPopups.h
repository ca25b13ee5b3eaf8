#pragma once

#include "Platform/Engine/UI/Scenery.h"
#include "Platform/Engine/UI/Slider.h"
#include "UI/Items/UICurrencyComponent.h"
#include "UI/Offers/ShopOfferView.h"
#include "UI/PopUps/PopupViewBase.h"

namespace vettle {

class SeasonPassEventController;

// The premium track of a chapter, with all that lies on it.
class PremiumPassOfferView : public ShopOfferView {
private:
    void ShowRewards(const OfferLook& look) override;

    Part<Label> _chapterNameText{this, "chapterNameText"};
    Part<View> _rewards{this, "rewards"};
    Part<View> _extra{this, "extra"}; // stages that it completes at once
    Part<Label> _levelsToGetText{this, "levelsToGetText", Required, "extra"};
    Part<Label> _seasonPassPointsText{this, "seasonPassPointsText", Required, "extra"};
};

struct PremiumPassBuyPayload {
    int chapter = 0;
};

class PremiumPassBuyPopup : public PopupViewBase<PremiumPassBuyPayload> {
private:
    void DoInitialize() override;
    void Buy(PremiumPassOfferView& card);
    static Task<> BuyAsync(Handle<PremiumPassBuyPopup> popup, Handle<PremiumPassOfferView> card, OfferInGroup offer);

    Part<Scenery> _scenery{this, "scenery"};
    Part<Label> _titleText{this, "titleText"};
    Part<View> _offers{this, "offers"};
    Template<PremiumPassOfferView> _offer{this, "offer"};
    Part<Button> _closeButton{this, "closeButton"};

    bool _isBuying = false;
};

// Completes stages of the current chapter for vuvo.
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
    Part<Button> _moreLevelsButton{this, "moreLevelsButton"};
    Part<View> _rewards{this, "rewards"};
    Part<UICurrencyComponent> _currencyComponent{this, "currencyComponent"};
    Part<Button> _buyButton{this, "buyButton"};
    Part<Image> _priceIcon{this, "priceIcon", Required, "buyButton"};
    Part<Label> _priceText{this, "priceText", Required, "buyButton"};
    Part<Button> _closeButton{this, "closeButton"};
};

} // namespace vettle
