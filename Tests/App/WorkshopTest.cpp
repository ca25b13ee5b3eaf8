#include "App/GameHost.h"
#include "Features/Map/MainMapHUD.h"
#include "Features/Workshop/WorkshopEnvironmentView.h"
#include "Features/Workshop/WorkshopHUD.h"
#include "Platform/Records/Bytes.h"
#include "Services/Events/ProgressionEventHub.h"
#include "Services/GameServices.h"
#include "Services/Robots/RobotService.h"
#include "Services/Robots/SquadService.h"
#include "Services/Scene/GameStateMachine.h"
#include "SharedCode/BossFight/BossFightRewards.h"
#include "SharedCode/Currencies/CurrenciesData.h"
#include "SharedCode/DayByDay/DayByDayEventModel.h"
#include "SharedCode/Mail/Mails.h"
#include "SharedCode/Modules/InventoryData.h"
#include "SharedCode/Player/ActionResult.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Rewards/CurrencyReward.h"
#include "SharedCode/Rewards/RewardKinds.h"
#include "SharedCode/Robots/SquadActions.h"
#include "SharedCode/Tasks/TaskRules.h"
#include "Tests/App/GrownPlayer.h"
#include "UI/Notices/NotificationComposable.h"
#include "UI/Rewards/MailPopups.h"
#include "UI/Rewards/MailService.h"
#include "UI/Rewards/ModuleCardItemView.h"
#include "UI/Rewards/NewModuleRewardWindow.h"
#include "UI/Rewards/ScrollRewardsWindow.h"
#include "UI/Windows/Foreground.h"

#include <gmock/gmock.h>

namespace vettle {
namespace {

using namespace std::chrono_literals;

struct WorkshopTest : testing::Test {
    WorkshopTest() {
        game.RunUntil([&] { return game.Shows<WorkshopEnvironmentView>(); }, 5s);
        game.Run(1s);
    }
    // The visible robots by their position, from left to right.
    std::map<float, std::string> Shown() {
        std::map<float, std::string> shown;
        for (const RobotPortrait* view : game.Find<WorkshopEnvironmentView>()->FindAllBelow<RobotPortrait>())
            if (view->IsActive()) shown[view->anchoredPosition->x] = view->RobotId().String();
        return shown;
    }
    bool ShowsHologram() { return game.Get("WorkshopEnvironmentView").FindNode("hologramRobotObject")->IsActive(); }
    void Do(const Poly<PlayerActionRoot>& action) {
        EXPECT_EQ(game.backend.ExecuteAction(action), ActionResult::Success);
    }

