#include "App/GameHost.h"
#include "Features/Robots/Modules/ModuleHandler.h"
#include "Features/Robots/Modules/ModuleLevelUpHandler.h"
#include "Features/Robots/Modules/ModuleRankUpPopup.h"
#include "Features/Robots/Modules/ModuleRankUpRewardPopup.h"
#include "Features/Workshop/WorkshopHUD.h"
#include "Services/Player/CurrencyService.h"
#include "Services/Robots/ModuleService.h"
#include "Services/Robots/RobotService.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Modules/ModuleActions.h"
#include "SharedCode/Modules/ModuleConfigs.h"
#include "SharedCode/Player/ActionResult.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/ProcessingPlant/ProcessingPlantActions.h"
#include "SharedCode/Rewards/RewardCheats.h"
#include "Tests/App/GrownPlayer.h"
#include "UI/PopUps/PopupService.h"
#include "UI/Robots/ModuleCharacteristics.h"
#include "UI/Robots/RobotPortrait.h"
#include "UI/Windows/UICoreProvider.h"

#include <gtest/gtest.h>

namespace vettle {
namespace {

using namespace std::chrono_literals;

// Replaces the robot window, with the parts that the tested screens need.
struct ModuleScreen : View {
    Part<RobotPortrait> robot{this, "robot"};
    Part<ModuleHandler> list{this, "list"};
    Part<ModuleLevelUpHandler> levelUp{this, "levelUp"};
    Part<NotificationsHandler> notifications{this, "notifications"};

private:
    void OnCreated() override {
        list->Initialize(*robot, *notifications);
        levelUp->SetRobotView(*robot);
        robot->UpdateSkins(*Services().robots.GetCurrentRobotContainer());
    }
};

struct ModuleScreensTest : testing::Test {
    ModuleScreensTest() {
        game.RunUntil([&] { return game.Shows<WorkshopHUD>(); }, 10s);
        game.Run(1s);
        game.Find<WorkshopHUD>()->SetActive(false);
        Services().robots.UpdateCurrentRobot("Scrapjaw");
        game.engine.stage.layouts.Set("ModuleScreen", R"({
            "": {"anchor": "fill"}, "ground": {"add": "Image", "anchor": "fill", "color": "night"},
            "robot": {"anchor": "center", "at": [0, 60], "size": [300, 450], "scale": 1.2}})");
        screen = &Build<ModuleScreen>(Services().uiCore.uiCanvas, "ModuleScreen");
    }
    const PlayerModel& Player() { return game.backend.Player(); }
    const List<Owned<RecipeCondition>>& Recipe(Rarity rarity, int rank) {
        return Player().Config().ranksRarity.Find({rarity, rank})->recipeCondition;
    }
    void Do(const Poly<PlayerActionRoot>& action) {
        EXPECT_EQ(game.backend.ExecuteAction(action), ActionResult::Success);
    }
    void Open(ModuleType type) {
        screen->list->ExecuteAsync(type, ModuleSlotState::Attached, false);
        game.Run(500ms);
    }
    std::string EquippedModule(ModuleType type) {
        const auto module = Services().robots.GetCurrentRobotContainer()->GetModuleOrSkeleton(type);
        return module ? module->TemplateId().String() : "";
    }

