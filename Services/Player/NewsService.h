// Remembers rewards and payment results until the player has seen them. If the game closes first, it shows them after
// the next start.
#pragma once

#include "Platform/Engine/Core/Event.h"
#include "Platform/Engine/Core/Flows.h"
#include "Platform/Model/PurchaseContent.h"
#include "Services/Player/GrantedRewards.h"
#include "Services/Player/NewsFile.h"

namespace vettle {

class BackendClient;

struct News {
    PaymentEnd end{};                          // always `Delivered` for gifts
    Poly<BackendPurchaseContent> content = {}; // what was bought; null for gifts, or if it can no longer be read
    GrantedRewards granted = {};
    ByteArray note = {};                    // extra data for the presenter
    Text feature = {};                      // that shows this gift; null for purchases
    Text id = {};                           // in the `NewsFile`; null if nothing is saved
    std::shared_ptr<const void> claim = {}; // while this exists, `TakeNews` skips these news
};

// To show a reward and survive a sudden end of the game:
//     const News gift = news.AddGift("mail", granted);
//     co_await ShowRewardScreensAsync(gift.granted);
//     news.MarkSeen(gift);
// To show everything that is still unseen, as the workshop does:
//     while (news.HasNews()) co_await ShowNewsAsync(news.TakeNews());
class NewsService : public Service {
public:
    NewsService(const Store& store, Files& files, const WallClock& clock, BackendClient& backend);

    News Add(News news);
    News AddGift(const Text& feature, List<Poly<PlayerReward>> granted, ByteArray note = {});
    void MarkSeen(const News& news);
    bool HasNews() const; // unseen and unclaimed
    News TakeNews();      // requires `HasNews()`
    Event<> onNews;
    Running presentation; // of the unseen news; only one runs at a time

    // Reward screens show all news for which no feature has registered a presenter.
    using ShowAsync = std::function<Task<>(News)>;
    std::map<Text, ShowAsync> featurePresenters; // by `News::feature`
    struct PurchasePresenter {
        std::function<bool(const BackendPurchaseContent&)> canShow;
        ShowAsync showAsync;
    };
    std::vector<PurchasePresenter> purchasePresenters;
    ShowAsync FindPresenter(const News& news) const; // null: reward screens

    // How much scrap dust the processing plant has made of each blueprint in these news. A reward screen that shows
    // them again reads it instead of converting the blueprints twice.
    BlueprintDust GetScrapDust(const Text& newsId) const;
    void SaveScrapDust(const Text& newsId, BlueprintDust dust);

    // A payment becomes news when its outcome is recorded.
    NewsFile file;
    // Returns false if the id is unknown or already has this outcome.
    bool RecordOutcome(const Text& newsId, PaymentEnd end, const List<Poly<PlayerReward>>& granted = Empty);
    News TakeNewsOf(const SavedNews& saved);
    bool HasChanged(const Text& newsId, PaymentEnd shown) const; // the outcome is no longer `shown`

private:
    const SavedNews* FindUnseen() const;

    BackendClient& _backend;
    std::map<Text, std::weak_ptr<const void>> _claims; // by news id
};

} // namespace vettle
