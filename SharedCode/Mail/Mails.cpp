#include "SharedCode/Mail/Mails.h"

#include "Platform/Model/Reward.h"
#include "Platform/Records/Record.h"

namespace vettle {

void CommonMail::Describe(Record<CommonMail>& record) {
    record.Base<BackendInGameMail>();
    record.Code(3);
    record.Member(1, "Title", &CommonMail::title);
    record.Member(2, "Body", &CommonMail::body);
    record.Member(3, "Attachments", &CommonMail::attachments);
    record.Member(4, "ShowRewardScreen", &CommonMail::showRewardScreen);
}

void VettlePlayerMailItem::Describe(Record<VettlePlayerMailItem>& record) {
    record.Base<PlayerMailItem>();
    record.Code(101);
}

void MailDailyGift::Describe(Record<MailDailyGift>& record) {
    record.Base<BackendInGameMail>();
    record.Code(2);
    record.Member(1, "Day", &MailDailyGift::day);
    record.Member(2, "Attachments", &MailDailyGift::attachments);
    record.Member(3, "ShowRewardScreen", &MailDailyGift::showRewardScreen);
}

} // namespace vettle
