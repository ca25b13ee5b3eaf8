#include "UI/Rewards/MailService.h"
#include "SharedCode/Chests/TLEChestEvent.h"
#include "SharedCode/Currencies/CurrenciesData.h"
#include "SharedCode/Mail/Mails.h"
#include "SharedCode/Rewards/CurrencyReward.h"
#include "SharedCode/Rewards/LiveEventRewards.h"
#include "SharedCode/SeasonPass/SeasonPassRewards.h"
#include "Tests/Services/TestServices.h"
#include "Tests/UI/TestScreen.h"
#include "UI/Items/UICurrencyComponent.h"
#include "UI/Offers/OfferPurchase.h"
#include "UI/PopUps/PopupService.h"
#include "UI/Rewards/MailPopups.h"
#include "UI/Rewards/ScrollRewardsWindow.h"

#include <gmock/gmock.h>

namespace vettle {
namespace {

struct MailServiceTest : TestScreen {
    static LocalizedText Text(const char* text) { return {.localizations = {{"en", text}}, .localizationKey = {}}; }

    void Send(const char* title, List<Poly<PlayerRewardRoot>> rewards = Empty) {
        CommonMail mail;
        mail.title = Text(title);
        mail.body = Text("You have waited while we repaired the league. Here is something for your patience.");
        mail.attachments = std::move(rewards);
        player.mailInbox.Add(MakePlayerMailItem(mail, EpochTime()));
    }
    void Finish() {
        tutorials.completed.insert(TutorialType::Tutorial_Phase_7);
        backend.health = ConnectionHealthType::Healthy;
    }
    const Node& Popup() { return *services->uiCore.popupCanvas.FindBelow<MailPopupView>(); }
    std::string Title() { return Popup().FindNode("mailTitle")->Find<Label>()->text; }
    void Press(const char* button) {
        Tap(*Popup().FindNode(button));
        Run(1s);
    }

