// The cards on which offers lie, in the shop and wherever else something is sold. `OffersContent` makes and keeps them.
#pragma once

#include "Services/Offers/OfferInGroup.h"
#include "UI/Items/UiItemDurationComponent.h"
#include "UI/Offers/CurrencyPile.h"
#include "UI/Offers/PriceButton.h"
#include "UI/Robots/RobotPortrait.h"

namespace vettle {

class RewardItemViewBase;
struct ItemViewModel;
struct OfferLook;

class OfferSticker : public Image {
public:
    void Show(const std::string& text) { _text->text = text; }

private:
    Part<Label> _text{this, "text"};
};

// What an offer boasts of.
class ShopOfferLabelsView : public View {
public:
    void Show(const ShopOfferInfo& offer);
    bool NamesBonus() const { return static_cast<bool>(_bonus); }

private:
    Part<OfferSticker> _xValue{this, "xValue", Optional}; // "×2"
    Part<OfferSticker> _discount{this, "discount", Optional};
    Part<OfferSticker> _mostPopular{this, "mostPopular", Optional};
    Part<OfferSticker> _bonus{this, "bonus", Optional}; // what a player gets once
};

// How long a group of offers is there. Its last part looks different, if somebody has said when that begins.
class OfferViewDurationComponent : public UiItemDurationComponent {
public:
    void Initialize(const ShopOfferGroupInfo& group); // hides itself without an end
};

// One thing, and what it costs: a pack of a currency. It goes when its offer can't be shown any more.
class ShopOfferView : public View {
public:
    Event<> purchaseClicked;
    Event<> gone;

    void Show(OfferInGroup offer, const OfferLook& look);
    const OfferInGroup& Offer() const { return _offer; }
    void Refresh(); // after something was bought
    void SetBusy(bool isBusy) { _buyButton->SetBusy(isBusy); }
    void SetRank(int rank); // among those beside it: a larger pack looks larger

protected:
    void OnUpdate() override;
    void OnDestroyed() override { gone.Raise(); }
    virtual void ShowRewards(const OfferLook& look);
    List<Poly<PlayerReward>> ShownRewards() const;
    bool IsSoldOut() const;

private:
    void ShowItemsLeft();
    void ShowRewardsAnew();

    OfferInGroup _offer;
    Part<Image> _background{this, "background", Optional};
    Part<Label> _titleText{this, "titleText", Optional};
    Part<CurrencyPile> _pile{this, "pile", Absent};
    Part<Label> _amountText{this, "amountText", Absent};
    Part<Button> _infoButton{this, "infoButton", Absent}; // over the pile
    Part<OfferViewDurationComponent> _timer{this, "timer", Optional};
    Part<Label> _itemsLeftText{this, "itemsLeftText", Optional};
    Part<PriceButton> _buyButton{this, "buyButton"};
    Part<ShopOfferLabelsView> _labels{this, "labels", Optional};
    Part<Image> _soldOut{this, "soldOut", Optional};
    Links<> _purchaseObjects{this, "purchaseObjects"}; // there while it can be bought
};

// Several things, a cell for each.
class ShopOfferDynamicRewardView : public ShopOfferView {
protected:
    void ShowRewards(const OfferLook& look) override;

private:
    Part<Label> _rewardsLine{this, "rewardsLine", Absent}; // for a card without room for cells
    Part<View> _rewards{this, "rewards"};
};

// All that makes one robot: he stands there, and his parts lie beside him.
class ShopOfferBundleSet : public ShopOfferDynamicRewardView {
protected:
    void ShowRewards(const OfferLook& look) override;

private:
    Part<RobotPortrait> _robot{this, "robot"};
    Part<Label> _newPartsText{this, "newPartsText"};
    Part<Label> _rankPartsText{this, "rankPartsText"}; // whose module the player has already
    Part<Button> _setInfoButton{this, "setInfoButton"};
    std::shared_ptr<ItemViewModel> _set; // that the button tells of
};

std::string WhyNoCardShows(const ShopOfferInfo& offer, const OfferLook& look); // empty if one does
// Null, and a word in the log, for an offer that the card of its look can't show.
ShopOfferView* CreateOfferCard(const OfferInGroup& offer, Node& parent);

} // namespace vettle
