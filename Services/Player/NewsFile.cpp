#include "Services/Player/NewsFile.h"

#include "Platform/Backend/SealedFile.h"
#include "Platform/Device/Store.h"
#include "Platform/Engine/Core/Files.h"
#include "Platform/Engine/Core/Log.h"
#include "Platform/Engine/Core/WallClock.h"
#include "Platform/Records/Bytes.h"
#include "Services/StaticData/StaticData.h"
#include "SharedCode/Config/CoreOptions.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Player/PlayerModel.h"

namespace vettle {

static constexpr TwoFiles kNewsFiles{"orders", "orders.copy"};
static constexpr Pass kNewsPass{.purpose = Purpose::Persisted};
static constexpr int kMaxNews = 100;

NewsFile::NewsFile(const Store& store, Files& files, const WallClock& clock)
    : _store(store), _files(files), _clock(clock) {
    ReadEither(_files, kNewsFiles, [this](const std::string& saved) {
        try {
            _content = FromBytes<Content>(saved, kNewsPass);
            return true;
        } catch (const std::exception& error) {
            LogError(Format("Orders and unseen news are unreadable: {0}", error.what()));
            return false;
        }
    });
}

const SavedNews* NewsFile::Find(const Text& newsId) const { return FindFirst(_content.all, &SavedNews::id, newsId); }
SavedNews* NewsFile::Find(const Text& newsId) { return const_cast<SavedNews*>(std::as_const(*this).Find(newsId)); }

Text NewsFile::Add(SavedNews news) {
    news.id = Text(Format("{0}-{1}", TicksOf(_clock.UtcNow()), ++_content.lastNumber));
    return _content.all.Add(std::move(news)).id;
}

void NewsFile::Remove(const Text& newsId) {
    _content.all.RemoveIf([&](const SavedNews& each) { return each.id == newsId; });
    Save();
}

bool NewsFile::IsInStore(const Text& newsId) const {
    return FindFirst(_store.Unfinished(), &StorePurchase::order, newsId);
}

// The store may never report the outcome of an order. The oldest of such orders are removed when there are too many
// news.
bool NewsFile::Save() {
    for (int i = 0; i < _content.all.Size() && _content.all.Size() > kMaxNews;)
        if (_content.all[i].end || IsInStore(_content.all[i].id))
            ++i;
        else
            _content.all.RemoveAt(i);
    try {
        WriteTwice(_files, kNewsFiles, ToBytes(_content, kNewsPass));
        return true;
    } catch (const std::exception& error) {
        LogError(Format("Orders and unseen news can't be saved: {0}", error.what()));
        return false;
    }
}

Pass ContentPass(const PlayerModel& player) {
    return {.purpose = Purpose::Persisted, .version = kLogicVersion, .resolver = &player.Config()};
}

void SavedNews::Describe(Record<SavedNews>& record) {
    record.Member(1, "Id", &SavedNews::id);
    record.Member(2, "Player", &SavedNews::player);
    record.Member(3, "Product", &SavedNews::product);
    record.Member(4, "ReportPrice", &SavedNews::reportPrice);
    record.Member(5, "Content", &SavedNews::content);
    record.Member(6, "IsSeen", &SavedNews::isSeen);
    record.Member(7, "End", &SavedNews::end);
    record.Member(8, "Granted", &SavedNews::granted);
    record.Member(9, "Note", &SavedNews::note);
    record.Member(10, "ScrapDust", &SavedNews::scrapDust);
    record.Member(11, "Feature", &SavedNews::feature);
}

void NewsFile::Content::Describe(Record<Content>& record) {
    record.Member(1, "LastNumber", &Content::lastNumber);
    record.Member(2, "All", &Content::all);
}

} // namespace vettle
