#include "Features/Robots/RobotWindow.h"
#include "App/GameHost.h"
#include "Features/Robots/Modules/ModuleHandler.h"
#include "Features/Robots/RosterWindow.h"
#include "Features/Workshop/WorkshopHUD.h"
#include "Platform/Engine/Scene/Stage.h"
#include "Services/Robots/ModuleService.h"
#include "Services/Robots/RobotService.h"
#include "Services/Texts/Amounts.h"
#include "SharedCode/Artifacts/ArtifactCheats.h"
#include "SharedCode/Artifacts/ArtifactsData.h"
#include "SharedCode/Modules/ModuleActions.h"
#include "SharedCode/Player/ActionResult.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Rewards/RewardCheats.h"
#include "SharedCode/Rewards/RewardKinds.h"
#include "SharedCode/Robots/RobotSaveData.h"
#include "SharedCode/TrophyRoad/TrophyRoadActions.h"
#include "Tests/App/GrownPlayer.h"
#include "UI/PopUps/PopupService.h"
#include "UI/Robots/UIModuleCardItem.h"
#include "UI/Windows/UIService.h"

#include <gmock/gmock.h>

namespace vettle {
namespace {

using namespace std::chrono_literals;

struct RobotWindowTest : testing::Test {
    RobotWindowTest() {
        game.RunUntil([&] { return game.Shows<WorkshopHUD>(); }, 10s);
        game.Run(1s);
        game.Tap("WorkshopHUD/robotButton");
        game.RunUntil([&] { return game.Shows<RobotWindow>(); }, 5s);
        game.Run(500ms);
    }
    void OpenModules(ModuleType type) { // the player's modules for one slot of the robot
        game.Tap(Format("RobotWindow/{0}/moduleImage", static_cast<int>(type) - 1));
        game.Run(500ms);
        game.Tap("RobotWindow/changeModuleButton");
        game.Run(500ms);
    }
    static std::shared_ptr<RobotContainer> Robot() { return Services().robots.GetCurrentRobotContainer(); }
    std::string Power() { return game.Text("RobotWindow/robotInfo/powerText"); }

