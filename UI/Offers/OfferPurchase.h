// Buying, whatever it costs. Each call does all that the player sees of it: the store's questions, what he lacks, the
// sound, the reward screens, and a word when it did not come to that. It ends when he has paid, and what he has got
// is told meanwhile.
#pragma once

#include "Platform/Engine/Core/Flows.h"
#include "Platform/Model/PurchaseContent.h"
#include "Services/Offers/OfferInGroup.h"
#include "SharedCode/Rewards/PlayerReward.h"
#include "UI/PopUps/Subject.h"

namespace vettle {

class Store;
struct News;

VETTLE_ENUM(PurchaseEnd, Bought = 0,
            NotEnough, // he was asked for what he lacks; nothing was paid
            Left,      // and has gone where that is sold
            Cancelled,
            Refused, // he knows why, and nothing was paid
            OnItsWay // paid or waiting for approval: it comes later, and the workshop shows it
);

struct Purchase {
    PurchaseEnd end{};
    List<Poly<PlayerReward>> granted = Empty;

    explicit operator bool() const { return end == PurchaseEnd::Bought; }
};

struct PurchaseSettings {
    RewardSource source = {};           // for analytics: `ShopRewardSource`, `OfferRewardSource`. Not for money
    std::string missingSource = "Shop"; // who asks for what the player lacks
};

Subject SubjectOfOffer(OfferInGroup offer); // while it can be bought

//     if (co_await BuyOfferAsync(offer, {.source = ShopRewardSource(config, *offer.offer)})) Refresh();
Task<Purchase> BuyOfferAsync(OfferInGroup offer, PurchaseSettings settings = {});

// Before more than half of what he has is gone: who only wanted to know what the number means can still say no. `name`
// is what he buys.
Task<bool> AskToSpendMostAsync(MetaResourcePrice price, std::string name, Subject subject);

// Money for what is no offer: a subscription, a growth fund, an event's premium.
Task<Purchase> BuyForMoneyAsync(StoreProductId product, Poly<BackendPurchaseContent> content);

// Shows a letter, a farewell or the outcome of a purchase. Ends when the player has seen it.
Task<> ShowNewsAsync(News news);
// What nobody has waited for any more, one after the other. None: there is nothing, or it is being told already.
std::optional<Task<>> TellNews();

// A desktop has no payment sheet: the player is asked here, and nothing is charged.
void AskInPlaceOfTheStore(Store& store);

} // namespace vettle
