// A chain of offers on a belt: the first one can be bought, and each purchase brings the next one forward.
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
    Task<> PlayCollectAsync(); // it has been bought
    Task<> PlayUnlockAsync();  // and this one is next

    Event<> purchaseClicked;

private:
    void SetHighlighted(bool isAvailable);
    void PutPriceAbove();

    RollingOfferType _offerType{};
    bool _isFree = false;
    bool _isPriceAbove = false;
    Setting<float> _singleScale{this, "singleScale", 1.4f};    // of a reward that is next and alone
    Setting<float> _waitingHeight{this, "waitingHeight", 410}; // of those that come later
    Setting<float> _priceRise{this, "priceRise", 400};         // from where a free one has its button
    Setting<float> _rewardsFall{this, "rewardsFall", 130};     // to make room for it
    Setting<std::string> _litBox{this, "litBox", "offerLit"};
    Setting<std::string> _nextBox{this, "nextBox", "offerNext"};
    Setting<std::string> _waitingBox{this, "waitingBox", "offerWaiting"};
    Part<View> _body{this, "body"};
    Part<Image> _highlight{this, "highlight", Required,
                           "body"}; // around the one that can be bought, and around a featured one
    Part<Image> _ground{this, "ground", Required, "body"};
    Part<View> _rewards{this, "rewards", Required, "body"};
    Part<ShopOfferLabelsView> _labels{this, "labels", Required, "body"};
    Part<PriceButton> _buyButton{this, "buyButton", Required, "body"};
    Part<Button> _lockedPrice{this, "lockedPrice", Required, "body"};
    Part<Image> _lock{this, "lock", Required, "body"};
    Part<Image> _arrow{this, "arrow", Required, "body"}; // leads to the next one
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

// The chain of one event, with all that belongs to buying in it.
class RollingOffersContent : public View {
public:
    void Show(ModelGuid event); // anew, unless something is being bought
    void Refresh();             // the event may have ended, or its chain
    bool IsPurchaseSequenceActive() const { return _isBuying; }
    bool IsEmpty() const { return _cards.empty(); }

    // The player has paid, and here is what he gets. Shown here, unless somebody takes it.
    std::function<bool(const List<Poly<PlayerReward>>& rewards)> takeRewards;
    Event<> ended; // nothing is left to be bought

private:
    void OnCreated() override;
    void OnResized() override;
    void ShowCards(const RollingOffersEventController& event);
    void ClearCards();
    void OnPurchaseClicked(int index);
    Task<> BuyAsync(int index);
    Task<> MoveOnAsync();

    ModelGuid _event;
    std::vector<RollingOfferCard*> _cards; // from the one that can be bought on
    int _firstIndex = 0;
    bool _isBuying = false;
    float _beltStart = 0; // from the middle
    Part<ScrollView> _offersRoot{this, "offersRoot"};
    Part<RollingOfferHeaderView> _header{this, "header"};
    Part<Label> _noOffersState{this, "noOffersState"};
    Part<MessageHUD> _lockedHint{this, "lockedHint"};
};

RollingOffersEventController* FindRollingOffers(ModelGuid event); // null once it is over
bool HasVuvoOffers(const RollingOffersEventController& event);    // from the next one on

} // namespace vettle
