// What is bought with money, from the store's sheet to what the player has got for it: exactly once, whatever happens
// to the connection or the game.
#pragma once

#include "Platform/Device/Store.h"
#include "Platform/Model/PurchaseContent.h"
#include "Platform/Values/ByteArray.h"
#include "Platform/Values/EntityId.h"
#include "SharedCode/Rewards/PlayerReward.h"

namespace vettle {

class BackendClient;
class ICustomAppStateManager;
class ProgressionEventHub;
class WallClock;
enum class PurchaseRefusal;
struct PurchaseClaimedMessage;
struct PurchaseGrantedMessage;
struct PurchaseMissedMessage;

VETTLE_ENUM(PaymentEnd, Delivered = 0, Cancelled, Declined, NoStore, UnknownProduct,
            NotForSale,       // it would bring nothing now; nobody has asked for money
            WaitsForApproval, // it comes when somebody has approved it
            Late,             // paid, and it comes with the next session
            Kept);            // paid, and it can't be granted now: tried again at each session

struct Payment {
    PaymentEnd end{};
    List<Poly<PlayerReward>> granted = Empty;
};

struct StorePurchased {
    StoreProductId product = {};
    Text transaction = {};
    List<Poly<PlayerReward>> granted = Empty;
    PaymentEnd end = PaymentEnd::Delivered;
};

// What the player wanted when he paid. It is kept until he has got it.
struct PurchaseOrder {
    Text id;
    EntityId player;
    StoreProductId product;
    Fix64 reportPrice;
    ByteArray content;        // null when the order was lost: then the product tells
    bool isKeptKnown = false; // the player has been told that it can't be granted yet

    static void Describe(Record<PurchaseOrder>& record);
};

struct PurchaseOrders {
    int lastNumber = 0;
    List<PurchaseOrder> all = Empty;

    static void Describe(Record<PurchaseOrders>& record);
};

class IAPService : public Service {
public:
    IAPService(Store& store, Files& files, const WallClock& clock, ICustomAppStateManager& appState,
               ProgressionEventHub& hub, BackendClient& backend);

    // None for what the store does not sell, and until it has told its prices.
    const StoreProduct* TryGetStoreProductInfo(const StoreProductId& product) const;
    Event<> onPricesUpdated;

    // Opens the store. Ends when the player has got it, or when he can go on without it.
    Task<Payment> PayAsync(StoreProductId product, Poly<BackendPurchaseContent> content);

    Event<std::string> onStateChanged; // for the reports of crashes: what the store is doing
    Event<StorePurchased> onPurchased; // each that was delivered
    // What nobody has waited for any more, for the workshop to tell. It stays until the player has seen it.
    const std::vector<StorePurchased>& Late() const { return _late; }
    void TellLater(StorePurchased purchase) {
        _late.push_back(std::move(purchase));
        onLate.Raise();
    }
    void ForgetLate(const StorePurchased& shown) {
        std::erase_if(_late, [&](const StorePurchased& late) {
            return late.transaction == shown.transaction && late.end == shown.end;
        });
    }
    Event<> onLate;
    void ForgetWaiting() { _waiting.clear(); } // their flows have ended: what comes now is late

private:
    Task<> LoadPricesAsync();
    void OnSessionStarted();
    void OnSessionLost();
    bool IsOnItsWay(const Poly<BackendPurchaseContent>& content) const;
    void DeliverAll();
    Task<> DeliverNowAndThenAsync();
    bool Deliver(const StorePurchase& purchase);
    void OnGranted(const PurchaseGrantedMessage& granted);
    void OnClaimed(const PurchaseClaimedMessage& claimed);
    void OnMissed(const PurchaseMissedMessage& missed);
    void OnRefused(Text transaction, PurchaseRefusal why);
    void Finish(const Text& transaction, List<Poly<PlayerReward>> granted);
    bool Answer(const Text& order, Payment payment); // false when nobody waits for it

    void ReadOrders();
    PurchaseOrder Reorder(const StorePurchase& purchase);
    PurchaseOrder* FindOrder(const Text& id);
    PurchaseOrder* FindOrderOf(const Text& transaction);
    Poly<BackendPurchaseContent> ContentOf(const PurchaseOrder& order) const;
    void Forget(const Text& order);
    bool SaveOrders();

    Store& _store;
    Files& _files;
    const WallClock& _clock;
    BackendClient& _backend;
    std::vector<StoreProduct> _products;
    PurchaseOrders _orders;
    std::map<Text, List<Poly<PlayerReward>>> _granted; // by transaction, until it is claimed
    std::map<Text, Completion<Payment>> _waiting;      // by order
    std::set<Text> _onTheWay, _delivered;              // transactions of this session, and of this run
    std::vector<StorePurchased> _late;
    std::vector<Subscription> _subscriptions;
    Running _loading, _delivering;
};

} // namespace vettle