    using Robots = std::map<float, std::string>;
    GameHost game{{.files = GrownPlayer()}};
};

TEST_F(WorkshopTest, ArrowMovesAllRobotsByOnePlace) {
    EXPECT_EQ(Shown(), (Robots{{-516, "Clod"}, {0, "Scrapjaw"}, {516, "Puddle"}}));
    game.SavePicture("build/Pictures/workshop.png");
    game.Tap("WorkshopHUD/rightRobotButton");
    game.Run(150ms);
    game.SavePicture("build/Pictures/workshop-switch.png");
    game.Run(450ms);
    EXPECT_EQ(Shown(), (Robots{{-516, "Scrapjaw"}, {0, "Puddle"}, {516, "Clod"}}));

    game.Tap("WorkshopHUD/rightRobotButton"); // turns back before the robots have arrived
    game.Run(100ms);
    game.Tap("WorkshopHUD/leftRobotButton");
    game.Run(600ms);
    EXPECT_EQ(Shown(), (Robots{{-516, "Scrapjaw"}, {0, "Puddle"}, {516, "Clod"}}));
    for (int i = 0; i < 5; ++i) game.Tap("WorkshopHUD/leftRobotButton");
    game.Run(1s);
    EXPECT_EQ(Shown(), (Robots{{-516, "Puddle"}, {0, "Clod"}, {516, "Scrapjaw"}}));
}

TEST_F(WorkshopTest, ArrowsStayBesideTheRobotAndAboveTheMenu) {
    Screen& screen = game.engine.screen;
    for (const auto& [pixels, covered] : {std::pair{Vector2{2400, 1080}, Box{{90, 0}, {0, 0}}}, // a notch
                                          {Vector2{1920, 1200}, Box{{0, 96}, {0, 0}}}}) {       // a bar
        screen.Resize(pixels);
        screen.SetCoveredEdges(covered);
        game.Run(100ms);
        const Node &left = game.Get("leftArrow"), &right = game.Get("rightArrow");
        EXPECT_NEAR(game.MiddleOf(left).x + game.MiddleOf(right).x, pixels.x, 1);
        EXPECT_TRUE(game.IsInReach(left));
    }
}

TEST_F(WorkshopTest, TapOnARobotAtTheSideBringsItToTheMiddle) {
    for (const RobotPortrait* robot : game.Find<WorkshopEnvironmentView>()->FindAllBelow<RobotPortrait>())
        if (robot->RobotId() == "Clod") game.Tap(*robot);
    game.Run(1s);
    EXPECT_EQ(Shown()[0], "Clod");
}

// On a small screen, texts grow until they fill their boxes.
TEST_F(WorkshopTest, JarsTimeNeverTouchesThePlantsName) {
    EXPECT_LT(game.Get("idleIncomeEntry/text").WorldCorners()[2].x, game.Get("plantEntry/name").WorldCorners()[0].x);
}

// What moves out of sight costs battery.
TEST_F(WorkshopTest, StageRestsUnderAnotherWindow) {
    game.Tap("settingsButton");
    game.Run(1s);
    EXPECT_FALSE(game.Shows<WorkshopEnvironmentView>());
    game.Tap("SettingsWindow/closeButton");
    game.Run(100ms);
    EXPECT_TRUE(game.Shows<WorkshopEnvironmentView>());
}

TEST_F(WorkshopTest, HologramReplacesAnEmptySquad) {
    EXPECT_FALSE(ShowsHologram());
    for (const char* robot : {"Scrapjaw", "Clod"}) Do(RemoveRobotFromSquadAction(robot, 0));
    game.Run(1s);
    EXPECT_EQ(Shown(), (Robots{{0, "Puddle"}}));
    EXPECT_THROW(game.Get("WorkshopHUD/rightRobotButton"), std::invalid_argument); // there is no other robot
    Do(RemoveRobotFromSquadAction("Puddle", 0));
    EXPECT_EQ(Shown(), Robots());
    EXPECT_TRUE(ShowsHologram());
    Do(AddRobotToSquadAction("Clod", 1, 0));
    game.Run(1s);
    EXPECT_EQ(Shown(), (Robots{{0, "Clod"}}));
    EXPECT_FALSE(ShowsHologram());
}

TEST_F(WorkshopTest, SquadButtonShowsThatARobotCanBeImproved) {
    const Node& dot = *game.Get("WorkshopHUD/squadButton").FindNode("squadBadge");
    EXPECT_FALSE(dot.IsActive());
    ASSERT_EQ(Services().robots.TryDetachModule("head_ember"), ActionResult::Success);
    EXPECT_TRUE(dot.IsActive());
    ASSERT_EQ(Services().squads.RemoveRobotFromSquad("Scrapjaw", 0), ActionResult::Success);
    EXPECT_FALSE(dot.IsActive());
    ASSERT_EQ(Services().squads.AddRobotToSquad("Scrapjaw", 0, 0), ActionResult::Success);
    EXPECT_TRUE(dot.IsActive());
}

TEST_F(WorkshopTest, RobotShowsItsModules) {
    const auto views = game.Find<WorkshopEnvironmentView>()->FindAllBelow<RobotPortrait>();
    for (const char* id : {"Scrapjaw", "Clod"}) { // also a robot beside the current one
        const RobotPortrait& robot = **std::ranges::find(views, Text(id), &RobotPortrait::RobotId);
        const Color before = robot.body;
        EXPECT_EQ(Services().robots.TrySetRobotModules(id, Empty), ActionResult::Success);
        EXPECT_NE(robot.body.Get(), before);
    }
}

// The player may be spending the currency that the task asked for.
TEST_F(WorkshopTest, NoticeDoesNotCoverTheCurrencies) {
    Services().notices.Push(TaskModelBase(RuleOf(TaskType::KillNEnemies).make(), 10), "First Week");
    game.Run(1s);
    const auto edgesOf = [&](const Node& node) {
        const auto at = [&](Vector2 corner) { return game.engine.screen.ToScreen(node, corner).x; };
        return std::pair(at(node.Rectangle().min), at(node.Rectangle().max));
    };
    EXPECT_LT(edgesOf(*game.Find<TaskNotificationView>()).second,
              edgesOf(game.Get("WorkshopHUD/currencyContaines/0")).first);
}

TEST_F(WorkshopTest, ANoticeOnTheMapLeavesTheWayBackFree) {
    Services().states.Enter<LoadLevelState>(SceneName::Map);
    game.RunUntil([&] { return game.Shows<MainMapHUD>() && Foreground::Now().IsIdle(); }, 20s);
    Services().notices.Push(TaskModelBase(RuleOf(TaskType::KillNEnemies).make(), 10), "First Week");
    game.RunUntil([&] { return game.Shows<TaskNotificationView>(); }, 5s);
    game.Run(1s);
    EXPECT_TRUE(game.IsInReach(game.Get("MainMapHUD/homeButton")));
}

TEST_F(WorkshopTest, ProfileCountsRobotsAndModules) {
    game.Tap("WorkshopHUD/profileButton");
    game.Run(1s);
    EXPECT_EQ(game.Text("PlayerWindow/numbersOfRobotsText"), "3");
    EXPECT_EQ(game.Text("PlayerWindow/numbersOfModulesText"), "18");
    EXPECT_NE(game.Text("PlayerWindow/playersPowerText"), "0");
}

TEST(Workshop, MailsAreShownClaimedAndRemoved) {
    GameHost game;
    game.Tap("PrivacyPolicyPopup/acceptButton");
    PassTutorials(game);
    const PlayerModel& player = game.backend.Player();
    int vettle = player.Currencies().GetAmount(CurrenciesType::Vettle);
    for (const Poly<PlayerMailItem>& mail : player.mailInbox)
        for (const Poly<PlayerRewardRoot>& reward : mail->contents->ConsumableRewards())
            if (const auto* coins = reward.As<CurrencyReward>(); coins && coins->type == CurrenciesType::Vettle)
                vettle += coins->amount;
    game.RunUntil([&] { return game.Shows<MailPopupView>(); }, 5s);
    EnterWorkshop(game);
    EXPECT_TRUE(player.mailInbox.IsEmpty());
    EXPECT_EQ(player.Currencies().GetAmount(CurrenciesType::Vettle), vettle);
    game.Tap("WorkshopHUD/settingsButton");
}

// The player already owns the modules when the mail opens.
TEST(Workshop, NewModulesInAMailAreMarked) {
    GameHost game;
    game.Tap("PrivacyPolicyPopup/acceptButton");
    PassTutorials(game);
    const PlayerModel& player = game.backend.Player();
    std::vector<std::string> expected, marked;
    for (const Poly<PlayerRewardRoot>& reward : player.mailInbox[0]->contents->ConsumableRewards())
        if (const auto* const blueprint = reward.As<BlueprintReward>())
            if (!player.Inventory().IsModuleUnlocked(blueprint->templateId))
                expected.push_back(blueprint->templateId.String());
    ASSERT_FALSE(expected.empty());
    game.RunUntil([&] { return game.Shows<MailPopupView>(); }, 5s);
    for (const auto* const card : game.Get("MailPopupView/cells").FindAllBelow<ModuleCardItemView>())
        if (card->FindNode("newMark")->IsActive()) marked.push_back(card->GetModule()->TemplateId().String());
    EXPECT_THAT(marked, testing::UnorderedElementsAreArray(expected));
}

TEST(Workshop, MailReturnsUntilItsRewardsWereSeen) {
    auto game = std::make_unique<GameHost>();
    const auto kill = [&] {
        MemoryFiles files = FilesOf(*game);
        game.reset();
        game = std::make_unique<GameHost>(GameOptions{.files = std::move(files)});
    };
    const auto isShown = [&] {
        return game->Shows<ScrollRewardsSolidWindow>() || game->Shows<NewModuleRewardWindow>();
    };
    const auto vettle = [&] { return game->backend.Player().Currencies().GetAmount(CurrenciesType::Vettle); };
    game->Tap("PrivacyPolicyPopup/acceptButton");
    PassTutorials(*game);
    game->RunUntil([&] { return game->Shows<MailPopupView>(); }, 5s);
    const int granted = vettle();
    for (int end = 0; end < 2; ++end) {
        SCOPED_TRACE(end == 0 ? "while the mail is open" : "while the rewards are open");
        kill();
        game->Tap("MailPopupView/claimButton");
        game->RunUntil(isShown, 10s);
        EXPECT_TRUE(isShown());
        EXPECT_EQ(vettle(), granted);
    }
    ClosePopupsUntil(*game, [&] { return !isShown() && !Services().mails.IsShowing(); });
    EXPECT_FALSE(Services().news.HasNews());
    kill();
    game->RunUntil([&] { return game->Shows<WorkshopHUD>(); }, 10s);
    game->Run(3s);
    EXPECT_TRUE(Foreground::Now().IsWorkshopAlone()) << "the player has already seen the rewards";
}

TEST(Workshop, RepeatedMailHidesExpiredEventRewards) {
    struct Letter { // the saved format of a mail
        Poly<BackendInGameMail> mail = Poly<BackendInGameMail>(CommonMail());
        List<Poly<PlayerReward>> rewards{BossFightTicketReward(6, "long_gone")};

        static void Describe(Record<Letter>& record) {
            record.Member(1, "Mail", &Letter::mail);
            record.Member(2, "Rewards", &Letter::rewards);
        }
    };
    MemoryFiles files;
    {
        GameHost game{{.files = UnlockedPlayer()}};
        EnterWorkshop(game);
        const Letter letter;
        Services().news.AddGift("mail", letter.rewards, {ToBytes(letter, ContentPass(game.backend.Player()))});
        files = FilesOf(game);
    }
    GameHost game{{.files = files}};
    game.RunUntil([&] { return game.Shows<MailPopupView>(); }, 10s);
    game.Run(1s);
    EXPECT_TRUE(game.Shows<MailPopupView>());
    EXPECT_FALSE(game.engine.stage.FindActive("MailPopupView/claimButton"));
}

// The mail may contain the rewards that a task of the new day asks for.
TEST(Workshop, MailComesAfterTheNewDayOfAnEvent) {
    GameHost game{{.files = GrownPlayer(), .date = UtcTime(std::chrono::sys_days(2026y / 1 / 7) + 12h)}};
    game.RunUntil([&] { return game.backend.PlayerUnchecked() && Loop::Current().services; }, 5s);
    const auto countDays = [&] {
        const DayByDayEventModel* const week = FindDayByDayEvent(game.backend.Player(), "first_week");
        return week ? week->unlockedChapters.Size() : 0;
    };
    const int before = countDays();
    std::optional<int> days;
    const Subscription read =
        Services().hub.Listen<MailRewardsConsumedMessage>([&](const auto&) { days = days.value_or(countDays()); });
    game.RunUntil([&] { return days.has_value(); }, 10s);
    game.Run(1s);
    EXPECT_GT(countDays(), before);
    EXPECT_EQ(days, countDays());
}

} // namespace
} // namespace vettle
