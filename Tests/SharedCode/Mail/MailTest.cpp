#include "SharedCode/Currencies/CurrenciesData.h"
#include "SharedCode/Mail/Mails.h"
#include "SharedCode/Rewards/CurrencyReward.h"
#include "SharedCode/Rewards/RewardKinds.h"
#include "Tests/SharedCode/TestPlayer.h"

namespace vettle {

using enum CurrenciesType;

namespace {

struct ForeignReward : PlayerRewardRoot {
    void Grant(PlayerModelBase&, const RewardSource&) const override {}
};

TEST(Mail, GrantsItsAttachments) {
    TestPlayer player;
    const auto& consumed = player.Listen<MailRewardsConsumedMessage>();
    MailDailyGift gift;
    gift.day = DailyMailGiftType::ThirdDay;
    gift.attachments = {CurrencyReward(Vuvo, 5), PlayerExperienceReward(3)};
    Poly<PlayerMailItem> item = MakePlayerMailItem(gift, TestPlayer::Start);
    item->ConsumeRewards(player);
    EXPECT_TRUE(item->hasBeenConsumed);
    EXPECT_EQ(item->consumedAt, player.Now());
    EXPECT_EQ(consumed[0].mailId, gift.id);
    EXPECT_EQ(Show(consumed[0].rewards), "CurrencyReward Vuvo 5, PlayerExperienceReward 3");
    EXPECT_EQ(item->contents->Description(), "ThirdDay");
    EXPECT_EQ(CommonMail().Description(), "no title");
}

TEST(Mail, GrantsTheOtherAttachmentsIfOneIsMissing) {
    TestPlayer player;
    CommonMail mail;
    mail.attachments = {nullptr, CurrencyReward(Vuvo, 5)};
    Poly<PlayerMailItem> item = MakePlayerMailItem(mail, TestPlayer::Start);
    item->ConsumeRewards(player);
    EXPECT_TRUE(item->hasBeenConsumed);
    EXPECT_EQ(player.Currencies().GetAmount(Vuvo), 5);
}

TEST(Mail, GrantsNothingIfAnAttachmentCannotBeGranted) {
    TestPlayer player;
    CommonMail mail;
    mail.attachments = {CurrencyReward(Vuvo, 5), ForeignReward()};
    Poly<PlayerMailItem> item = MakePlayerMailItem(mail, TestPlayer::Start);
    EXPECT_THROW(item->ConsumeRewards(player), std::invalid_argument);
    EXPECT_FALSE(item->hasBeenConsumed);
    EXPECT_EQ(player.Currencies().GetAmount(Vuvo), 0);
}

} // namespace
} // namespace vettle
