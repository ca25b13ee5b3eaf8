#include "Platform/Model/Mail.h"

#include "Platform/Records/Record.h"

namespace vettle {

// Mails are made by the server half and in tools, never by a rule: so it may look at the clock.
BackendInGameMail::BackendInGameMail() {
    using namespace std::chrono;
    static std::atomic<std::uint64_t> count = 0;
    const auto now = system_clock::now();
    createdAt = EpochTime(floor<milliseconds>(now));
    id = {static_cast<std::uint64_t>(now.time_since_epoch().count()), ++count};
}

void BackendInGameMail::Describe(Record<BackendInGameMail>& record) {
    record.Member(101, "CreatedAt", &BackendInGameMail::createdAt);
    record.Member(102, "Id", &BackendInGameMail::id);
}

std::string DescribeTitle(const LocalizedText& title) {
    return title.localizations.IsEmpty() ? "no title" : title.localizations.begin()->Value().String();
}

void SimplePlayerMail::Describe(Record<SimplePlayerMail>& record) {
    record.Base<BackendInGameMail>().Code(1);
    record.Member(1, "Title", &SimplePlayerMail::title);
    record.Member(2, "Body", &SimplePlayerMail::body);
    record.Member(3, "Attachments", &SimplePlayerMail::attachments);
}

void PlayerMailItem::Describe(Record<PlayerMailItem>& record) {
    record.Member(100, "_contents", &PlayerMailItem::contents);
    record.Member(101, "SentAt", &PlayerMailItem::sentAt);
    record.Member(102, "HasBeenConsumed", &PlayerMailItem::hasBeenConsumed);
    record.Member(103, "ConsumedAt", &PlayerMailItem::consumedAt);
    record.Member(104, "IsRead", &PlayerMailItem::isRead);
    record.Member(105, "ReadAt", &PlayerMailItem::readAt);
}

} // namespace vettle
