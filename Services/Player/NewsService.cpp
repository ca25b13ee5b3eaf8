#include "Services/Player/NewsService.h"

#include "Platform/Backend/Session.h"
#include "Platform/Engine/Core/Log.h"
#include "Platform/Records/Bytes.h"
#include "Services/Session/BackendClient.h"
#include "SharedCode/Player/PlayerModel.h"

namespace vettle {

NewsService::NewsService(const Store& store, Files& files, const WallClock& clock, BackendClient& backend)
    : file(store, files, clock), _backend(backend) {}

News NewsService::Add(News news) {
    _backend.Connection().Save(); // the rewards must be on disk before the news that announce them
    SavedNews saved;
    saved.player = _backend.Player().playerId;
    saved.feature = news.feature;
    if (news.content) saved.content.bytes = Text(ToBytes(news.content, ContentPass(_backend.Player())));
    saved.note = news.note;
    const Text id = file.Add(std::move(saved));
    RecordOutcome(id, news.end, news.granted.rewards);
    return TakeNewsOf(*file.Find(id));
}

News NewsService::AddGift(const Text& feature, List<Poly<PlayerReward>> granted, ByteArray note) {
    return Add({.granted = {std::move(granted)}, .note = std::move(note), .feature = feature});
}

NewsService::ShowAsync NewsService::FindPresenter(const News& news) const {
    if (const auto found = featurePresenters.find(news.feature); found != featurePresenters.end()) return found->second;
    for (const PurchasePresenter& presenter : purchasePresenters)
        if (news.content && presenter.canShow(*news.content)) return presenter.showAsync;
    return nullptr;
}

void NewsService::MarkSeen(const News& news) {
    SavedNews* const saved = file.Find(news.id);
    if (!saved || saved->end != news.end) return; // there is a newer outcome to show
    saved->isSeen = true;
    if (file.IsInStore(news.id)) return (void)file.Save();
    _claims.erase(news.id);
    file.Remove(news.id);
}

BlueprintDust NewsService::GetScrapDust(const Text& newsId) const {
    const SavedNews* const saved = file.Find(newsId);
    return saved ? saved->scrapDust : BlueprintDust(Empty);
}

// The news are saved first: if the game ends between the two saves, the player still has the blueprints.
void NewsService::SaveScrapDust(const Text& newsId, BlueprintDust dust) {
    SavedNews* const saved = file.Find(newsId);
    if (!saved) return;
    saved->scrapDust = std::move(dust);
    file.Save();
    _backend.Connection().Save();
}

bool NewsService::RecordOutcome(const Text& newsId, PaymentEnd end, const List<Poly<PlayerReward>>& granted) {
    SavedNews* const saved = file.Find(newsId);
    if (!saved || saved->end == end) return false;
    saved->end = end;
    saved->granted.bytes = Text(ToBytes(granted, ContentPass(_backend.Player())));
    saved->isSeen = false;
    file.Save();
    return true;
}

const SavedNews* NewsService::FindUnseen() const {
    const PlayerModel* const player = _backend.PlayerUnchecked();
    for (const SavedNews& saved : file.All()) {
        const auto claim = _claims.find(saved.id);
        const bool isClaimed = claim != _claims.end() && !claim->second.expired();
        if (player && saved.player == player->playerId && saved.end && !saved.isSeen && !isClaimed) return &saved;
    }
    return nullptr;
}

bool NewsService::HasNews() const { return FindUnseen() != nullptr; }
News NewsService::TakeNews() {
    News news = TakeNewsOf(*FindUnseen());
    news.granted.isLate = true;
    return news;
}

// Builds from 3608f157 on saved a gift as the purchase of an offer without an id, before `SavedNews` had a feature. The
// offer's placement is the feature.
static void ReadFeatureFromOffer(News& news) {
    const auto* const offer = news.content.As<OfferPurchaseContent>();
    if (!offer || offer->placementId.IsNull() || !offer->offerId.IsNull()) return;
    news.feature = offer->placementId.AsText();
    news.content = {};
}

News NewsService::TakeNewsOf(const SavedNews& saved) {
    News news{.end = *saved.end,
              .granted = {.newsId = saved.id},
              .note = saved.note,
              .id = saved.id,
              .claim = std::make_shared<int>()};
    _claims[saved.id] = news.claim;
    try {
        const Pass pass = ContentPass(_backend.Player());
        news.granted.rewards = FromBytes<List<Poly<PlayerReward>>>(saved.granted.View(), pass);
        if (!saved.content.IsNull()) news.content = FromBytes<Poly<BackendPurchaseContent>>(saved.content.View(), pass);
        news.feature = saved.feature;
        ReadFeatureFromOffer(news);
    } catch (const std::exception& error) { // the player owns the rewards, and a text says so in place of the presenter
        LogError(Format("News {0} are unreadable: {1}", saved.id, error.what()));
    }
    return news;
}

bool NewsService::HasChanged(const Text& newsId, PaymentEnd shown) const {
    const SavedNews* const saved = file.Find(newsId);
    return saved && saved->end && saved->end != shown;
}

} // namespace vettle