    GameHost game{{.files = GrownPlayer(), .acceptsCheats = true}};
};

TEST_F(RobotWindowTest, ModuleCanBeRemovedAndEquippedAgain) {
    const int before = Robot()->GetTotalPower();
    EXPECT_EQ(Power(), FormattedAmount(before));
    OpenModules(ModuleType::LeftHand);
    game.Tap("RobotWindow/unequipButton");
    game.Run(1s);
    EXPECT_FALSE(Robot()->GetModuleOrSkeleton(ModuleType::LeftHand));
    const int lost = before - Robot()->GetTotalPower();
    EXPECT_GT(lost, 999);
    EXPECT_THAT(game.Text("changeAnimation/powerChangeText"), testing::HasSubstr(FormattedAmount(lost)));
    game.Run(2s);
    EXPECT_EQ(Power(), FormattedAmount(Robot()->GetTotalPower()));

    game.Tap("RobotWindow/4/plus"); // an empty slot opens the list directly
    game.Run(500ms);
    game.Tap("RobotWindow/equipButton");
    game.Run(3s);
    EXPECT_EQ(Robot()->GetTotalPower(), before);
    EXPECT_EQ(Power(), FormattedAmount(before));
}

TEST_F(RobotWindowTest, SelectionOfAModuleCanBeCancelled) {
    const auto isWhole = [&] {
        return game.Get("RobotWindow/moduleSection").FindNode("bestModulesButton")->IsActive();
    };
    for (const char* way : {"RobotWindow/4/moduleImage", "RobotWindow/nextRobotButton"}) {
        SCOPED_TRACE(way);
        game.Tap("RobotWindow/4/moduleImage");
        game.Run(1s);
        EXPECT_FALSE(isWhole());
        game.Tap(way);
        game.Run(1s);
        EXPECT_TRUE(isWhole());
    }
}

TEST_F(RobotWindowTest, BlueprintFromTheShopIsCountedAtOnce) {
    game.Tap("RobotWindow/2/moduleImage");
    Grant(game, {BlueprintReward("head_ember", 3)});
    EXPECT_THAT(game.Text("moduleInfo/blueprintsCounterText"), testing::EndsWith(" 3"));
}

TEST_F(RobotWindowTest, BalancesStayWhenTheRobotChanges) {
    const Node& balances = game.Get("RobotWindow/currencyComponent");
    game.Tap("RobotWindow/nextRobotButton");
    EXPECT_TRUE(balances.IsActive());
    game.Tap("RobotWindow/slots/5");
    game.Tap("RobotWindow/nextRobotButton");
    EXPECT_TRUE(balances.IsActive()) << "a module was selected";
}

TEST_F(RobotWindowTest, NextRobotDoesNotBringBackTheSectionBefore) {
    game.Tap("robotSection/tabButton");
    game.Tap(game.Get("RobotWindow/nextRobotButton")); // the modules are still fading out
    game.Run(1s);
    for (const char* const part : {"moduleSection/content", "RobotWindow/slots/0"})
        EXPECT_FALSE(game.engine.stage.FindActive(part)) << part;
}

TEST_F(RobotWindowTest, NextRobotTakesThePlaceOfThePreviousOne) {
    const Node& robot = game.Get("RobotWindow/robotView");
    for (const auto& [tab, button] : {std::pair("moduleSection/tabButton", "nextRobotButton"),
                                      {"robotSection/tabButton", "previousRobotButton"},
                                      {"artifactSection/tabButton", "nextRobotButton"}}) {
        SCOPED_TRACE(tab);
        game.Tap(tab);
        game.Run(1s);
        const Vector2 place = game.MiddleOf(robot);
        const Text before = Robot()->Id();
        game.Tap(button);
        game.Run(1s);
        EXPECT_NE(Robot()->Id(), before);
        EXPECT_LT((game.MiddleOf(robot) - place).Length(), 1);
    }
}

TEST_F(RobotWindowTest, LastRobotCannotBeDisassembled) {
    RobotService& robots = Services().robots;
    const Text last = Robot()->Id();
    for (const auto& robot : RobotContainers(robots.GetRobotContainers()))
        if (robot->Id() != last) EXPECT_EQ(robots.TryRemoveRobot(robot->Id()), ActionResult::Success);
    OpenModules(ModuleType::Skeleton);
    game.Tap("RobotWindow/unequipBlockButton"); // shows the reason
    game.Run(1s);
    EXPECT_EQ(Robot()->Id(), last);
    game.Tap("RobotWindow/closeButton");
    game.Run(500ms);
    game.Tap("robotSection/tabButton");
    game.Run(500ms);
    EXPECT_FALSE(Stage::Current().FindActive("RobotWindow/disassembleButton"));
}

TEST_F(RobotWindowTest, RemovedRobotIsReplacedByAnother) {
    const Text gone = Robot()->Id();
    ASSERT_EQ(Services().robots.TryRemoveRobot(gone), ActionResult::Success); // as a new session may do
    game.Run(500ms);
    ASSERT_TRUE(game.Shows<RobotWindow>());
    EXPECT_NE(Robot()->Id(), gone);
    EXPECT_EQ(game.Text("RobotWindow/robotInfo/nameText"), Robot()->Data().name.String());
    EXPECT_EQ(Power(), FormattedAmount(Robot()->GetTotalPower()));
}

// Without its element, the robot also loses a little of what its artifacts give.
TEST_F(RobotWindowTest, ComparisonShowsTheGreatestLoss) {
    EXPECT_EQ(Services().robots.TryAttachModule(*Services().modules.GetModuleContainerByTemplateId("legs_moss")),
              ActionResult::Success);
    for (const ArtifactSlotType slot : {ArtifactSlotType::Chip, ArtifactSlotType::Battery, ArtifactSlotType::Storage}) {
        const ArtifactReward reward("Sun", ToName(slot), Rarity::Legendary, ElementType::Fire, 1);
        EXPECT_EQ(game.backend.ExecuteAction(GrantArtifactCheatAction(reward)), ActionResult::Success);
        const ArtifactItem artifact = *game.backend.Player().Artifacts().TryGetArtifactOfSlotType(slot);
        EXPECT_EQ(Services().robots.TryAttachArtifact(artifact, {}), ActionResult::Success);
    }
    OpenModules(ModuleType::Torso);
    game.Tap("moduleCardsHolder/1/moduleImage"); // of another element
    std::vector<std::string> icons;
    for (const auto* const row :
         game.Get("moduleHandler/moduleCharacteristics").FindAllBelow<UIItemCharacteristicIconValue>())
        if (row->IsActive()) icons.push_back(row->FindNode("icon")->Find<Image>()->sprite);
    EXPECT_THAT(icons, testing::Contains("stat_burning_immunity"));
}

TEST_F(RobotWindowTest, ModuleOfAnotherRobotGivesThePowerOnItsCard) {
    // the robot that uses this module is in the squad, too
    const auto legs = Services().modules.GetModuleContainerByTemplateId("legs_moss");
    const int promised = PreviewWithModule(*Robot(), legs)->GetTotalPower();
    ASSERT_EQ(Services().robots.TryAttachModule(*legs), ActionResult::Success);
    EXPECT_EQ(Robot()->GetTotalPower(), promised);
    game.Run(1s);
    EXPECT_EQ(Power(), FormattedAmount(promised)) << "the window shows the robot that has lost the module";
}

// This also holds when the new module changes the squad's element bonus.
TEST(ModulePower, GainIsTheDifferenceToTheEquippedModule) {
    GameHost game{{.files = UnlockedPlayer()}};
    EnterWorkshop(game);
    game.Tap("WorkshopHUD/robotButton");
    game.Run(2s);
    const auto shown = [&](const std::string& path) {
        std::string text = game.Text(path);
        std::erase(text, ',');
        return std::stoi(text);
    };
    int losses = 0;
    for (const int slot : {0, 1, 2, 3, 4, 5}) {
        const int worn = shown(Format("robotHandler/{0}/powerText", slot));
        game.Tap(Format("robotHandler/{0}/moduleImage", slot));
        if (slot > 0) EXPECT_NO_THROW(game.Get("moduleHandler/moduleCharacteristics")); // the panel does not blink
        game.Run(500ms);
        if (slot == 0) game.Tap("RobotWindow/changeModuleButton"); // the list stays open for the other slots
        game.Run(3s);
        for (const UIModuleCardItem* const card : Stage::Current().Root().FindAllBelow<UIModuleCardItem>()) {
            if (card->IsEquipped()) continue;
            game.Tap(Format("moduleCardsHolder/{0}/moduleImage", card->name));
            game.Run(100ms);
            const int gain = card->DifferencePower();
            EXPECT_EQ(shown("moduleSection/moduleCharacteristics/powerText") - worn, gain)
                << card->GetModule()->TemplateId();
            losses += gain < 0;
        }
    }
    EXPECT_GT(losses, 0);
}

// The search runs on other threads, and takes longer on a busy machine.
void EquipBestModules(GameHost& game) {
    bool isFound = false;
    const Subscription found = Stage::Current().Root().FindAllBelow<ModuleHandler>().at(0)->onAutoEquipFinished.Listen(
        [&isFound](auto&&...) { isFound = true; });
    game.Tap("RobotWindow/bestModulesButton");
    while (!isFound) {
        std::this_thread::sleep_for(1ms);
        game.Run(10ms);
    }
}

TEST_F(RobotWindowTest, MessageAboutTheModulesLeavesWithItsRobot) {
    EXPECT_EQ(game.backend.ExecuteAction(CreateModuleAction("torso_scrap", 0)), ActionResult::Success); // a weak one
    const Node& message = *game.Get("RobotWindow/notifications").FindNode("bestModulesInstalledNotification");
    for (const char* const way : {"RobotWindow/nextRobotButton", "robotSection/tabButton"}) {
        EquipBestModules(game);
        game.Run(500ms);
        EXPECT_TRUE(message.IsActive());
        game.Tap(way);
        EXPECT_FALSE(message.IsActive()) << way;
    }
}

TEST(BestModules, LeaveNoStrongerModuleUnused) {
    GameHost game{{.files = UnlockedPlayer()}};
    EnterWorkshop(game);
    RobotService& robots = Services().robots;
    for (std::size_t i = 0; i < robots.GetRobotContainers().size(); ++i) {
        game.Tap("WorkshopHUD/robotButton");
        game.Run(2s);
        EquipBestModules(game);
        game.Run(5s);
        const auto robot = robots.GetCurrentRobotContainer();
        for (const auto& module : Services().modules.GetObtainedModuleContainers()) {
            const ModuleTemplateId& id = module->TemplateId();
            const bool isOnlyOne =
                // this player has two containers for some modules
                Services().modules.GetModuleContainerByTemplateId(id) == module;
            if (!isOnlyOne || module->Type() == ModuleType::Skeleton || robot->Data().IsModuleAttached(id) ||
                Services().modules.IsModuleUsedByOtherRobot(id, robot->Id()))
                continue;
            const auto preview = PreviewWithModule(*robot, module);
            if (preview->GetUsedEnergy() <= preview->GetAvailableEnergy())
                EXPECT_LE(preview->GetTotalPower(), robot->GetTotalPower()) << id;
        }
        Services().ui.CloseTopWindow();
        robots.ChangeCurrentRobotIndex(RobotSwitchDirection::Next);
        game.Run(1s);
    }
}

TEST_F(RobotWindowTest, PlayerIsToldWhenTheSquadCanNoLongerHeal) {
    const auto isTold = [&] {
        game.Run(3s); // it stays until the player has read it
        const bool isVisible = game.Get("RobotWindow/notifications").FindNode("healingLostNotification")->IsActive();
        game.Run(4s); // until the notice is gone
        return isVisible;
    };
    const auto equipByHand = [&](const ModuleTemplateId& hand) {
        game.Tap("RobotWindow/2/moduleImage"); // deselects the module that was equipped last
        game.Run(1s);
        OpenModules(ModuleType::LeftHand);
        for (const UIModuleCardItem* const card : Stage::Current().Root().FindAllBelow<UIModuleCardItem>())
            if (card->GetModule()->TemplateId() == hand)
                game.Tap(Format("moduleCardsHolder/{0}/moduleImage", card->name));
        game.Tap("RobotWindow/equipButton");
        game.Run(500ms);
        ASSERT_TRUE(Robot()->Data().IsModuleAttached(hand));
    };
    for (const char* const hand : {"left_hand_forge", "left_hand_kettle"})
        ASSERT_EQ(game.backend.ExecuteAction(CreateBlueprintCheatAction(hand, 1)), ActionResult::Success);
    game.Tap("RobotWindow/nextRobotButton");
    game.Run(1s);
    ASSERT_TRUE(Robot()->Data().IsModuleAttached("left_hand_drip")) << "the squad's only module that heals";

    EquipBestModules(game);
    game.Run(500ms);
    EXPECT_TRUE(Robot()->Data().IsModuleAttached("left_hand_forge"));
    EXPECT_TRUE(isTold());
    equipByHand("left_hand_drip");
    EXPECT_FALSE(isTold());
    equipByHand("left_hand_forge");
    EXPECT_TRUE(isTold());

    equipByHand("left_hand_drip");
    game.Tap("RobotWindow/nextRobotButton");
    game.Run(1s);
    equipByHand("left_hand_kettle");
    EXPECT_FALSE(isTold());
    equipByHand("left_hand_moss");
    EXPECT_FALSE(isTold()) << "another robot of the squad still heals";
}

TEST_F(RobotWindowTest, AnotherSlotOpensItsOwnList) {
    OpenModules(ModuleType::Head);
    game.Tap("RobotWindow/3/moduleImage");
    game.Run(500ms);
    const std::vector<UIModuleCardItem*> cards = Stage::Current().Root().FindAllBelow<UIModuleCardItem>();
    ASSERT_FALSE(cards.empty());
    EXPECT_EQ(cards.front()->GetModule()->Type(), ModuleType::Legs);
}

TEST_F(RobotWindowTest, CloseButtonClosesTheListBeforeTheWindow) {
    OpenModules(ModuleType::Head);
    game.Tap("RobotWindow/closeButton");
    game.Run(1s);
    ASSERT_TRUE(game.Shows<RobotWindow>());
    EXPECT_TRUE(game.Get("RobotWindow/changeModuleButton").IsActive());
    game.Tap("RobotWindow/closeButton");
    game.Run(1s);
    EXPECT_FALSE(game.Shows<RobotWindow>());
}

TEST_F(RobotWindowTest, ArtifactCanBeEquippedAndRemoved) {
    const auto act = [&](const Poly<PlayerActionRoot>& action) {
        EXPECT_EQ(game.backend.ExecuteAction(action), ActionResult::Success);
    };
    act(GrantArtifactCheatAction(ArtifactReward("Sun", "Pump", Rarity::Epic, ElementType::Fire, 1)));
    act(GrantArtifactCheatAction(ArtifactReward("Sun", "Pump", Rarity::Common, ElementType::Fire, 1)));
    game.Tap("RobotWindow/artifactSection/tabButton");
    game.Run(500ms);
    EXPECT_FALSE(game.Find<RobotArtifactSlotView>()); // still locked
    const Node& lock = game.Get("artifactSection/tabButton/lock");
    EXPECT_TRUE(lock.IsActive());
    ArtifactsFeatureUnlockReward unlock;
    unlock.isUnlocked = true;
    act(ConsumeLevelRewardsCheatsAction(15, {unlock}));
    game.Run(1s);
    EXPECT_FALSE(lock.IsActive());
    game.Tap("RobotWindow/artifactSection/tabButton");
    game.Run(500ms);
    game.SavePicture("build/Pictures/artifacts.png");

    const auto pump = [] { return Robot()->Data().TryGetEquippedArtifact(ArtifactSlotType::Pump); };
    const int before = Robot()->GetTotalPower();
    game.Tap("artifactSection/slots/1/art");
    EXPECT_EQ(game.Get("artifactSection/content").group.alpha, 1); // the places do not blink
    game.Run(500ms);
    game.SavePicture("build/Pictures/artifact-menu.png");
    game.Tap("artifactSection/equipButton"); // the best artifact comes first
    game.Run(1s);
    game.SavePicture("build/Pictures/artifact-equipped.png");
    ASSERT_TRUE(pump());
    EXPECT_EQ(pump()->rarityConfig->rarity, Rarity::Epic);
    EXPECT_GT(Robot()->GetTotalPower(), before);
    game.Run(3s);
    game.Tap("artifactSection/changeArtifactButton");
    game.Run(500ms);
    game.SavePicture("build/Pictures/artifact-worn.png");
    const std::vector<Node*> powers = game.engine.stage.Root().FindNodes("artifactSection/card/powerText");
    ASSERT_EQ(powers.size(), 2u);
    EXPECT_FALSE(powers[0]->IsActive()); // the equipped artifact changes nothing
    EXPECT_TRUE(powers[1]->IsActive());
    game.Tap("RobotWindow/closeButton"); // closes the list, and with it the preview
    game.Run(500ms);
    EXPECT_EQ(Power(), FormattedAmount(Robot()->GetTotalPower()));
    game.Tap("RobotWindow/robotSection/tabButton");
    game.Run(500ms);
    game.SavePicture("build/Pictures/robot-with-artifact.png");
    EXPECT_FALSE(game.Find<ArtifactCables>());
    game.Tap("RobotWindow/artifactSection/tabButton");
    game.Run(500ms);
    EXPECT_TRUE(game.Find<ArtifactCables>()) << "the cables must be visible at once";
    game.Tap("artifactSection/slots/1/art");
    game.Run(500ms);
    game.Tap("artifactSection/changeArtifactButton");
    game.Run(500ms);
    game.Tap("artifactSection/unequipButton");
    game.Run(1s);
    EXPECT_FALSE(pump());
    EXPECT_EQ(Robot()->GetTotalPower(), before);
    auto* const change = game.Find<ArtifactChangeAnimationContainer>();
    ASSERT_TRUE(change && change->IsActive());
    change->Play(0); // after a swap with an equally strong artifact
    EXPECT_TRUE(change->FindNode("powerText")->IsActive());
    game.Tap("RobotWindow/nextRobotButton");
    game.Run(100ms);
    EXPECT_FALSE(game.Shows<ArtifactChangeAnimationContainer>()) << "the animation belongs to the previous robot";

    game.Tap("RobotWindow/robotSection/tabButton");
    game.Tap(game.Get("artifactSection/slots/1")); // the place is still disappearing
    game.Run(1s);
    EXPECT_EQ(Power(), FormattedAmount(Robot()->GetTotalPower())) << "a hidden list must not show a preview";
}

std::vector<int> ShownPowers(GameHost& game) {
    std::vector<int> powers;
    for (const Node* const card : game.Find<RosterWindow>()->FindNode("list/content")->Children()) {
        powers.push_back(static_cast<const UIRobotCardItem*>(card)->GetRobotContainer()->GetTotalPower());
        EXPECT_EQ(card->FindNode("powerText")->Find<Label>()->text, FormattedAmount(powers.back()));
    }
    return powers;
}

TEST_F(RobotWindowTest, RosterIsSortedByPowerAndOpensARobot) {
    game.Tap("RobotWindow/closeButton");
    game.Run(1s);
    Services().ui.OpenWindow(UIId::RosterWindow);
    game.Run(1s);
    std::vector<int> powers = ShownPowers(game);
    ASSERT_EQ(powers.size(), 3u);
    EXPECT_TRUE(std::ranges::is_sorted(powers, std::greater()));
    game.SavePicture("build/Pictures/roster.png");
    game.Tap("RosterWindow/sortButton");
    std::ranges::reverse(powers);
    EXPECT_EQ(ShownPowers(game), powers);

    const auto* const weakest = game.Find<UIRobotCardItem>();
    game.TapAt(game.engine.screen.ToScreen(*weakest, {}));
    game.RunUntil([&] { return game.Shows<RobotWindow>(); }, 3s);
    game.Run(1s);
    EXPECT_EQ(Robot()->GetTotalPower(), powers[0]);
    game.SavePicture("build/Pictures/robot-window.png");
    game.Tap("RobotWindow/nextRobotButton"); // in the order of the list
    EXPECT_EQ(Robot()->GetTotalPower(), powers[1]);
    game.Tap("RobotWindow/nextRobotButton");
    game.Run(100ms);
    EXPECT_FALSE(game.Find<RobotWindow>()->FindNode("nextRobotButton")->IsActive());

    // The strongest robot becomes the weakest, and the squad loses the bonus for its element.
    for (const ModuleType type : {ModuleType::Torso, ModuleType::Head})
        ASSERT_EQ(Services().robots.TryDetachModule(Robot()->GetModuleOrSkeleton(type)->TemplateId()),
                  ActionResult::Success);
    game.Tap("RobotWindow/closeButton");
    game.Run(1s);
    EXPECT_TRUE(std::ranges::is_sorted(ShownPowers(game)));
}

} // namespace
} // namespace vettle
