#include "SharedCode/Server/PlannedMails.h"

#include "SharedCode/Currencies/CurrenciesData.h"
#include "SharedCode/Mail/Mails.h"
#include "SharedCode/Player/PlayerStatistics.h"
#include "SharedCode/Rewards/CurrencyReward.h"
#include "SharedCode/Server/OperationsPlan.h"
#include "Tests/SharedCode/Server/SingleCopyServer.h"
#include "Tests/SharedCode/TestPlayer.h"

namespace vettle {

TEST(PlannedMails, ArriveOnceAndAsWritten) {
    PlannedMail hello, gift;
    hello.mailId = 1;
    hello.title.localizationKey = "hello";
    hello.body.localizationKey = "welcome_back";
    hello.attachments = {CurrencyReward(CurrenciesType::Vuvo, 5)};
    gift.mailId = 2;
    gift.day = 1;
    gift.attachments = {CurrencyReward(CurrenciesType::Vettle, 7)};
    const auto plan = std::make_shared<OperationsPlan>();
    plan->mails.Add(hello);
    plan->mails.Add(gift);
    TestPlayer player;
    SingleCopyServer server(player);
    PlannedMails mails(plan);
    const auto deliver = [&](int day) {
        player.Stats().totalActiveDays = day;
        for (int i = 0; i < 2; ++i) {
            player.Pass(std::chrono::seconds(1));
            mails.Update(server);
        }
    };
    deliver(1);
    ASSERT_EQ(player.mailInbox.Size(), 1);
    const auto& letter = *player.mailInbox[0]->contents.As<CommonMail>();
    EXPECT_EQ(letter.title, hello.title);
    EXPECT_EQ(letter.body, hello.body);
    EXPECT_FALSE(letter.showRewardScreen);

    deliver(2);
    ASSERT_EQ(player.mailInbox.Size(), 2) << "the gift for the second day";
    EXPECT_EQ(player.mailInbox[1]->contents.As<MailDailyGift>()->day, DailyMailGiftType(1));
    for (Poly<PlayerMailItem>& mail : player.mailInbox) mail->ConsumeRewards(player);
    EXPECT_EQ(player.Currencies().GetAmount(CurrenciesType::Vuvo), 5);
    EXPECT_EQ(player.Currencies().GetAmount(CurrenciesType::Vettle), 7);
}

} // namespace vettle
