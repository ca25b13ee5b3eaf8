// Remembers rewards and payment results until the player has seen them. If the game closes first, it shows them after
// the next start.
#pragma once

#include "Platform/Engine/Core/Event.h"
#include "Platform/Engine/Core/Flows.h"
#include "Platform/Model/PurchaseContent.h"
#include "Services/Player/GrantedRewards.h"
#include "Services/Shop/OrderBook.h"

namespace vettle {

class BackendClient;

struct News {
    PaymentEnd end{};                          // always `Delivered` for gifts
    Poly<BackendPurchaseContent> content = {}; // what was bought; null if it can no longer be read
    GrantedRewards granted = {};
    ByteArray note = {};                    // extra data for the presenter
    Text order = {};                        // id in the `OrderBook`; null if nothing is saved
    std::shared_ptr<const void> claim = {}; // while this exists, `TakeNews` skips the order
};

// To show a reward and survive a sudden end of the game:
//     const News gift = news.AddGift("mail", granted);
//     co_await ShowRewardScreensAsync(gift.granted);
//     news.MarkSeen(gift);
// To show everything that is still unseen, as the workshop does:
//     while (news.HasNews()) co_await TellOfPaymentAsync(news.TakeNews());
class NewsService : public Service {
public:
    NewsService(const Store& store, Files& files, const WallClock& clock, BackendClient& backend);

    News Add(News news);
    News AddGift(const OfferPlacementId& from, List<Poly<PlayerReward>> granted, ByteArray note = {});
    void MarkSeen(const News& news);
    bool HasNews() const; // unseen and unclaimed
    News TakeNews();      // requires `HasNews()`
    Event<> onNews;
    Running presentation; // of the unseen news; only one runs at a time

    // Shows a purchase that has no reward screen, such as a premium pass. Each feature adds its own.
    struct Presenter {
        std::function<bool(const BackendPurchaseContent&)> canShow;
        std::function<Task<>(News)> showAsync;
    };
    std::vector<Presenter> presenters;
    void AddGiftPresenter(OfferPlacementId from, std::function<Task<>(News)> showAsync);

    // How much scrap dust the processing plant has made of each blueprint in this order. A reward screen that shows the
    // order again reads it instead of converting the blueprints twice.
    BlueprintDust GetScrapDust(const Text& order) const;
    void SaveScrapDust(const Text& order, BlueprintDust dust);

    // A payment becomes news when its outcome is recorded.
    OrderBook orders;
    // Returns false if the order is unknown or already has this outcome.
    bool RecordOutcome(const Text& order, PaymentEnd end, const List<Poly<PlayerReward>>& granted = Empty);
    News TakeNewsOf(const PurchaseOrder& order);
    bool HasChanged(const Text& order, PaymentEnd shown) const; // the order's outcome is no longer `shown`

private:
    const PurchaseOrder* FindUnseenOrder() const;

    BackendClient& _backend;
    std::map<Text, std::weak_ptr<const void>> _claims; // by order id
};

} // namespace vettle
