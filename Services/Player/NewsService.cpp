#include "Services/Player/NewsService.h"

#include "Platform/Backend/Session.h"
#include "Platform/Engine/Core/Log.h"
#include "Platform/Records/Bytes.h"
#include "Services/Session/BackendClient.h"
#include "SharedCode/Player/PlayerModel.h"

namespace vettle {

NewsService::NewsService(const Store& store, Files& files, const WallClock& clock, BackendClient& backend)
    : orders(store, files, clock), _backend(backend) {}

News NewsService::Add(News news) {
    _backend.Connection().Save(); // the rewards must be on disk before the order that announces them
    PurchaseOrder order;
    order.player = _backend.Player().playerId;
    order.content.bytes = Text(ToBytes(news.content, ContentPass(_backend.Player())));
    order.note = news.note;
    const Text id = orders.Add(std::move(order));
    RecordOutcome(id, news.end, news.granted.rewards);
    return TakeNewsOf(*orders.Find(id));
}

// A gift has no purchase content. An offer content with only a placement id marks where it came from.
News NewsService::AddGift(const OfferPlacementId& from, List<Poly<PlayerReward>> granted, ByteArray note) {
    OfferPurchaseContent content;
    content.placementId = from;
    return Add({.content = Poly<BackendPurchaseContent>(std::move(content)),
                .granted = {std::move(granted)},
                .note = std::move(note)});
}

void NewsService::AddGiftPresenter(OfferPlacementId from, std::function<Task<>(News)> showAsync) {
    const auto isFrom = [from = std::move(from)](const BackendPurchaseContent& content) {
        const auto* const offer = dynamic_cast<const OfferPurchaseContent*>(&content);
        return offer && offer->placementId == from;
    };
    presenters.push_back({isFrom, std::move(showAsync)});
}

void NewsService::MarkSeen(const News& news) {
    PurchaseOrder* const order = orders.Find(news.order);
    if (!order || order->end != news.end) return; // there is a newer outcome to show
    order->isSeen = true;
    if (orders.IsInStore(order->id)) return (void)orders.Save();
    _claims.erase(news.order);
    orders.Forget(news.order);
}

BlueprintDust NewsService::GetScrapDust(const Text& order) const {
    const PurchaseOrder* const known = orders.Find(order);
    return known ? known->scrapDust : BlueprintDust(Empty);
}

// The order is saved first: if the game ends between the two saves, the player still has the blueprints.
void NewsService::SaveScrapDust(const Text& order, BlueprintDust dust) {
    PurchaseOrder* const known = orders.Find(order);
    if (!known) return;
    known->scrapDust = std::move(dust);
    orders.Save();
    _backend.Connection().Save();
}

bool NewsService::RecordOutcome(const Text& id, PaymentEnd end, const List<Poly<PlayerReward>>& granted) {
    PurchaseOrder* const order = orders.Find(id);
    if (!order || order->end == end) return false;
    order->end = end;
    order->granted.bytes = Text(ToBytes(granted, ContentPass(_backend.Player())));
    order->isSeen = false;
    orders.Save();
    return true;
}

const PurchaseOrder* NewsService::FindUnseenOrder() const {
    const PlayerModel* const player = _backend.PlayerUnchecked();
    for (const PurchaseOrder& order : orders.All()) {
        const auto claim = _claims.find(order.id);
        const bool isClaimed = claim != _claims.end() && !claim->second.expired();
        if (player && order.player == player->playerId && order.end && !order.isSeen && !isClaimed) return &order;
    }
    return nullptr;
}

bool NewsService::HasNews() const { return FindUnseenOrder() != nullptr; }
News NewsService::TakeNews() {
    News news = TakeNewsOf(*FindUnseenOrder());
    news.granted.isLate = true;
    return news;
}

News NewsService::TakeNewsOf(const PurchaseOrder& order) {
    News news{.end = *order.end,
              .granted = {.orderId = order.id},
              .note = order.note,
              .order = order.id,
              .claim = std::make_shared<int>()};
    _claims[order.id] = news.claim;
    try {
        const Pass pass = ContentPass(_backend.Player());
        news.granted.rewards = FromBytes<List<Poly<PlayerReward>>>(order.granted.View(), pass);
        if (!order.content.IsNull()) news.content = FromBytes<Poly<BackendPurchaseContent>>(order.content.View(), pass);
    } catch (const std::exception& error) { // the player owns the rewards even if they can't be shown
        LogError(Format("Order {0} is unreadable: {1}", order.id, error.what()));
    }
    return news;
}

bool NewsService::HasChanged(const Text& order, PaymentEnd shown) const {
    const PurchaseOrder* const known = orders.Find(order);
    return known && known->end && known->end != shown;
}

} // namespace vettle