    GameHost game{{.files = GrownPlayer(), .acceptsCheats = true}};
    ModuleScreen* screen = nullptr;
};

TEST_F(ModuleScreensTest, ModuleCanBeRemovedAndReplaced) {
    Do(CreateModuleAction("torso_scrap", 0));
    std::string journal;
    screen->list->onModuleChanged.Add([&](const auto& now, const auto& before, ModuleChangedType type) {
        journal += Format("{0} {1} {2}; ", type, now ? now->TemplateId().AsText() : "-",
                          before ? before->TemplateId().AsText() : "-");
    });
    Open(ModuleType::Torso);
    game.SavePicture("build/Pictures/module-list.png");
    game.Tap("ModuleScreen/unequipButton");
    EXPECT_EQ(EquippedModule(ModuleType::Torso), "");
    Open(ModuleType::Torso);
    game.SavePicture("build/Pictures/module-list-free.png");
    game.Tap("ModuleScreen/equipButton"); // the strongest module, which another robot uses
    game.Run(500ms);
    game.SavePicture("build/Pictures/module-taken-from.png");
    game.Tap("OwnerRobotPopup/cancelButton");
    EXPECT_EQ(EquippedModule(ModuleType::Torso), "");
    game.Tap("ModuleScreen/equipButton");
    game.Tap("OwnerRobotPopup/equipButton");
    game.Run(500ms); // until the pop-up has closed
    EXPECT_EQ(EquippedModule(ModuleType::Torso), "torso_moss");
    EXPECT_EQ(journal, "Unequip - torso_ember; Equip torso_moss torso_bare; ");
}

TEST_F(ModuleScreensTest, WeakerFrameStillShowsItsOwnValues) {
    const auto frame = Services().modules.MakeNewModule("skeleton_common");
    auto& panel = Build<ModulePanel>(Services().uiCore.uiCanvas, "ModulePanel");
    panel.UpdateCharacteristics(frame, ModuleGains::OnRobot);
    // Losses follow the four main values.
    EXPECT_EQ(game.Text("ModulePanel/characteristics/4/value"), std::to_string(frame->GetCharacteristics().tenacity));
}

TEST_F(ModuleScreensTest, LevelsCanBeBoughtUpToTheLimitOfTheRank) {
    Do(CreateModuleAction("torso_scrap", 0));
    const auto module = Services().modules.GetModuleContainerByTemplateId("torso_scrap");
    screen->levelUp->Initialize(module);
    const int before = Services().currencies.GetAmount(CurrenciesType::Vettle);
    int price = 0;
    const int limit = Player().Config().ranksRarity.Find({Rarity::Common, 0})->levelLimit;
    for (int press = 0; press < limit; ++press) {
        price += module->GetLevelUpPrice().front().amount;
        game.Tap("ModuleScreen/levelUpButton");
        if (press == 3) game.SavePicture("build/Pictures/module-level-up.png");
    }
    EXPECT_EQ(module->GetUILevelIndex(), limit + 1);
    EXPECT_FALSE(screen->FindNode("levelUpButton")->IsActive());
    EXPECT_EQ(Services().currencies.GetAmount(CurrenciesType::Vettle), before - price);
    game.SavePicture("build/Pictures/module-rank-needed.png");
    const Button& rankUp = *screen->FindNode("rankUpButton")->Find<Button>();
    const BoxStyle& shining = game.engine.stage.look.GetBox("primary");
    EXPECT_NE(*rankUp.box, shining) << "the player has no blueprints for it";
    Do(CreateBlueprintCheatAction("torso_scrap", Recipe(Rarity::Common, 0)[0]->amount));
    EXPECT_EQ(*rankUp.box, shining);
}

TEST_F(ModuleScreensTest, RanksArePaidWithBlueprints) {
    const auto module = Services().modules.GetModuleContainerByTemplateId("torso_ember");
    Do(CreateModuleAction("torso_scrap", 0));
    const int first = Recipe(Rarity::Uncommon, 0)[0]->amount;
    const int own = Recipe(Rarity::Uncommon, 1)[0]->amount, others = Recipe(Rarity::Uncommon, 1)[1]->amount;
    Do(CreateBlueprintCheatAction("torso_ember", first + own));
    const auto open = [&] { Services().popups.EnqueueLast<ModuleRankUpPopup>({module}); };
    open();
    game.Tap("ModuleRankUpPopup/rankButton");
    EXPECT_EQ(module->GetRank(), 1);
    EXPECT_EQ(Services().modules.GetBlueprintsCount("torso_ember"), own);

    game.Run(1s); // the next rank also needs blueprints of another module
    open();
    game.Tap("ModuleRankUpPopup/recipes/1");
    EXPECT_TRUE(game.Get("ModuleRankUpPopup/noBlueprintsError").IsActive());
    game.Tap("ModuleRankUpPopup/rankButtonDisabled");
    EXPECT_EQ(game.Text("ModuleRankUpPopup/noBlueprintsError"), "The shop's Fabricator makes blueprints.");
    Do(CreateBlueprintCheatAction("torso_scrap", others + 3));
    game.Tap("ModuleRankUpPopup/rankButtonDisabled"); // now it offers these blueprints
    game.Run(500ms);
    game.SavePicture("build/Pictures/module-rank-up.png");
    game.Tap("ModuleRankUpPopup/blueprintsContainer/card");
    game.Tap("ModuleRankUpPopup/rankButton");
    EXPECT_EQ(module->GetRank(), 2);
    EXPECT_EQ(Services().modules.GetBlueprintsCount("torso_ember"), 0);
    EXPECT_EQ(Services().modules.GetBlueprintsCount("torso_scrap"), 3);
    game.Run(1s); // now its own blueprints are missing, and the others would not help
    open();
    for (const char* const button : {"rankButtonDisabled", "recipes/0"}) {
        game.Tap(Format("ModuleRankUpPopup/{0}", button));
        EXPECT_EQ(game.Text("ModuleRankUpPopup/noBlueprintsError"), "The shop's Fabricator makes blueprints.");
    }
    Do(SetBlueprintAutoConvertAction(ModuleType::Torso, Rarity::Uncommon, true)); // now more of them would not help
    for (const char* const button : {"rankButtonDisabled", "recipes/0"}) {
        game.Tap(Format("ModuleRankUpPopup/{0}", button));
        EXPECT_EQ(game.Text("ModuleRankUpPopup/noBlueprintsError"), "The plant's “Auto” turns these into dust.");
    }
    game.Tap("ModuleRankUpPopup/closeButton");
    Services().popups.EnqueueLast<ModuleRankUpRewardPopup>({module});
    game.Run(2s);
    game.SavePicture("build/Pictures/module-rank-reward.png");
    const Node& gain = game.Get("ModuleRankUpRewardPopup/levelLimit/nextValue");
    EXPECT_LT(game.MiddleOf(gain).x, game.engine.screen.Pixels().x) << "the player must see the gain";
}

TEST_F(ModuleScreensTest, StarsOfTheModuleStayVisibleWhenANewRowBegins) {
    const char* const id = "head_forge";
    Do(CreateModuleAction(id, 0));
    for (int rank = 0; rank < 4; ++rank) Do(RankUpModuleAction(id, Empty));
    Services().popups.EnqueueLast<ModuleRankUpPopup>({Services().modules.GetModuleContainerByTemplateId(id)});
    game.Run(1s);
    const auto& current = *game.Get("ModuleRankUpPopup/currentRank").Find<UIRankHandler>();
    EXPECT_EQ(*current.Stars()[4].sprite, GetRankStarSprite(0));
    EXPECT_GT(current.group.alpha, 0) << "nobody can see them";
    game.Tap("ModuleRankUpPopup/recipes/2");
    EXPECT_EQ(game.Text("ModuleRankUpPopup/noBlueprintsError"), "It takes 3 of one kind: Head, Rare, Fire");
}

TEST_F(ModuleScreensTest, FailedRankUpShowsTheReason) {
    const auto module = Services().modules.GetModuleContainerByTemplateId("torso_ember");
    Do(CreateBlueprintCheatAction("torso_ember", 1));
    Services().popups.EnqueueLast<ModuleRankUpPopup>({module});
    game.Run(1s);
    Do(ConvertBlueprintsToScrapDustAction({{"torso_ember", 1}}, false)); // while the pop-up is open
    game.Tap("ModuleRankUpPopup/rankButton");
    EXPECT_EQ(module->GetRank(), 0);
    game.Run(1s);
    EXPECT_EQ(game.Text("ErrorPopUp/description"), "It is no longer there.");
}

TEST_F(ModuleScreensTest, TwoRecipeSlotsCanUseTheSameBlueprints) {
    for (const char* id : {"torso_volcano", "torso_forge"}) Do(CreateModuleAction(id, 0));
    for (int rank = 0; rank < 3; ++rank) Do(RankUpModuleAction("torso_volcano", Empty));
    const auto& conditions = Recipe(Rarity::Legendary, 3);
    Do(CreateBlueprintCheatAction("torso_volcano", conditions[0]->amount));
    Do(CreateBlueprintCheatAction("torso_forge", conditions[1]->amount + conditions[2]->amount));
    RankUpRecipe recipe(Services().modules.GetModuleContainerByTemplateId("torso_volcano"));
    ASSERT_EQ(recipe.SlotCount(), 3);
    recipe.Fill(1, "torso_forge"); // leaves enough blueprints for the other slot
    EXPECT_EQ(recipe.GetOffer(2).size(), 1u);
    recipe.Fill(2, "torso_forge");
    EXPECT_TRUE(recipe.IsFilled());
    recipe.Clear(2);
    EXPECT_TRUE(recipe.IsFilled(1));
    EXPECT_FALSE(recipe.IsFilled());
    EXPECT_EQ(recipe.GetBlueprints().size(), 2u);

    Do(CreateModuleAction("torso_tide", 0)); // fits only one of the slots
    Do(CreateBlueprintCheatAction("torso_tide", conditions[1]->amount));
    Do(ConvertBlueprintsToScrapDustAction({{"torso_forge", 1}}, false)); // now it is enough for either slot
    Services().popups.EnqueueLast<ModuleRankUpPopup>(
        {Services().modules.GetModuleContainerByTemplateId("torso_volcano")});
    for (int missing = 0; missing < 2; ++missing) {
        game.Run(500ms);
        game.Tap("ModuleRankUpPopup/rankButtonDisabled");
        game.Tap("ModuleRankUpPopup/blueprintsContainer/card");
    }
    game.Tap("ModuleRankUpPopup/rankButton");
}

} // namespace
} // namespace vettle
