#include "Platform/Model/Mail.h"

#include "Platform/Records/Record.h"

#include <random>

namespace vettle {

// Reads the clock and random numbers. Game rules must not do this, but they never create mails. Code that sends a mail
// sets its own time and id.
BackendInGameMail::BackendInGameMail()
    : createdAt(std::chrono::floor<std::chrono::milliseconds>(std::chrono::system_clock::now())) {
    std::random_device random;
    const auto draw = [&] { return std::uint64_t{random()} << 32 | random(); };
    id = {draw(), draw()};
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
