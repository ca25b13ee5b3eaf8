// The cards of offers, in the shop and elsewhere. `OffersContent` creates and keeps them.
#pragma once

#include "Services/Offers/OfferInGroup.h"
#include "UI/Items/UiItemDurationComponent.h"
#include "UI/Offers/CurrencyPile.h"
#include "UI/Offers/PriceButton.h"
#include "UI/Robots/RobotPortrait.h"

namespace vettle {

struct ItemViewModel;
struct OfferLook;

class OfferSticker : public Image {
public:
    void Show(const std::string& text) { _text->text = text; }

private:
    Part<Label> _text{this, "text"};
};

// The labels on a card, such as a discount.
class ShopOfferLabelsView : public View {
public:
    void Show(const ShopOfferInfo& offer);
    bool HasBonusLabel() const { return static_cast<bool>(_bonus); }

private:
    Part<OfferSticker> _xValue{this, "xValue", Optional}; // such as "×2"
    Part<OfferSticker> _discount{this, "discount", Optional};
    Part<OfferSticker> _mostPopular{this, "mostPopular", Optional};
    Part<OfferSticker> _bonus{this, "bonus", Optional}; // a reward that each player gets only once
};

// The time left for a group of offers. Its colours change near the end, if the configuration says when.
class OfferViewDurationComponent : public UiItemDurationComponent {
public:
    void Initialize(const ShopOfferGroupInfo& group); // hidden if the group has no end
};

// A card for one reward, such as a pack of a currency. It is destroyed when its offer is no longer available.
class ShopOfferView : public View {
public:
    Event<> purchaseClicked;
    Event<> gone;

    void Show(OfferInGroup offer, const OfferLook& look);
    const OfferInGroup& Offer() const { return _offer; }
    void Refresh(); // call this after a purchase
    void SetBusy(bool isBusy) { _buyButton->SetBusy(isBusy); }
    void SetRank(int rank); // rank among the packs beside it; a larger pack looks larger

protected:
    void OnUpdate() override;
    void OnDestroyed() override { gone.Raise(); }
    virtual void ShowRewards(const OfferLook& look);
    List<Poly<PlayerReward>> ShownRewards() const;
    bool IsSoldOut() const;

private:
    void ShowItemsLeft();
    void RefreshRewards();

    OfferInGroup _offer;
    Part<Image> _background{this, "background", Optional};
    Part<Label> _titleText{this, "titleText", Optional};
    Part<CurrencyPile> _pile{this, "pile", Absent};
    Part<Label> _amountText{this, "amountText", Absent};
    Part<Button> _infoButton{this, "infoButton", Absent, "pile"};
    Part<OfferViewDurationComponent> _timer{this, "timer", Optional};
    Part<Label> _itemsLeftText{this, "itemsLeftText", Optional};
    Part<PriceButton> _buyButton{this, "buyButton"};
    Part<ShopOfferLabelsView> _labels{this, "labels", Optional};
    Part<Image> _soldOut{this, "soldOut", Optional};
    Links<> _purchaseObjects{this, "purchaseObjects"}; // visible while the offer can be bought
};

// A card for several rewards, with a cell for each.
class ShopOfferDynamicRewardView : public ShopOfferView {
protected:
    void ShowRewards(const OfferLook& look) override;

private:
    Part<Label> _rewardsLine{this, "rewardsLine", Absent}; // used by cards that have no room for cells
    Part<View> _rewards{this, "rewards"};
};

// A card for all parts of one robot. It shows the robot beside its parts.
class ShopOfferBundleSet : public ShopOfferDynamicRewardView {
protected:
    void ShowRewards(const OfferLook& look) override;

private:
    Part<RobotPortrait> _robot{this, "robot"};
    Part<Label> _newPartsText{this, "newPartsText"};
    Part<Label> _rankPartsText{this, "rankPartsText"}; // the number of parts whose module the player already owns
    Part<Button> _setInfoButton{this, "setInfoButton"};
    std::shared_ptr<ItemViewModel> _set; // shown by `_setInfoButton`
};

// returns an empty text if the card can show the offer
std::string FindHiddenCardReason(const ShopOfferInfo& offer, const OfferLook& look);
// Returns null and logs the reason if no card can show the offer.
ShopOfferView* CreateOfferCard(const OfferInGroup& offer, Node& parent);

} // namespace vettle
