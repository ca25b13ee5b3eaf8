#pragma once

#include "UI/Offers/ShopOfferView.h"

namespace vettle {

// Shows offers as cards below a node. The player can buy each of them there.
//     _offers = &Attach<OffersContent>(*_cardsPlace, [](const OfferInGroup& offer) { return SourceOf(offer); });
//     _offers->Show(Services().offers.GetOffersByPlacementIds(placements));
class OffersContent : public Attachment {
public:
    using SourceOf = std::function<RewardSource(const OfferInGroup&)>; // the place of the purchase, for analytics

    OffersContent(Node& owner, Node& place, SourceOf sourceOf);

    void Show(const std::vector<OfferInGroup>& offers); // adds cards; existing cards stay
    void Clear();
    int Count() const;
    const std::vector<Handle<ShopOfferView>>& Cards() const { return _cards; }

    Event<> countChanged; // raised when a card has disappeared
    Event<> purchased;    // raised when the player has bought an offer
    Event<> left;         // raised when the player has left to buy a missing resource

private:
    void RefreshAll();
    void ReplaceOutdated();
    void Buy(ShopOfferView& card);
    static Task<> BuyAsync(Handle<OffersContent> list, Handle<ShopOfferView> card, OfferInGroup offer,
                           RewardSource source);

    Node& _place;
    SourceOf _sourceOf;
    std::vector<Handle<ShopOfferView>> _cards;
    bool _isBuying = false;
};

} // namespace vettle
