#include "UI/Rewards/ModuleSets.h"
#include "App/GameHost.h"
#include "Platform/Engine/Core/Log.h"
#include "Services/Robots/ModuleService.h"
#include "SharedCode/Offers/ModulesSetWidgetData.h"
#include "Tests/App/GrownPlayer.h"
#include "UI/Rewards/ItemInfo.h"
#include "UI/Rewards/ItemInfoPopupView.h"
#include "UI/Rewards/ModuleCardItemView.h"
#include "UI/Robots/RobotModuleSetBuilder.h"
#include "UI/Robots/RobotSetInfoWidgetView.h"
#include "UI/Windows/UICoreProvider.h"

#include <gmock/gmock.h>

namespace vettle {
namespace {

using namespace std::chrono_literals;
using namespace testing;

struct ModuleSetsTest : Test {
    ModuleSetsTest() { game.Run(3s); }
    static std::vector<std::string> ModulesOf(const RobotContainer& robot) {
        std::vector<std::string> ids;
        for (const auto& module : robot.GetAllModules()) ids.push_back(module->TemplateId().String());
        return ids;
    }

    GameHost game{{.files = GrownPlayer()}};
};

TEST_F(ModuleSetsTest, OfferedSetShowsItsRobot) {
    const RobotModuleSetBuilder builder(Services().modules);
    const ModulesSetWidgetData set{
        ElementType::Fire, Rarity::Legendary, {"torso_scrap", "skeleton_common", "head_volcano", "torso_volcano"}};
    const auto robot = builder.BuildFromWidget(set);
    ASSERT_TRUE(robot);
    EXPECT_THAT(ModulesOf(*robot), ElementsAre("skeleton_common", "torso_volcano", "head_volcano", StartsWith("legs_"),
                                               StartsWith("left_hand_"), StartsWith("right_hand_")));
    EXPECT_TRUE(robot->modules[2]->IsDefault());

    auto& widget = Build<RobotSetInfoWidgetView>(Services().uiCore.uiCanvas, "set");
    const ItemViewModel item{MakeModuleSet({"skeleton_common", "head_volcano", "torso_volcano"}, Rarity::Legendary)};
    widget.SetData(set, *robot, std::make_shared<ItemInfoGroup>(1, std::make_shared<ItemViewModel>(item)));
    game.Run(100ms);
    game.SavePicture("build/Pictures/module-set.png");
    game.Tap("set/infoButton");
    game.Run(1s);
    EXPECT_TRUE(game.Shows<ItemInfoPopupView>());
    const auto& shown = dynamic_cast<const RobotFigure&>(game.Get("ItemInfoPopupView/art/robot"));
    EXPECT_NE(shown.BoundsOf(RobotModule::Legs).Size(), shown.Bounds().Size()); // they are equal without legs
}

TEST_F(ModuleSetsTest, ModuleHasTheSamePowerInTheSetAndOnItsCard) {
    ShowItemInfo(std::make_shared<ItemInfoGroup>(1, std::make_shared<ItemViewModel>(ItemViewModel{MakeModuleSet(
                                                        {"skeleton_dd_epic", "torso_volcano"}, Rarity::Legendary)})),
                 0);
    game.Run(1s);
    game.SavePicture("build/Pictures/robot-build.png");
    const std::string power = game.Text("ItemInfoPopupView/module/power#2");
    game.Tap("ItemInfoPopupView/module#2");
    game.Run(1s);
    game.SavePicture("build/Pictures/robot-build-part.png");
    EXPECT_EQ(game.Text("ItemInfoPopupView/art/module/power"), power);
    EXPECT_EQ(game.Text("ItemInfoPopupView/moduleCharacteristics/powerText"), power);
}

TEST_F(ModuleSetsTest, InvalidSetIsLogged) {
    const RobotModuleSetBuilder builder(Services().modules);
    CapturedLog log;
    EXPECT_FALSE(builder.BuildFromWidget({.modules = {"skeleton_common", "head_of_state"}}));
    EXPECT_FALSE(builder.BuildFromWidget({.modules = {"head_volcano"}}));
    ASSERT_EQ(log.entries.size(), 2u);
    EXPECT_EQ(log.entries[0].text, "[RobotModuleSetBuilder] Module head_of_state is not in the game config");
    EXPECT_EQ(log.entries[1].text, "[RobotModuleSetBuilder] Modules set has no Skeleton module");
}

TEST_F(ModuleSetsTest, ClassPreviewFillsTheCardsWithItsFirstModules) {
    std::vector<ModuleCardItemView*> cards;
    for (const char* name : {"a", "b"}) cards.push_back(&Build<ModuleCardItemView>(Services().uiCore.uiCanvas, name));
    ShowClassPreview(cards, 2);
    EXPECT_EQ(cards[0]->GetModule()->TemplateId(), "right_hand_furnace");
    EXPECT_EQ(cards[1]->GetModule()->TemplateId(), "head_kettle");
    EXPECT_THROW(ShowClassPreview(cards, 99), std::invalid_argument);
}

} // namespace
} // namespace vettle