    TestTutorials tutorials;
    MailService mails{backend, services->hub, tutorials};
};

TEST_F(MailServiceTest, ClaimedMailDisappearsAndTheBarCountsItsRewards) {
    auto& bar = Build<UICurrencyComponent>(canvas, "currencyComponent");
    const Label& balance = *bar.FindNode("0/valueText")->Find<Label>();
    Send("Thank you!", {CurrencyReward(CurrenciesType::Vettle, 500), CurrencyReward(CurrenciesType::Vuvo, 20)});
    Send("News");
    EXPECT_FALSE(mails.TryShowUnreadMails()); // the lessons are not completed
    EXPECT_EQ(player.mailInbox.Size(), 2);

    Finish();
    EXPECT_TRUE(mails.TryShowUnreadMails());
    EXPECT_EQ(player.Currencies().GetAmount(CurrenciesType::Vettle), 500);
    EXPECT_EQ(player.mailInbox.Size(), 1);
    Run(1s);
    EXPECT_EQ(Title(), "Thank you!");
    EXPECT_EQ(balance.text, "0"); // until the player claims the rewards
    SavePicture("mail");
    Press("claimButton");
    EXPECT_EQ(balance.text, "0"); // until the player has seen all rewards
    Tap(*canvas.FindBelow<ScrollRewardsTransparentWindow>()->FindNode("tapToContinueText"));
    Run(2s);
    EXPECT_EQ(balance.text, "500");
    EXPECT_EQ(Title(), "News");
    EXPECT_FALSE(Popup().FindNode("claimButton")->IsActive());
    Press("closeButton");
    EXPECT_FALSE(services->popups.HasActivePopup());
    EXPECT_EQ(player.mailInbox.Size(), 0);
    EXPECT_EQ(balance.text, "500");
    EXPECT_FALSE(services->news.HasNews()) << "no mail is shown again";
    EXPECT_FALSE(canvas.FindBelow<ScrollRewardsTransparentWindow>()); // the second mail has no rewards
}

TEST_F(MailServiceTest, SkipsMailsWhoseRewardsCannotBeGrantedYet) {
    Send("A season's premium", {SeasonPassPremiumReward(0, 0)});
    Send("Coins", {CurrencyReward(CurrenciesType::Vettle, 500)});
    Finish();
    EXPECT_TRUE(mails.TryShowUnreadMails());
    EXPECT_EQ(player.Currencies().GetAmount(CurrenciesType::Vettle), 500);
    Run(1s);
    Press("closeButton");
    EXPECT_FALSE(mails.TryShowUnreadMails());
    EXPECT_EQ(player.mailInbox.Size(), 1) << "it waits for a season";
}

TEST_F(MailServiceTest, MailShownAgainLeavesOutKeysOfAnEndedEvent) {
    const ModelGuid id{7, 8};
    RegisterMailPresenter(services->news);
    for (const bool isOver : {false, true}) {
        SCOPED_TRACE(isOver ? "the event is over" : "the event goes on");
        TLEChestEventContent content;
        content.keyId = "summer";
        TLEChestEventModel event;
        event.id = id;
        event.content = content;
        event.phase = LiveOpsEventPhase::NormalActive;
        player.Events().Add(id, event);
        Send("Keys!", {TLEChestKeyReward(3, "summer"), CurrencyReward(CurrenciesType::Vettle, 500)});
        Finish();
        EXPECT_TRUE(mails.TryShowUnreadMails());
        Run(1s);
        EXPECT_EQ(Popup().FindNode("cells")->Children().size(), 2u);

        EndAll(engine.loop.screenFlows); // as if the game restarted
        services->popups.TerminateAll();
        Run(1s);
        if (isOver) player.Events().Remove(id);
        ShowWaitingNews();
        Run(1s);
        EXPECT_EQ(Popup().FindNode("cells")->Children().size(), isOver ? 1u : 2u);
        Press("closeButton");
        player.Events().Remove(id);
    }
}

// Builds before 94df482f saved only the rewards of a mail.
TEST_F(MailServiceTest, MailSavedWithoutItsTextShowsItsRewards) {
    RegisterMailPresenter(services->news);
    Finish();
    (void)services->news.AddGift("mail", {CurrencyReward(CurrenciesType::Vettle, 500)});
    ShowWaitingNews();
    Run(1s);
    const auto* const rewards = canvas.FindBelow<ScrollRewardsTransparentWindow>();
    ASSERT_TRUE(rewards);
    EXPECT_FALSE(services->popups.HasActivePopup());
    Tap(*rewards->FindNode("tapToContinueText"));
    Run(2s);
    EXPECT_FALSE(services->news.HasNews());
}

TEST_F(MailServiceTest, ManyRewardsFitIntoTheMail) {
    List<Poly<PlayerRewardRoot>> rewards = Empty;
    for (int i = 0; i < 9; ++i) rewards.Add(CurrencyReward(CurrenciesType::Vuvo, i + 1));
    Send("Sorry!", rewards);
    Finish();
    mails.TryShowUnreadMails();
    Run(1s);
    SavePicture("mail-with-many-rewards");
    const Node& cells = *Popup().FindNode("cells");
    const Node& first = *cells.Children().front();
    const float left = engine.screen.ToScreen(first, first.Rectangle().min).x;
    EXPECT_GT(left, engine.screen.ToScreen(Popup(), Popup().Rectangle().min).x);
}

TEST_F(MailServiceTest, PlayerKeepsAGiftThatWasClosedUnclaimed) {
    auto& bar = Build<UICurrencyComponent>(canvas, "currencyComponent");
    const Label& balance = *bar.FindNode("0/valueText")->Find<Label>();
    MailDailyGift gift;
    gift.day = DailyMailGiftType::ThirdDay;
    gift.attachments = {CurrencyReward(CurrenciesType::Vettle, 30)};
    gift.showRewardScreen = false;
    player.mailInbox.Add(MakePlayerMailItem(gift, EpochTime()));
    Finish();
    EXPECT_TRUE(mails.TryShowUnreadMails());
    Run(1s);
    const auto* const popup = services->uiCore.popupCanvas.FindBelow<MailDailyGiftPopUpView>();
    ASSERT_TRUE(popup);
    for (int day = 0; day < 7; ++day)
        EXPECT_EQ(popup->FindNode("giftIconsDay")->Child(day).IsActive(), day == 2) << day;
    EXPECT_EQ(popup->FindNode("amount")->Find<Label>()->text, "30");
    EXPECT_EQ(balance.text, "0");
    SavePicture("daily-gift");
    Tap(*popup->FindNode("closeButton"));
    Run(500ms);
    EXPECT_EQ(balance.text, "30");
}

} // namespace
} // namespace vettle
