#include "Services/Player/NewsService.h"

#include "Platform/Backend/Session.h"
#include "Platform/Engine/Core/Log.h"
#include "Platform/Records/Bytes.h"
#include "Services/Session/BackendClient.h"
#include "SharedCode/Player/PlayerModel.h"

namespace vettle {

NewsService::NewsService(const Store& store, Files& files, const WallClock& clock, BackendClient& backend)
    : orders(store, files, clock), _backend(backend) {}

News NewsService::Keep(News brought) {
    _backend.Connection().Save(); // nobody is told of what he has lost again
    PurchaseOrder order;
    order.player = _backend.Player().playerId;
    order.content.bytes = Text(ToBytes(brought.content, ContentPass(_backend.Player())));
    order.note = brought.note;
    const Text id = orders.Add(std::move(order));
    NoteEnd(id, brought.end, brought.granted.rewards);
    return TakeNewsOf(*orders.Find(id));
}

// Nobody has ordered it: its content only tells where it comes from.
News NewsService::KeepPresent(const OfferPlacementId& from, List<Poly<PlayerReward>> granted, ByteArray note) {
    OfferPurchaseContent content;
    content.placementId = from;
    return Keep({.content = Poly<BackendPurchaseContent>(std::move(content)),
                 .granted = {std::move(granted)},
                 .note = std::move(note)});
}

void NewsService::EnterPresents(OfferPlacementId from, std::function<Task<>(News)> tellAsync) {
    const auto isFrom = [from = std::move(from)](const BackendPurchaseContent& content) {
        const auto* const offer = dynamic_cast<const OfferPurchaseContent*>(&content);
        return offer && offer->placementId == from;
    };
    tellings.push_back({isFrom, std::move(tellAsync)});
}

void NewsService::NoteSeen(const News& news) {
    PurchaseOrder* const order = orders.Find(news.order);
    if (!order || order->end != news.end) return; // it has gone on since
    order->isSeen = true;
    if (orders.IsInStore(order->id)) return (void)orders.Save();
    _tellers.erase(news.order);
    orders.Forget(news.order);
}

BlueprintDust NewsService::DustFrom(const Text& order) const {
    const PurchaseOrder* const known = orders.Find(order);
    return known ? known->scrapDust : BlueprintDust(Empty);
}

// First here: whoever pulls the plug between the two has his blueprints.
void NewsService::NoteDust(const Text& order, BlueprintDust dust) {
    PurchaseOrder* const known = orders.Find(order);
    if (!known) return;
    known->scrapDust = std::move(dust);
    orders.Save();
    _backend.Connection().Save();
}

bool NewsService::NoteEnd(const Text& id, PaymentEnd end, const List<Poly<PlayerReward>>& granted) {
    PurchaseOrder* const order = orders.Find(id);
    if (!order || order->end == end) return false;
    order->end = end;
    order->granted.bytes = Text(ToBytes(granted, ContentPass(_backend.Player())));
    order->isSeen = false;
    orders.Save();
    return true;
}

const PurchaseOrder* NewsService::FindNews() const {
    const PlayerModel* const player = _backend.PlayerUnchecked();
    for (const PurchaseOrder& order : orders.All()) {
        const auto teller = _tellers.find(order.id);
        const bool isTold = teller != _tellers.end() && !teller->second.expired();
        if (player && order.player == player->playerId && order.end && !order.isSeen && !isTold) return &order;
    }
    return nullptr;
}

bool NewsService::HasNews() const { return FindNews() != nullptr; }
News NewsService::TakeNews() {
    News news = TakeNewsOf(*FindNews());
    news.granted.isLate = true;
    return news;
}

News NewsService::TakeNewsOf(const PurchaseOrder& order) {
    News news{.end = *order.end,
              .granted = {.news = order.id},
              .note = order.note,
              .order = order.id,
              .teller = std::make_shared<int>()};
    _tellers[order.id] = news.teller;
    try {
        const Pass pass = ContentPass(_backend.Player());
        news.granted.rewards = FromBytes<List<Poly<PlayerReward>>>(order.granted.View(), pass);
        if (!order.content.IsNull()) news.content = FromBytes<Poly<BackendPurchaseContent>>(order.content.View(), pass);
    } catch (const std::exception& error) { // he has got it, whatever it was
        LogError(Format("What came of order {0} can't be read: {1}", order.id, error.what()));
    }
    return news;
}

bool NewsService::HasGoneOn(const Text& order, PaymentEnd told) const {
    const PurchaseOrder* const known = orders.Find(order);
    return known && known->end && known->end != told;
}

} // namespace vettle
