#include "Services/Robots/ModuleService.h"
#include "Platform/Engine/Core/Log.h"
#include "Services/Robots/ModulesResourceProvider.h"
#include "Services/Robots/RobotContainer.h"
#include "Services/StaticData/GameData.h"
#include "SharedCode/Currencies/CurrencyActions.h"
#include "SharedCode/Currencies/MetaResources.h"
#include "SharedCode/Modules/InventoryData.h"
#include "SharedCode/Modules/ModuleActions.h"
#include "SharedCode/Modules/ModuleConfigs.h"
#include "SharedCode/Modules/ModuleSaveData.h"
#include "SharedCode/Robots/RobotActions.h"
#include "SharedCode/Robots/RobotModuleActions.h"
#include "SharedCode/Robots/RobotSaveData.h"
#include "Tests/Services/TestSession.h"

#include <gmock/gmock.h>

namespace vettle {
namespace {

using namespace testing;

void SetRanks(SharedGameConfig& config) {
    const auto condition = [](RecipeConditionType type, int amount) {
        return RecipeCondition{type, Rarity::Uncommon, amount};
    };
    config.ranksRarity = {std::vector<RankRarityConfig>{
        {{Rarity::Uncommon, 0},
         2,
         {condition(RecipeConditionType::SameModule, 2), condition(RecipeConditionType::RarityType, 1)}},
        {{Rarity::Uncommon, 1}, 3, {condition(RecipeConditionType::RarityTypeElement, 1)}},
        {{Rarity::Uncommon, 2}, 4, {}}}};
}

struct ModuleServiceTest : Test {
    ModuleServiceTest() {
        modules.RefreshModulesSharedData();
        modules.onModuleLevelUp.Add(
            [this](const auto& module) { journal += Format("level {0}, ", module->GetLevelIndex()); });
        modules.onModuleRankUp.Add([this](const auto& module) { journal += Format("rank {0}, ", module->GetRank()); });
    }
    void SetVettle(int amount) {
        EXPECT_TRUE(session.Do(UpdateCurrencyAction(CurrenciesType::Vettle, amount, true, 0)));
    }
    std::shared_ptr<const ModuleContainer> Find(const ModuleTemplateId& id) {
        return modules.GetModuleContainerByTemplateId(id);
    }

