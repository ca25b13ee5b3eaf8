#include "Services/Shop/IAPService.h"

#include "Platform/Backend/Session.h"
#include "Platform/Engine/Core/Log.h"
#include "Platform/Engine/Core/Waits.h"
#include "Platform/Model/PlatformActions.h"
#include "Platform/Records/Bytes.h"
#include "Services/Events/ProgressionEventHub.h"
#include "Services/Session/BackendClient.h"
#include "Services/Session/ICustomAppStateManager.h"
#include "Services/Session/ILiveEventsService.h"
#include "Services/StaticData/StaticData.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Rewards/RewardConversions.h"
#include "SharedCode/Shop/ProductContents.h"
#include "SharedCode/Shop/ShopActions.h"
#include "SharedCode/Tutorial/TutorialData.h"

namespace vettle {

static constexpr Duration kDeliveryInterval = std::chrono::minutes(1);
static constexpr Duration kPriceRequestInterval = std::chrono::seconds(30);
static constexpr Duration kMaxDeliveryWait = std::chrono::seconds(5); // a later delivery is announced as news

IAPService::IAPService(Store& store, ICustomAppStateManager& appState, ProgressionEventHub& hub,
                       ILiveEventsService& liveEvents, BackendClient& backend, NewsService& news)
    : _store(store), _backend(backend), _news(news), _newsFile(news.file) {
    using Self = IAPService;
    _subscriptions.push_back(appState.onSessionStarted.Listen<&Self::OnSessionStarted>(*this));
    _subscriptions.push_back(appState.onSessionLost.Listen([this](const auto&) { OnSessionLost(); }));
    _subscriptions.push_back(_store.approved.Listen<&Self::DeliverAll>(*this));
    // Some purchases can be delivered only during an event.
    _subscriptions.push_back(liveEvents.onEventsChanged.Listen<&Self::DeliverAll>(*this));
    _subscriptions.push_back(hub.Listen<&Self::OnGranted>(*this));
    _subscriptions.push_back(hub.Listen<&Self::OnClaimed>(*this));
    _subscriptions.push_back(hub.Listen<&Self::OnMissed>(*this));
    _subscriptions.push_back(backend.Connection().purchaseRefused.Listen<&Self::OnRefused>(*this));
}

const StoreProduct* IAPService::TryGetStoreProductInfo(const StoreProductId& product) const {
    const auto found = std::ranges::find(_products, product.String(), &StoreProduct::id);
    return found == _products.end() ? nullptr : &*found;
}

Task<> IAPService::LoadPricesAsync() {
    while (true) {
        std::vector<StoreProduct> products = co_await _store.LoadProductsAsync();
        if (!products.empty()) _products = std::move(products);
        onPricesUpdated.Raise();
        onStateChanged.Raise(_products.empty() ? "out of reach" : "ready");
        if (!_products.empty()) co_return;
        co_await Delay(kPriceRequestInterval, Clock::Real); // the store can't be reached
    }
}

void IAPService::OnSessionStarted() {
    _loading = Running(LoadPricesAsync());
    DeliverAll();
    _delivering = Running(DeliverPeriodicallyAsync());
}

// Callers that wait for a payment continue without it. The next session delivers the purchase.
void IAPService::OnSessionLost() {
    _delivering.End();
    _activeDeliveries.clear();
    _granted.clear();
    for (const StorePurchase& purchase : _store.Unfinished())
        if (purchase.isPaid) CompletePayment(purchase.order, {PaymentEnd::Late});
}

// Returns a pending payment that makes this one useless: it pays for the same content, or its delivery prevents that of
// `content`. An example is a second premium track of the same chapter.
std::optional<Payment> IAPService::FindPendingPayment(const Poly<BackendPurchaseContent>& content) const {
    PlayerModel later = _backend.Player();
    const std::string bytes = ToBytes(content, ContentPass(later));
    const auto* const offer = content.As<OfferPurchaseContent>();
    Payment latest{PaymentEnd::NotForSale};
    for (const StorePurchase& purchase : _store.Unfinished()) {
        const SavedNews* const order = _newsFile.Find(purchase.order);
        if (!order || order->player != later.playerId) continue;
        latest.id = order->id;
        latest.end = order->end == PaymentEnd::Kept ? PaymentEnd::Kept
                     : purchase.isPaid              ? PaymentEnd::Late
                                                    : PaymentEnd::WaitsForApproval;
        if (order->content.View() == bytes) return latest;
        try {
            ApplyPurchaseAction ordered;
            ordered.content = ContentOf(*order);
            // The rewards of an offer may have been drawn again since the order, so its bytes may differ.
            const auto* const other = ordered.content.As<OfferPurchaseContent>();
            if (offer && other && offer->groupId == other->groupId && offer->offerId == other->offerId) return latest;
            if (ordered.Run(later, false) == PlatformResult::Success) (void)ordered.Run(later, true);
        } catch (const std::exception&) { // a newer version of the game may be able to read the order
        }
    }
    return content->CanBeDelivered(later) ? std::nullopt : std::optional(latest);
}

Task<Payment> IAPService::PayAsync(StoreProductId product, Poly<BackendPurchaseContent> content) {
    if (!_backend.Connection().CanDeliver(*content)) co_return Payment{PaymentEnd::NotForSale};
    if (const auto before = FindPendingPayment(content)) co_return *before;
    if (const auto answer = _backend.Connection().faults.Take("store"))
        _store.nextAnswer = FromName<StoreAnswer>(*answer);
    if (_products.empty()) _products = co_await _store.LoadProductsAsync(); // the store could not be reached before
    const StoreProduct* const info = TryGetStoreProductInfo(product);

    SavedNews order;
    order.player = _backend.Player().playerId;
    order.product = product;
    if (info) order.reportPrice = info->reportPrice;
    order.content.bytes = Text(ToBytes(content, ContentPass(_backend.Player())));
    const Text id = _newsFile.Add(std::move(order));
    if (!_newsFile.Save()) { // without a saved order, the player might pay and receive nothing
        _newsFile.Remove(id);
        co_return Payment{PaymentEnd::NoStore};
    }
    const Task<Payment> payment = _waiting[id].Result();
    onStateChanged.Raise("paying for " + product.String());
    StoreAnswer answer = StoreAnswer::NoStore;
    try {
        answer = co_await _store.BuyAsync(product.String(), id.String());
    } catch (const Cancelled&) { // the store's dialog was closed with the session
        answer = StoreAnswer::Cancelled;
    } catch (const std::exception&) {
        LogException(std::current_exception(), "paying");
    }
    onStateChanged.Raise(std::string(ToName(answer)) + " " + product.String());
    if (answer == StoreAnswer::Paid) {
        const StorePurchase* const paid = FindFirst(_store.Unfinished(), &StorePurchase::order, id);
        if (!paid || !Deliver(*paid)) CompletePayment(id, {PaymentEnd::Late});
        const Running timeout(
            CallLater(kMaxDeliveryWait, [this, id] { CompletePayment(id, {PaymentEnd::Late}); }, Clock::Real));
        co_return co_await payment;
    }
    if (answer == StoreAnswer::Cancelled) _newsFile.Remove(id);
    if (answer == StoreAnswer::Cancelled || answer == StoreAnswer::WaitsForApproval) {
        _waiting.erase(id);
        if (answer == StoreAnswer::Cancelled) co_return Payment{PaymentEnd::Cancelled};
        co_return Payment{.end = PaymentEnd::WaitsForApproval, .id = id};
    }
    _news.RecordOutcome(id, answer == StoreAnswer::Declined  ? PaymentEnd::Declined
                            : answer == StoreAnswer::NoStore ? PaymentEnd::NoStore
                                                             : PaymentEnd::UnknownProduct);
    ReportOutcome(id);
    co_return co_await payment;
}

// A purchase that can't be delivered at the start of a session may be possible later, for example when the next chapter
// is open.
Task<> IAPService::DeliverPeriodicallyAsync() {
    while (true) {
        co_await Delay(kDeliveryInterval, Clock::Real);
        DeliverAll();
    }
}

// If the player has given up one saved game for another, the remaining player receives the orders of both.
void IAPService::ReassignOrphanedOrders() {
    bool isAny = false;
    for (SavedNews& order : _newsFile.All()) {
        if (order.end == PaymentEnd::Delivered || _backend.Connection().IsReachable(order.player)) continue;
        order.player = _backend.Player().playerId;
        ReplaceOwnedContent(order);
        isAny = true;
    }
    if (isAny) _newsFile.Save();
}

// Replaces content that the player can't own twice, such as a growth fund.
void IAPService::ReplaceOwnedContent(SavedNews& order) const {
    try {
        const auto replacement = FindReplacementContent(*ContentOf(order), _backend.Player());
        if (replacement) order.content.bytes = Text(ToBytes(replacement, ContentPass(_backend.Player())));
    } catch (const std::exception&) { // a newer version of the game may be able to read the order
    }
}

void IAPService::DeliverAll() {
    if (!_backend.Connection().IsConnected()) return; // the next session may belong to another player
    ReassignOrphanedOrders();
    const List<StorePurchase> unfinished = _store.Unfinished();
    for (const StorePurchase& purchase : unfinished)
        if (purchase.isPaid) Deliver(purchase);
}

bool IAPService::Deliver(const StorePurchase& purchase) {
    const PlayerModel* const player = _backend.PlayerUnchecked();
    if (!player || !_backend.Connection().IsConnected()) return false; // the next session may belong to another player
    const SavedNews* const known = _newsFile.Find(purchase.order);
    const SavedNews order = known ? *known : RecreateOrder(purchase);
    if (order.player != player->playerId) return false;
    if (!player->Tutorial().IsLastPhaseCompleted()) return false; // until then, lessons overwrite what the player owns
    if (!_activeDeliveries.insert(purchase.transaction).second) return true;
    try {
        _backend.Connection().Purchase(ContentOf(order), order.product, order.reportPrice, purchase.transaction);
    } catch (const std::exception& error) { // the order may come from a newer version of the game
        LogError(Format("The order for payment {0} is unreadable: {1}", purchase.transaction, error.what()));
        OnRefused(purchase.transaction, PurchaseRefusal::CannotBeGranted);
    }
    return true;
}

// Creates a new order for a payment whose order was lost. Its content is found by the product.
SavedNews IAPService::RecreateOrder(const StorePurchase& purchase) {
    LogError(Format("Payment {0} has no order; its product decides what the player receives", purchase.transaction));
    const StoreProductId product(purchase.product.String());
    const StoreProduct* const info = TryGetStoreProductInfo(product);
    SavedNews order;
    order.id = purchase.order;
    order.player = _backend.Player().playerId;
    order.product = product;
    if (info) order.reportPrice = info->reportPrice;
    _newsFile.All().Add(order);
    _newsFile.Save();
    return order;
}

Poly<BackendPurchaseContent> IAPService::ContentOf(const SavedNews& order) const {
    if (order.content.IsNull()) {
        if (Poly<BackendPurchaseContent> found = FindDeliverableContent(order.product, _backend.Player())) return found;
        throw std::runtime_error("the configuration has no content for this product that the player can receive");
    }
    return FromBytes<Poly<BackendPurchaseContent>>(order.content.View(), ContentPass(_backend.Player()));
}

void IAPService::OnGranted(const PurchaseGrantedMessage& granted) { _granted[granted.transactionId] = granted.rewards; }

void IAPService::OnClaimed(const PurchaseClaimedMessage& claimed) {
    const auto granted = _granted.find(claimed.transactionId);
    List<Poly<PlayerReward>> rewards = Empty;
    if (granted != _granted.end()) rewards = std::move(granted->second);
    _granted.erase(claimed.transactionId);
    Finish(claimed.transactionId, std::move(rewards));
}

void IAPService::OnMissed(const PurchaseMissedMessage& missed) {
    OnRefused(missed.transactionId, PurchaseRefusal::CannotBeGranted);
}

void IAPService::OnRefused(Text transaction, PurchaseRefusal reason) {
    _activeDeliveries.erase(transaction);
    const SavedNews* const order = FindOrderOf(transaction);
    if (!order) return;
    if (reason == PurchaseRefusal::WasGranted)
        return Finish(transaction, AsPlayerRewards(ContentOf(*order)->PurchaseRewards()));
    if (reason == PurchaseRefusal::NoConnection) return (void)CompletePayment(order->id, {PaymentEnd::Late});
    const Text id = order->id;
    if (_news.RecordOutcome(id, PaymentEnd::Kept)) ReportOutcome(id);
}

// Tells the store only after the delivery has been saved.
void IAPService::Finish(const Text& transaction, const List<Poly<PlayerReward>>& granted) {
    const SavedNews* const found = FindOrderOf(transaction);
    if (!found) return;
    const SavedNews order = *found;
    const bool isSaved = _backend.Connection().Save();
    _activeDeliveries.erase(transaction); // if saving has failed, the delivery is repeated a minute later
    const bool isNews = _news.RecordOutcome(order.id, PaymentEnd::Delivered, granted);
    if (isSaved) {
        _store.Finish(transaction);
        if (!isNews && order.isSeen) _newsFile.Remove(order.id);
    }
    if (!isNews) return;
    ReportOutcome(order.id);
    onPurchased.Raise({.product = order.product, .transaction = transaction, .granted = granted});
}

bool IAPService::CompletePayment(const Text& newsId, Payment payment) {
    auto waiting = _waiting.extract(newsId);
    if (!waiting) return false;
    payment.id = newsId;
    waiting.mapped().Complete(std::move(payment));
    return true;
}

void IAPService::ReportOutcome(const Text& newsId) {
    const SavedNews* const order = _newsFile.Find(newsId);
    if (order && !CompletePayment(newsId, _news.TakeNewsOf(*order))) _news.onNews.Raise();
}

const SavedNews* IAPService::FindOrderOf(const Text& transaction) const {
    const StorePurchase* const purchase = FindFirst(_store.Unfinished(), &StorePurchase::transaction, transaction);
    return purchase ? _newsFile.Find(purchase->order) : nullptr;
}

} // namespace vettle
