// Functions that buy something, for resources or for money. Each shows the whole purchase to the player: the questions,
// a missing resource, the sound, the reward screens and the reason for a failure. The task ends when the player has
// paid; the rewards appear meanwhile.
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
            NotEnough, // the player has too little and did not get more; nothing was paid
            Left,      // the player went to buy the missing resource; nothing was paid
            Cancelled,
            Refused, // the player has read the reason; nothing was paid
            Pending  // paid or waiting for approval; the workshop shows the rewards when they arrive
);

struct Purchase {
    PurchaseEnd end{};
    List<Poly<PlayerReward>> granted = Empty;

    explicit operator bool() const { return end == PurchaseEnd::Bought; }
};

struct PurchaseSettings {
    RewardSource source = {};           // for analytics: `ShopRewardSource` or `OfferRewardSource`; not used for money
    std::string missingSource = "Shop"; // names the place for analytics if a resource is missing
};

Subject SubjectOfOffer(OfferInGroup offer); // ends when the offer can no longer be bought

// Buys the offer at its price:
//     if (co_await BuyOfferAsync(offer, {.source = ShopRewardSource(config, *offer.offer)})) Refresh();
Task<Purchase> BuyOfferAsync(OfferInGroup offer, PurchaseSettings settings = {});

// Asks for confirmation if the price is more than half of the player's balance. Returns false if the player refuses.
// `name` is the name of the purchase.
Task<bool> ConfirmLargePurchaseAsync(MetaResourcePrice price, std::string name, Subject subject);

// Buys something that is not an offer, for money: a subscription, a growth fund, the premium rewards of an event.
Task<Purchase> BuyForMoneyAsync(StoreProductId product, Poly<BackendPurchaseContent> content);

// Shows a gift or the outcome of a purchase. Ends when the player has seen it.
Task<> ShowNewsAsync(News news);
// Shows all waiting news, one after the other. Returns null if there are none, or if they are already being shown.
std::optional<Task<>> ShowWaitingNews();

// For desktop computers, which have no payment dialog: the game asks the player instead, and charges nothing.
void InstallStoreDialog(Store& store);

} // namespace vettle