    TestSession session{&SetRanks};
    ModuleService modules{session.hub, session.backend};
    std::string journal;
};

TEST_F(ModuleServiceTest, LevelsUpAModuleToTheLimitOfItsRank) {
    EXPECT_EQ(modules.TryCreateModule("torso_ember"), ActionResult::Success);
    EXPECT_NE(modules.TryCreateModule("torso_ember"), ActionResult::Success) << "the player already owns it";
    const auto ember = Find("torso_ember");
    SetVettle(0);
    std::vector<MetaResourcePrice> missing;
    EXPECT_FALSE(modules.IsEnoughResourcesToLevelUpModule(*ember, &missing));
    ASSERT_EQ(missing.size(), 1u);
    EXPECT_EQ(missing[0].amount, ember->GetLevelUpPrice()[0].amount);
    EXPECT_NE(modules.TryUpgradeModuleLevel(*ember), ActionResult::Success);

    SetVettle(100'000);
    EXPECT_TRUE(modules.IsEnoughResourcesToLevelUpModule(*ember));
    for (int i = 0; i < 5; ++i) (void)modules.TryUpgradeModuleLevel(*ember);
    EXPECT_EQ(journal, "level 1, level 2, ");
    EXPECT_TRUE(modules.IsModuleMaxLevelReached(*ember, false));
    EXPECT_FALSE(modules.IsModuleMaxLevelReached(*ember, true)) << "the maximum increases with the rank";
    EXPECT_EQ(modules.GetModuleLevelLimit(*ember, 1), 3);
    EXPECT_EQ(modules.GetModuleLevelLimit(*ember, -1), 0);
}

TEST_F(ModuleServiceTest, ARankUpRequiresOwnBlueprintsAndThoseOfAnotherModule) {
    session.Grant("torso_ember", 4);
    const auto ember = Find("torso_ember");
    EXPECT_EQ(modules.GetBlueprintsCount("torso_ember"), 3);
    EXPECT_FALSE(modules.IsEnoughBlueprintsToRankUp(*ember))
        << "the second condition requires another module's blueprint";
    session.Grant("head_ember", 5);
    session.Grant("torso_furnace", 5);
    EXPECT_FALSE(modules.IsEnoughBlueprintsToRankUp(*ember)) << "one has the wrong type, the other the wrong rarity";
    session.Grant("torso_drip", 2);
    EXPECT_TRUE(modules.IsEnoughBlueprintsToRankUp(*ember));
    const auto others =
        modules.GetBlueprintsForRecipe(*ember, *modules.GetRankRarityConfig(*ember)->recipeCondition[1]);
    ASSERT_EQ(others.size(), 1u);
    EXPECT_EQ(others[0].templateId, "torso_drip");

    EXPECT_NE(modules.TryRankUpModule("torso_ember", {{"torso_ember", 2}, {"torso_drip", 2}}), ActionResult::Success)
        << "the recipe requires only one";
    EXPECT_EQ(modules.TryRankUpModule("torso_ember", {{"torso_ember", 2}, {"torso_drip", 1}}), ActionResult::Success);
    EXPECT_EQ(journal, "rank 1, ");
    EXPECT_EQ(modules.GetBlueprintsCount("torso_drip"), 0);
    session.Grant("torso_drip", 5);
    EXPECT_FALSE(modules.IsEnoughBlueprintsToRankUp(*ember)) << "the element does not match";
    EXPECT_FALSE(modules.IsMaxRankReached(*ember));
    EXPECT_EQ(modules.TryRankUpModule("torso_ember", {}), ActionResult::Success);
    EXPECT_TRUE(modules.IsMaxRankReached(*ember));
    EXPECT_FALSE(modules.IsEnoughBlueprintsToRankUp(*ember)) << "there is no higher rank";
}

TEST_F(ModuleServiceTest, ReportsWhetherAModuleIsEquippedOrAvailable) {
    session.Grant("skeleton_common");
    RobotContainer robot(Find("skeleton_common"), Owned<RobotSaveData>(New));
    const auto state = [&] { return modules.GetModuleAccessState(robot, ModuleType::Torso); };
    EXPECT_EQ(state(), ModuleAccessState::NotAvailable);
    EXPECT_FALSE(modules.IsMaxModulePower(ModuleType::Torso, 1'000'000));
    session.Grant("torso_ember");
    const auto ember = Find("torso_ember");
    EXPECT_EQ(state(), ModuleAccessState::NotEquipped);
    robot.modules = {ember};
    EXPECT_EQ(state(), ModuleAccessState::Equipped);
    EXPECT_TRUE(modules.IsMaxModulePower(ModuleType::Torso, ember->GetTotalPower()));
    EXPECT_FALSE(modules.IsMaxModulePower(ModuleType::Torso, ember->GetTotalPower() - 1));

    EXPECT_TRUE(session.Do(CreateRobotAction("a", "Rusty", "skeleton_common")));
    EXPECT_TRUE(session.Do(AttachModuleAction("a", "torso_ember")));
    EXPECT_TRUE(modules.IsModuleUsedByOtherRobot("torso_ember", "b"));
    EXPECT_FALSE(modules.IsModuleUsedByOtherRobot("torso_ember", "a"));
}

TEST_F(ModuleServiceTest, ShowsAModuleThatIsNotOwnedAtTheFirstLevel) {
    const auto ember = Find("torso_ember");
    EXPECT_EQ(ember->GetLevelIndex(), 0);
    EXPECT_NE(ember, Find("torso_ember"));
    EXPECT_EQ(Find("wings"), nullptr);
    EXPECT_THAT(modules.GetObtainedModuleContainers(), IsEmpty());
}

struct ModuleResources : IAssetResourceContainer {
    ModuleResources(Loop& loop, Catalogue& catalogue) : assetLoader(catalogue) {
        AddGameData(catalogue, ReadGameData());
        const Task<> load = provider.LoadAsync(assetLoader);
        for (int i = 0; i < 3; ++i) loop.Frame(Seconds(0.016));
        load.Result();
    }
    IResourceProvider* FindResourceProvider(std::type_index) const override { return &provider; }

    AssetLoaderService assetLoader;
    mutable ModulesResourceProvider provider;
};

TEST_F(ModuleServiceTest, ModulesHaveStaticDataWhileResourcesAreRetained) {
    session.Grant("torso_ember");
    Catalogue catalogue;
    ModuleResources resources(session.loop, catalogue);
    modules.Retain(resources);
    EXPECT_EQ(Find("torso_ember")->GetSprite(), SpriteId("module_torso"));
    EXPECT_EQ(Find("skeleton_common")->GetSprite(), SpriteId("module_skeleton"));
    const auto skins = modules.GetSkeletonDefaultModulesSkins(Find("skeleton_common")->SharedData());
    EXPECT_EQ(skins.Size(), 5);
    modules.Release();
    EXPECT_THAT(modules.GetObtainedModuleContainers(), IsEmpty());
}

TEST_F(ModuleServiceTest, KeepsContainersAcrossSessions) {
    session.Grant("torso_ember");
    session.Grant("torso_drip");
    const auto ember = Find("torso_ember"), drip = Find("torso_drip"), unowned = Find("torso_moss");
    SetVettle(100'000);
    EXPECT_EQ(modules.TryUpgradeModuleLevel(*ember), ActionResult::Success);
    session.Reconnect();
    EXPECT_GT(unowned->GetLevelUpPrice()[0].amount, 0) << "uses the configuration of its session";
    EXPECT_TRUE(session.Do(DeleteModulesAction({"torso_drip"})));
    session.Grant("torso_tide");

    const CapturedLog log;
    modules.RefreshModulesSharedData();
    EXPECT_TRUE(log.Has("Submodel for torso_drip was not found"));
    EXPECT_THAT(modules.GetObtainedModuleContainers(), ElementsAre(ember, Find("torso_tide")));
    EXPECT_EQ(modules.TryUpgradeModuleLevel(*ember), ActionResult::Success);
    EXPECT_EQ(journal, "level 1, level 2, ");
    EXPECT_EQ(ember->GetLevelIndex(), 2);
    EXPECT_EQ(drip->GetLevelIndex(), 0);
}

} // namespace
} // namespace vettle
