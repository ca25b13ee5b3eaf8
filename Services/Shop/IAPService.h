// Purchases with real money, from opening the store to the delivery. Each payment is delivered exactly once, even if
// the connection is lost or the game ends.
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

using Payment = News; // the current state of a payment

struct StorePurchased {
    StoreProductId product = {};
    Text transaction = {};
    List<Poly<PlayerReward>> granted = Empty;
};

class IAPService : public Service {
public:
    IAPService(Store& store, ICustomAppStateManager& appState, ProgressionEventHub& hub, ILiveEventsService& liveEvents,
               BackendClient& backend, NewsService& news);

    // Null for a product that the store does not sell, and until the prices are loaded.
    const StoreProduct* TryGetStoreProductInfo(const StoreProductId& product) const;
    Event<> onPricesUpdated;

    // Opens the store. Completes when the purchase has been delivered or has failed, or when it will be delivered
    // later.
    Task<Payment> PayAsync(StoreProductId product, Poly<BackendPurchaseContent> content);

    Event<std::string> onStateChanged; // the store's state, for crash reports
    Event<StorePurchased> onPurchased; // raised for each delivery

    // Call this after the waiting tasks have ended: later results are announced as news.
    void ForgetWaiting() { _waiting.clear(); }

private:
    Task<> LoadPricesAsync();
    void OnSessionStarted();
    void OnSessionLost();
    std::optional<Payment> FindPendingPayment(const Poly<BackendPurchaseContent>& content) const;
    void ReassignOrphanedOrders();
    void ReplaceOwnedContent(SavedNews& order) const;
    void DeliverAll();
    Task<> DeliverPeriodicallyAsync();
    bool Deliver(const StorePurchase& purchase);
    void OnGranted(const PurchaseGrantedMessage& granted);
    void OnClaimed(const PurchaseClaimedMessage& claimed);
    void OnMissed(const PurchaseMissedMessage& missed);
    void OnRefused(Text transaction, PurchaseRefusal reason);
    void Finish(const Text& transaction, const List<Poly<PlayerReward>>& granted);
    bool CompletePayment(const Text& newsId, Payment payment); // returns false if no caller waits for it
    // Passes the result to the waiting caller; without one, announces it as news.
    void ReportOutcome(const Text& newsId);

    SavedNews RecreateOrder(const StorePurchase& purchase);
    const SavedNews* FindOrderOf(const Text& transaction) const;
    Poly<BackendPurchaseContent> ContentOf(const SavedNews& order) const;

    Store& _store;
    BackendClient& _backend;
    NewsService& _news;
    NewsFile& _newsFile;
    std::vector<StoreProduct> _products;
    std::map<Text, List<Poly<PlayerReward>>> _granted; // rewards by transaction, until they are claimed
    std::map<Text, Completion<Payment>> _waiting;      // waiting callers by news id
    std::set<Text> _activeDeliveries;                  // transactions that this session is delivering
    std::vector<Subscription> _subscriptions;
    Running _loading, _delivering;
};

} // namespace vettle
