// A chain of offers on a belt. Only the first one can be bought; each purchase unlocks the next.
#pragma once

#include "Platform/Engine/UI/ScrollView.h"
#include "Platform/Values/ModelGuid.h"
#include "SharedCode/RollingOffers/RollingOffersContent.h"
#include "UI/Items/UiItemDurationComponent.h"
#include "UI/Notices/MessageHUD.h"
#include "UI/Offers/PriceButton.h"
#include "UI/Offers/ShopOfferView.h"
#include "UI/Robots/RobotSetView.h"

namespace vettle {

class RollingOffersEventController;

class RollingOfferCard : public View {
public:
    void Show(const RollingOfferConfig& offer);
    void SetState(bool isAvailable, bool isLast);
    void SetBusy(bool isBusy) { _buyButton->SetBusy(isBusy); }
    Task<> PlayCollectAsync(); // after its purchase
    Task<> PlayUnlockAsync();  // after the purchase of the card before

    Event<> purchaseClicked;

private:
    void SetHighlighted(bool isAvailable);
    void MovePriceUp();

    RollingOfferType _offerType{};
    bool _isFree = false;
    bool _isPriceAbove = false;
    Setting<float> _singleScale{this, "singleScale", 1.4f};    // scale of a single reward on the unlocked card
    Setting<float> _waitingHeight{this, "waitingHeight", 410}; // of a locked card's body
    // How much higher the button of a paid offer is than that of a free one.
    Setting<float> _priceRise{this, "priceRise", 400};
    Setting<float> _rewardsFall{this, "rewardsFall", 130}; // how much lower its rewards are
    Setting<std::string> _litBox{this, "litBox", "offerLit"};
    Setting<std::string> _nextBox{this, "nextBox", "offerNext"};
    Setting<std::string> _waitingBox{this, "waitingBox", "offerWaiting"};
    Part<View> _body{this, "body"};
    Part<Image> _highlight{this, "highlight", Required, "body"}; // for the unlocked card and featured ones
    Part<Image> _ground{this, "ground", Required, "body"};
    Part<View> _rewards{this, "rewards", Required, "body"};
    Part<ShopOfferLabelsView> _labels{this, "labels", Required, "body"};
    Part<PriceButton> _buyButton{this, "buyButton", Required, "body"};
    Part<Button> _lockedPrice{this, "lockedPrice", Required, "body"};
    Part<Image> _lock{this, "lock", Required, "body"};
    Part<Image> _arrow{this, "arrow", Required, "body"}; // points to the next card
};

class RollingOfferHeaderView : public View {
public:
    void Show(const RollingOffersEventController& event);

private:
    ModelGuid _shown;
    Part<Label> _title{this, "title"};
    Part<UiItemDurationComponent> _timer{this, "timer"};
    Part<RobotSetView> _set{this, "set"};
};

// The chain of one event, with its purchases.
class RollingOffersContent : public View {
public:
    void Show(ModelGuid event); // does nothing during a purchase
    void Refresh();             // call it when the event or its chain may have ended
    bool IsPurchaseSequenceActive() const { return _isBuying; }
    bool IsEmpty() const { return _cards.empty(); }

    // Called with the rewards of a purchase. If it returns false, this view shows them.
    std::function<bool(const List<Poly<PlayerReward>>& rewards)> showRewards;
    Event<> ended; // the event is over

private:
    void OnCreated() override;
    void OnResized() override;
    void ShowCards(const RollingOffersEventController& event);
    void ClearCards();
    void OnPurchaseClicked(int index);
    Task<> BuyAsync(int index);
    Task<> UnlockNextCardAsync();

    ModelGuid _event;
    std::vector<RollingOfferCard*> _cards; // the first one can be bought
    int _firstIndex = 0;
    bool _isBuying = false;
    float _beltStart = 0; // its left end, measured from the middle of the view
    Part<ScrollView> _offersRoot{this, "offersRoot"};
    Part<RollingOfferHeaderView> _header{this, "header"};
    Part<Label> _noOffersState{this, "noOffersState"};
    Part<MessageHUD> _lockedHint{this, "lockedHint"};
};

RollingOffersEventController* FindRollingOffers(ModelGuid event); // null if the event is over
bool HasVuvoOffers(const RollingOffersEventController& event);    // only offers that are not bought yet

} // namespace vettle
