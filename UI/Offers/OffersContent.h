#pragma once

#include "UI/Offers/ShopOfferView.h"

namespace vettle {

// A list of offers as cards below a node, each of which can be bought there.
//     _offers = &Attach<OffersContent>(*_cardsPlace, [](const OfferInGroup& offer) { return SourceOf(offer); });
//     _offers->Show(Services().offers.GetOffersByPlacementIds(placements));
class OffersContent : public Attachment {
public:
    using SourceOf = std::function<RewardSource(const OfferInGroup&)>; // where it was bought, for analytics

    OffersContent(Node& owner, Node& place, SourceOf sourceOf);

    void Show(const std::vector<OfferInGroup>& offers); // what stands there already stays
    void Clear();
    int Count() const;
    const std::vector<Handle<ShopOfferView>>& Cards() const { return _cards; }

    Event<> countChanged; // one has gone
    Event<> purchased;    // the player has paid for one of them
    Event<> left;         // or gone where he gets what it costs

private:
    void RefreshAll();
    void Buy(ShopOfferView& card);
    static Task<> BuyAsync(Handle<OffersContent> list, Handle<ShopOfferView> card, OfferInGroup offer,
                           RewardSource source);

    Node& _place;
    SourceOf _sourceOf;
    std::vector<Handle<ShopOfferView>> _cards;
    bool _isBuying = false;
};

} // namespace vettle
