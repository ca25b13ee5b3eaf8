#include "SharedCode/Mail/Mails.h"

#include "Platform/Records/Record.h"
#include "SharedCode/Player/PlayerAction.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Rewards/RewardConversions.h"

namespace vettle {

static RewardSource SourceOf(const Poly<BackendInGameMail>& contents) {
    if (contents.As<MailDailyGift>()) return MailRewardSource(MailSourceKind::DailyGift);
    if (contents.As<CommonMail>()) return MailRewardSource(MailSourceKind::Common);
    if (contents.As<SimplePlayerMail>()) return MailRewardSource(MailSourceKind::Simple);
    return {};
}

void VettlePlayerMailItem::ConsumeRewards(PlayerModelBase& base) {
    PlayerModel& player = AsPlayer(base);
    // Throws before anything is granted.
    const List<Poly<PlayerReward>> rewards = AsPlayerRewards(contents->ConsumableRewards());
    const RewardSource source = SourceOf(contents);
    GrantRecorder grants;
    ConsumeAll(rewards, player, source, grants);
    hasBeenConsumed = true;
    consumedAt = player.Now();
    player.Publish(MailRewardsConsumedMessage{Id(), std::move(grants.rewards)});
}

Poly<PlayerMailItem> MakePlayerMailItem(Poly<BackendInGameMail> contents, EpochTime sentAt) {
    VettlePlayerMailItem item;
    item.contents = std::move(contents);
    item.sentAt = sentAt;
    return item;
}

void CommonMail::Describe(Record<CommonMail>& record) {
    record.Base<BackendInGameMail>();
    record.Code(3);
    record.Member(1, "Title", &CommonMail::title);
    record.Member(2, "Body", &CommonMail::body);
    record.Member(3, "Attachments", &CommonMail::attachments);
    record.Member(4, "ShowRewardScreen", &CommonMail::showRewardScreen);
}

void MailDailyGift::Describe(Record<MailDailyGift>& record) {
    record.Base<BackendInGameMail>();
    record.Code(2);
    record.Member(1, "Day", &MailDailyGift::day);
    record.Member(2, "Attachments", &MailDailyGift::attachments);
    record.Member(3, "ShowRewardScreen", &MailDailyGift::showRewardScreen);
}

void VettlePlayerMailItem::Describe(Record<VettlePlayerMailItem>& record) {
    record.Base<PlayerMailItem>();
    record.Code(101);
}

} // namespace vettle
