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
class ILiveEventsService;
class ProgressionEventHub;
class WallClock;
enum class PurchaseRefusal;
struct PurchaseClaimedMessage;
struct PurchaseGrantedMessage;
struct PurchaseMissedMessage;

VETTLE_ENUM(PaymentEnd, Delivered = 0, Cancelled, Declined, NoStore, UnknownProduct,
            NotForSale,       // it would bring nothing now; nobody has asked for money
            WaitsForApproval, // it comes when somebody has approved it
            Late,             // paid, and it comes when the server answers again
            Kept);            // paid, and it can't be granted now: tried again until it can

// What has come of a payment so far.
struct Payment {
    PaymentEnd end{};
    Poly<BackendPurchaseContent> content = {}; // what it was for; null if nobody can tell any more
    List<Poly<PlayerReward>> granted = Empty;
    Text order = {};                         // null: nothing is kept of it
    std::shared_ptr<const void> teller = {}; // while somebody has it, nobody else tells the player
};

struct StorePurchased {
    StoreProductId product = {};
    Text transaction = {};
    List<Poly<PlayerReward>> granted = Empty;
};

// What the player wanted when he paid. It is kept until he has seen what came of it.
struct PurchaseOrder {
    Text id;
    EntityId player;
    StoreProductId product;
    Fix64 reportPrice;
    ByteArray content;             // null when the order was lost: then the product tells
    std::optional<PaymentEnd> end; // saved by its number; none while nothing has come of it
    ByteArray granted;
    bool isSeen = false; // the end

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
               ProgressionEventHub& hub, ILiveEventsService& liveEvents, BackendClient& backend);

    // None for what the store does not sell, and until it has told its prices.
    const StoreProduct* TryGetStoreProductInfo(const StoreProductId& product) const;
    Event<> onPricesUpdated;

    // Opens the store. Ends when the player has got it, or when he can go on without it.
    Task<Payment> PayAsync(StoreProductId product, Poly<BackendPurchaseContent> content);

    Event<std::string> onStateChanged; // for the reports of crashes: what the store is doing
    Event<StorePurchased> onPurchased; // each that was delivered

    // What has come of payments is told until the player has seen it, also when the game begins anew or is closed
    // before. Who has paid hears it at once, and all else where he next has time for it:
    //     while (iap.HasNews()) co_await TellOfPaymentAsync(iap.TakeNews());
    bool HasNews() const; // that nobody is telling him
    Running tellingNews;  // wherever he is: one after the other
    Payment TakeNews();
    void NoteSeen(const Payment& payment);
    bool HasGoneOn(const Text& order, PaymentEnd told) const; // since then
    Event<> onNews;
    Payment Keep(Payment bought);              // until it was seen, too, though no store was asked
    void ForgetWaiting() { _waiting.clear(); } // their flows have ended: what comes now is news

    struct Telling { // of what a reward screen can't show
        std::function<bool(const BackendPurchaseContent&)> isOf;
        std::function<Task<>(Payment)> tellAsync; // all of it
    };
    std::vector<Telling> tellings; // each feature enters its own

private:
    Task<> LoadPricesAsync();
    void OnSessionStarted();
    void OnSessionLost();
    std::optional<Payment> FindOnItsWay(const Poly<BackendPurchaseContent>& content) const;
    void TakeOverOrders();
    void DeliverAll();
    Task<> DeliverNowAndThenAsync();
    bool Deliver(const StorePurchase& purchase);
    void OnGranted(const PurchaseGrantedMessage& granted);
    void OnClaimed(const PurchaseClaimedMessage& claimed);
    void OnMissed(const PurchaseMissedMessage& missed);
    void OnRefused(Text transaction, PurchaseRefusal why);
    void Finish(const Text& transaction, const List<Poly<PlayerReward>>& granted);
    bool Answer(const Text& order, Payment payment); // false when nobody waits for it
    // False when it was known.
    bool NoteEnd(const Text& order, PaymentEnd end, const List<Poly<PlayerReward>>& granted = Empty);
    void Tell(const Text& order); // whoever waits for it, and else everybody
    const PurchaseOrder* FindNews() const;
    Payment Read(const PurchaseOrder& order);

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
    std::map<Text, List<Poly<PlayerReward>>> _granted;  // by transaction, until it is claimed
    std::map<Text, Completion<Payment>> _waiting;       // by order
    std::map<Text, std::weak_ptr<const void>> _tellers; // by order
    std::set<Text> _onTheWay;                           // transactions of this session
    std::vector<Subscription> _subscriptions;
    Running _loading, _delivering;
};

} // namespace vettle
