// What is bought with money, from the store's sheet to what the player has got for it: exactly once, whatever happens
// to the connection or the game.
#pragma once

#include "Platform/Device/Store.h"
#include "Services/Player/NewsService.h"

namespace vettle {

class BackendClient;
class ICustomAppStateManager;
class ILiveEventsService;
class ProgressionEventHub;
enum class PurchaseRefusal;
struct PurchaseClaimedMessage;
struct PurchaseGrantedMessage;
struct PurchaseMissedMessage;

using Payment = News; // what has come of it so far

struct StorePurchased {
    StoreProductId product = {};
    Text transaction = {};
    List<Poly<PlayerReward>> granted = Empty;
};

class IAPService : public Service {
public:
    IAPService(Store& store, ICustomAppStateManager& appState, ProgressionEventHub& hub, ILiveEventsService& liveEvents,
               BackendClient& backend, NewsService& news);

    // None for what the store does not sell, and until it has told its prices.
    const StoreProduct* TryGetStoreProductInfo(const StoreProductId& product) const;
    Event<> onPricesUpdated;

    // Opens the store. Ends when the player has got it, or when he can go on without it.
    Task<Payment> PayAsync(StoreProductId product, Poly<BackendPurchaseContent> content);

    Event<std::string> onStateChanged; // for the reports of crashes: what the store is doing
    Event<StorePurchased> onPurchased; // each that was delivered

    void ForgetWaiting() { _waiting.clear(); } // their flows have ended: what comes now is news

private:
    Task<> LoadPricesAsync();
    void OnSessionStarted();
    void OnSessionLost();
    std::optional<Payment> FindOnItsWay(const Poly<BackendPurchaseContent>& content) const;
    void TakeOverOrders();
    void ReplaceWhatHeHas(SavedNews& order) const;
    void DeliverAll();
    Task<> DeliverNowAndThenAsync();
    bool Deliver(const StorePurchase& purchase);
    void OnGranted(const PurchaseGrantedMessage& granted);
    void OnClaimed(const PurchaseClaimedMessage& claimed);
    void OnMissed(const PurchaseMissedMessage& missed);
    void OnRefused(Text transaction, PurchaseRefusal why);
    void Finish(const Text& transaction, const List<Poly<PlayerReward>>& granted);
    bool Answer(const Text& newsId, Payment payment); // false when nobody waits for it
    void Tell(const Text& newsId);                    // whoever waits for it, and else everybody

    SavedNews Reorder(const StorePurchase& purchase);
    const SavedNews* FindOrderOf(const Text& transaction) const;
    Poly<BackendPurchaseContent> ContentOf(const SavedNews& order) const;

    Store& _store;
    BackendClient& _backend;
    NewsService& _news;
    NewsFile& _newsFile;
    std::vector<StoreProduct> _products;
    std::map<Text, List<Poly<PlayerReward>>> _granted; // by transaction, until it is claimed
    std::map<Text, Completion<Payment>> _waiting;      // by news id
    std::set<Text> _onTheWay;                          // transactions of this session
    std::vector<Subscription> _subscriptions;
    Running _loading, _delivering;
};

} // namespace vettle
