#include "Services/Shop/IAPService.h"

#include "Platform/Backend/SealedFile.h"
#include "Platform/Backend/Session.h"
#include "Platform/Engine/Core/Files.h"
#include "Platform/Engine/Core/Log.h"
#include "Platform/Engine/Core/Waits.h"
#include "Platform/Engine/Core/WallClock.h"
#include "Platform/Model/PlatformActions.h"
#include "Platform/Records/Bytes.h"
#include "Services/Events/ProgressionEventHub.h"
#include "Services/Session/BackendClient.h"
#include "Services/Session/ICustomAppStateManager.h"
#include "Services/Session/ILiveEventsService.h"
#include "Services/StaticData/StaticData.h"
#include "SharedCode/Config/CoreOptions.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Rewards/RewardConversions.h"
#include "SharedCode/Shop/ProductContents.h"
#include "SharedCode/Shop/ShopActions.h"
#include "SharedCode/Tutorial/TutorialData.h"

namespace vettle {

static constexpr TwoFiles kOrdersFiles{"orders", "orders.copy"};
static constexpr Pass kOrdersPass{.purpose = Purpose::Persisted};
static constexpr int kMostOrders = 100; // of which the store has told no end
static constexpr Duration kBetweenDeliveries = std::chrono::minutes(1);
static constexpr Duration kBetweenPriceRequests = std::chrono::seconds(30);
static constexpr Duration kWaitForDelivery = std::chrono::seconds(5); // then it is news when it comes

static Pass ContentPass(const PlayerModel& player) {
    return {.purpose = Purpose::Persisted, .version = kLogicVersion, .resolver = &player.Config()};
}

IAPService::IAPService(Store& store, Files& files, const WallClock& clock, ICustomAppStateManager& appState,
                       ProgressionEventHub& hub, ILiveEventsService& liveEvents, BackendClient& backend)
    : _store(store), _files(files), _clock(clock), _backend(backend) {
    ReadOrders();
    using Self = IAPService;
    _subscriptions.push_back(appState.onSessionStarted.Listen<&Self::OnSessionStarted>(*this));
    _subscriptions.push_back(appState.onSessionLost.Listen([this](const auto&) { OnSessionLost(); }));
    _subscriptions.push_back(_store.approved.Listen<&Self::DeliverAll>(*this));
    _subscriptions.push_back(liveEvents.onEventsChanged.Listen<&Self::DeliverAll>(*this)); // some of it waits for one
    _subscriptions.push_back(hub.Listen<&Self::OnGranted>(*this));
    _subscriptions.push_back(hub.Listen<&Self::OnClaimed>(*this));
    _subscriptions.push_back(hub.Listen<&Self::OnMissed>(*this));
    _subscriptions.push_back(backend.Connection().purchaseRefused.Listen<&Self::OnRefused>(*this));
}

void IAPService::ReadOrders() {
    ReadEither(_files, kOrdersFiles, [this](const std::string& saved) {
        try {
            _orders = FromBytes<PurchaseOrders>(saved, kOrdersPass);
            return true;
        } catch (const std::exception& error) {
            LogError(Format("What was paid for can't be read: {0}", error.what()));
            return false;
        }
    });
}

const StoreProduct* IAPService::TryGetStoreProductInfo(const StoreProductId& product) const {
    const auto found = std::ranges::find(_products, product.AsText().String(), &StoreProduct::id);
    return found == _products.end() ? nullptr : &*found;
}

Task<> IAPService::LoadPricesAsync() {
    while (true) {
        std::vector<StoreProduct> products = co_await _store.LoadProductsAsync();
        if (!products.empty()) _products = std::move(products);
        onPricesUpdated.Raise();
        onStateChanged.Raise(_products.empty() ? "out of reach" : "ready");
        if (!_products.empty()) co_return;
        co_await Delay(kBetweenPriceRequests, Clock::Real); // the store is out of reach
    }
}

void IAPService::OnSessionStarted() {
    _loading = Running(LoadPricesAsync());
    DeliverAll();
    _delivering = Running(DeliverNowAndThenAsync());
}

// Whoever waits goes on; the next session brings it.
void IAPService::OnSessionLost() {
    _delivering.End();
    _onTheWay.clear();
    _granted.clear();
    for (const StorePurchase& purchase : _store.Unfinished())
        if (purchase.isPaid) Answer(purchase.order, {PaymentEnd::Late});
}

// The same again, or what would bring nothing when he has got what he has ordered before: another premium of a chapter.
std::optional<Payment> IAPService::FindOnItsWay(const Poly<BackendPurchaseContent>& content) const {
    PlayerModel later = _backend.Player();
    const std::string bytes = ToBytes(content, ContentPass(later));
    const auto* const offer = content.As<OfferPurchaseContent>();
    Payment latest{PaymentEnd::NotForSale};
    for (const StorePurchase& purchase : _store.Unfinished()) {
        const PurchaseOrder* const order = FindFirst(_orders.all, &PurchaseOrder::id, purchase.order);
        if (!order || order->player != later.playerId) continue;
        latest.order = order->id;
        latest.end = order->end == PaymentEnd::Kept ? PaymentEnd::Kept
                     : purchase.isPaid              ? PaymentEnd::Late
                                                    : PaymentEnd::WaitsForApproval;
        if (order->content.View() == bytes) return latest;
        try {
            ApplyPurchaseAction ordered;
            ordered.content = ContentOf(*order);
            const auto* const other = ordered.content.As<OfferPurchaseContent>(); // its rewards may be drawn anew
            if (offer && other && offer->groupId == other->groupId && offer->offerId == other->offerId) return latest;
            if (ordered.Run(later, false) == PlatformResult::Success) (void)ordered.Run(later, true);
        } catch (const std::exception&) { // it waits for a build that can read it
        }
    }
    return content->CanBeDelivered(later) ? std::nullopt : std::optional(latest);
}

Task<Payment> IAPService::PayAsync(StoreProductId product, Poly<BackendPurchaseContent> content) {
    if (!_backend.Connection().CanDeliver(*content)) co_return Payment{PaymentEnd::NotForSale};
    if (const auto before = FindOnItsWay(content)) co_return *before;
    if (const auto answer = _backend.Connection().faults.Take("store"))
        _store.nextAnswer = FromName<StoreAnswer>(*answer);
    if (_products.empty()) _products = co_await _store.LoadProductsAsync(); // it was out of reach until now
    const StoreProduct* const info = TryGetStoreProductInfo(product);

    PurchaseOrder order;
    order.id = Text(Format("{0}-{1}", TicksOf(_clock.UtcNow()), ++_orders.lastNumber));
    order.player = _backend.Player().playerId;
    order.product = product;
    if (info) order.reportPrice = info->reportPrice;
    order.content.bytes = Text(ToBytes(content, ContentPass(_backend.Player())));
    const Text id = order.id;
    _orders.all.Add(std::move(order));
    if (!SaveOrders()) { // nobody is asked for money whose order may get lost
        Forget(id);
        co_return Payment{PaymentEnd::NoStore};
    }
    const Task<Payment> payment = _waiting[id].Result();
    onStateChanged.Raise("paying for " + product.AsText().String());
    StoreAnswer answer = StoreAnswer::NoStore;
    try {
        answer = co_await _store.BuyAsync(product.AsText().String(), id.String());
    } catch (const Cancelled&) { // the question went with the session
        answer = StoreAnswer::Cancelled;
    } catch (const std::exception&) {
        LogException(std::current_exception(), "paying");
    }
    onStateChanged.Raise(std::string(ToName(answer)) + " " + product.AsText().String());
    if (answer == StoreAnswer::Paid) {
        const StorePurchase* const paid = FindFirst(_store.Unfinished(), &StorePurchase::order, id);
        if (!paid || !Deliver(*paid)) Answer(id, {PaymentEnd::Late});
        const Running patience(
            CallLater(kWaitForDelivery, [this, id] { Answer(id, {PaymentEnd::Late}); }, Clock::Real));
        co_return co_await payment;
    }
    if (answer == StoreAnswer::Cancelled) Forget(id);
    if (answer == StoreAnswer::Cancelled || answer == StoreAnswer::WaitsForApproval) {
        _waiting.erase(id);
        if (answer == StoreAnswer::Cancelled) co_return Payment{PaymentEnd::Cancelled};
        co_return Payment{.end = PaymentEnd::WaitsForApproval, .order = id};
    }
    NoteEnd(id, answer == StoreAnswer::Declined  ? PaymentEnd::Declined
                : answer == StoreAnswer::NoStore ? PaymentEnd::NoStore
                                                 : PaymentEnd::UnknownProduct);
    Tell(id);
    co_return co_await payment;
}

// What can't be granted at the start of a session may be a minute later, when the next chapter is open.
Task<> IAPService::DeliverNowAndThenAsync() {
    while (true) {
        co_await Delay(kBetweenDeliveries, Clock::Real);
        DeliverAll();
    }
}

// Who was given up for another player never comes back: what he had still to get is for the one who was kept.
void IAPService::TakeOverOrders() {
    const PlayerModel* const player = _backend.PlayerUnchecked();
    if (!player) return;
    bool isAny = false;
    for (PurchaseOrder& order : _orders.all) {
        if (order.end == PaymentEnd::Delivered || _backend.Connection().IsInReach(order.player)) continue;
        order.player = player->playerId;
        isAny = true;
    }
    if (isAny) SaveOrders();
}

void IAPService::DeliverAll() {
    TakeOverOrders();
    const List<StorePurchase> unfinished = _store.Unfinished();
    for (const StorePurchase& purchase : unfinished)
        if (purchase.isPaid) Deliver(purchase);
}

bool IAPService::Deliver(const StorePurchase& purchase) {
    PlayerModel* const player = _backend.PlayerUnchecked();
    if (!player || !_backend.Connection().IsConnected()) return false; // the next session may be another player's
    const PurchaseOrder* const known = FindOrder(purchase.order);
    const PurchaseOrder order = known ? *known : Reorder(purchase);
    if (order.player != player->playerId) return false;
    if (!player->Tutorial().IsLastPhaseCompleted()) return false; // until then lessons set what he owns
    if (!_onTheWay.insert(purchase.transaction).second) return true;
    try {
        _backend.Connection().Purchase(ContentOf(order), order.product, order.reportPrice, purchase.transaction);
    } catch (const std::exception& error) { // of a later version of the game, perhaps
        LogError(Format("What {0} was paid for can't be read: {1}", purchase.transaction, error.what()));
        OnRefused(purchase.transaction, PurchaseRefusal::CannotBeGranted);
    }
    return true;
}

// The order is lost, but not what was paid.
PurchaseOrder IAPService::Reorder(const StorePurchase& purchase) {
    LogError(Format("Nobody knows what {0} was paid for", purchase.transaction));
    const StoreProductId product(purchase.product.String());
    const StoreProduct* const info = TryGetStoreProductInfo(product);
    PurchaseOrder order;
    order.id = purchase.order;
    order.player = _backend.Player().playerId;
    order.product = product;
    if (info) order.reportPrice = info->reportPrice;
    _orders.all.Add(order);
    SaveOrders();
    return order;
}

Poly<BackendPurchaseContent> IAPService::ContentOf(const PurchaseOrder& order) const {
    if (order.content.IsNull()) {
        if (Poly<BackendPurchaseContent> found = FindContentOf(order.product, _backend.Player())) return found;
        throw std::runtime_error("the product stands for nothing that the player can be given");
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

void IAPService::OnRefused(Text transaction, PurchaseRefusal why) {
    _onTheWay.erase(transaction);
    PurchaseOrder* const order = FindOrderOf(transaction);
    if (!order) return;
    if (why == PurchaseRefusal::WasGranted)
        return Finish(transaction, AsPlayerRewards(ContentOf(*order)->PurchaseRewards()));
    if (why == PurchaseRefusal::NoConnection) return (void)Answer(order->id, {PaymentEnd::Late});
    const Text id = order->id;
    if (NoteEnd(id, PaymentEnd::Kept)) Tell(id);
}

// The store hears of it when nothing can take it from the player any more.
void IAPService::Finish(const Text& transaction, const List<Poly<PlayerReward>>& granted) {
    const PurchaseOrder* const found = FindOrderOf(transaction);
    if (!found) return;
    const PurchaseOrder order = *found;
    const bool isNews = NoteEnd(order.id, PaymentEnd::Delivered, granted);
    if (_backend.Connection().HasSaved()) {
        _store.Finish(transaction);
        if (!isNews && order.isSeen) Forget(order.id);
    }
    if (!isNews) return;
    Tell(order.id);
    onPurchased.Raise({.product = order.product, .transaction = transaction, .granted = granted});
}

bool IAPService::Answer(const Text& order, Payment payment) {
    auto waiting = _waiting.extract(order);
    if (!waiting) return false;
    payment.order = order;
    waiting.mapped().Complete(std::move(payment));
    return true;
}

bool IAPService::NoteEnd(const Text& id, PaymentEnd end, const List<Poly<PlayerReward>>& granted) {
    PurchaseOrder* const order = FindOrder(id);
    if (!order || order->end == end) return false;
    order->end = end;
    order->granted.bytes = Text(ToBytes(granted, ContentPass(_backend.Player())));
    order->isSeen = false;
    SaveOrders();
    return true;
}

void IAPService::Tell(const Text& id) {
    const PurchaseOrder* const order = FindOrder(id);
    if (order && !Answer(id, Read(*order))) onNews.Raise();
}

const PurchaseOrder* IAPService::FindNews() const {
    const PlayerModel* const player = _backend.PlayerUnchecked();
    for (const PurchaseOrder& order : _orders.all) {
        const auto teller = _tellers.find(order.id);
        const bool isTold = teller != _tellers.end() && !teller->second.expired();
        if (player && order.player == player->playerId && order.end && !order.isSeen && !isTold) return &order;
    }
    return nullptr;
}

bool IAPService::HasNews() const { return FindNews() != nullptr; }
Payment IAPService::TakeNews() { return Read(*FindNews()); }

Payment IAPService::Read(const PurchaseOrder& order) {
    Payment payment{.end = *order.end, .order = order.id, .teller = std::make_shared<int>()};
    _tellers[order.id] = payment.teller;
    try {
        payment.granted = FromBytes<List<Poly<PlayerReward>>>(order.granted.View(), ContentPass(_backend.Player()));
        if (!order.content.IsNull()) payment.content = ContentOf(order);
    } catch (const std::exception& error) { // he has got it, whatever it was
        LogError(Format("What came of order {0} can't be read: {1}", order.id, error.what()));
    }
    return payment;
}

bool IAPService::HasGoneOn(const Text& order, PaymentEnd told) const {
    const PurchaseOrder* const known = FindFirst(_orders.all, &PurchaseOrder::id, order);
    return known && known->end && known->end != told;
}

void IAPService::NoteSeen(const Payment& payment) {
    PurchaseOrder* const order = FindOrder(payment.order);
    if (!order || order->end != payment.end) return; // it has gone on since
    order->isSeen = true;
    if (FindFirst(_store.Unfinished(), &StorePurchase::order, order->id))
        SaveOrders();
    else
        Forget(payment.order);
}

Payment IAPService::Keep(Payment bought) {
    _backend.Connection().Save(); // nobody is told of what he has lost again
    PurchaseOrder order;
    order.id = Text(Format("{0}-{1}", TicksOf(_clock.UtcNow()), ++_orders.lastNumber));
    order.player = _backend.Player().playerId;
    order.content.bytes = Text(ToBytes(bought.content, ContentPass(_backend.Player())));
    _orders.all.Add(order);
    NoteEnd(order.id, bought.end, bought.granted);
    return Read(*FindOrder(order.id));
}

PurchaseOrder* IAPService::FindOrder(const Text& id) {
    const auto found = std::ranges::find(_orders.all, id, &PurchaseOrder::id);
    return found == _orders.all.end() ? nullptr : &*found;
}

PurchaseOrder* IAPService::FindOrderOf(const Text& transaction) {
    const StorePurchase* const purchase = FindFirst(_store.Unfinished(), &StorePurchase::transaction, transaction);
    return purchase ? FindOrder(purchase->order) : nullptr;
}

void IAPService::Forget(const Text& order) {
    _tellers.erase(order);
    _orders.all.RemoveIf([&](const PurchaseOrder& each) { return each.id == order; });
    SaveOrders();
}

// An order goes when its payment has ended. Of those that the store never tells of, the latest stay.
bool IAPService::SaveOrders() {
    for (int i = 0; i < _orders.all.Size() && _orders.all.Size() > kMostOrders;)
        if (_orders.all[i].end || FindFirst(_store.Unfinished(), &StorePurchase::order, _orders.all[i].id))
            ++i;
        else
            _orders.all.RemoveAt(i);
    try {
        WriteTwice(_files, kOrdersFiles, ToBytes(_orders, kOrdersPass));
        return true;
    } catch (const std::exception& error) {
        LogError(Format("What the player pays for can't be saved: {0}", error.what()));
        return false;
    }
}

void PurchaseOrder::Describe(Record<PurchaseOrder>& record) {
    record.Member(1, "Id", &PurchaseOrder::id);
    record.Member(2, "Player", &PurchaseOrder::player);
    record.Member(3, "Product", &PurchaseOrder::product);
    record.Member(4, "ReportPrice", &PurchaseOrder::reportPrice);
    record.Member(5, "Content", &PurchaseOrder::content);
    record.Member(6, "IsSeen", &PurchaseOrder::isSeen);
    record.Member(7, "End", &PurchaseOrder::end);
    record.Member(8, "Granted", &PurchaseOrder::granted);
}

void PurchaseOrders::Describe(Record<PurchaseOrders>& record) {
    record.Member(1, "LastNumber", &PurchaseOrders::lastNumber);
    record.Member(2, "All", &PurchaseOrders::all);
}

} // namespace vettle
