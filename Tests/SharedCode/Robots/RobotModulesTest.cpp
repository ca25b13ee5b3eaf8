#include "SharedCode/Artifacts/ArtifactsData.h"
#include "SharedCode/Modules/InventoryData.h"
#include "SharedCode/Robots/RobotActions.h"
#include "SharedCode/Robots/RobotModuleActions.h"
#include "SharedCode/Robots/RobotSaveData.h"
#include "SharedCode/Robots/RobotsData.h"
#include "Tests/SharedCode/ArtifactRows.h"
#include "Tests/SharedCode/ModuleRows.h"
#include "Tests/SharedCode/TestPlayer.h"

#include <gtest/gtest.h>

namespace vettle {
namespace {

// The player has two robots, `a` with the skeleton `bones` and `b` with `frame`, and owns all modules except `stilts`.
struct RobotModules : testing::Test {
    TestPlayer player{[](SharedGameConfig& config) {
        using enum ModuleType;
        AddModules(config, {{.id = "bones", .type = Skeleton, .rarity = Rarity::Rare, .energyByRank = {10}},
                            {.id = "frame", .type = Skeleton, .energyByRank = {10}},
                            {.id = "twig", .type = Skeleton, .energyByRank = {5}},
                            {.id = "torso", .type = Torso, .rarity = Rarity::Rare, .energyByRank = {-6}},
                            {.id = "head", .type = Head, .energyByRank = {-4}},
                            {.id = "helmet", .type = Head, .energyByRank = {-5}},
                            {.id = "legs", .type = Legs},
                            {.id = "stilts", .type = Legs}});
        AddArtifacts(config);
    }};

    RobotModules() {
        Own(player, {"bones", "frame", "twig", "torso", "head", "helmet", "legs"});
        EXPECT_EQ(player.Do(CreateRobotAction("a", "Ann", "bones")), ActionResult::Success);
        EXPECT_EQ(player.Do(CreateRobotAction("b", "Ben", "frame")), ActionResult::Success);
        player.messages.clear();
    }

    RobotSaveData& Robot(const Text& id) { return *player.Robots().TryGetRobot(id); }
    std::string GetModuleIds(const Text& id) { // ids in the order of the slots
        std::string result;
        for (const ModuleType type : RobotSaveData::AllModuleSlotTypes)
            if (const ModuleTemplateId* module = Robot(id).TryGetAttachedModuleId(type))
                result += module->String() + " ";
        return result;
    }
};

TEST_F(RobotModules, RefuseInvalidModules) {
    EXPECT_EQ(player.Do(SetRobotModulesAction("a", {"torso"})), ActionResult::Success);
    struct Case {
        const char *robot, *module;
        ActionOutcome result;
    };
    for (const Case& c :
         {Case{"a", "wings", ActionResult::ModuleDoesntExist}, Case{"a", "stilts", ActionResult::ModuleNotInInventory},
          Case{"a", "twig", ActionResult::InvalidModuleType}, Case{"c", "head", ActionResult::RobotDoesntExist},
          Case{"a", "helmet", ActionResult::InvalidEnergy}}) {
        SCOPED_TRACE(c.module);
        EXPECT_EQ(player.Do(AttachModuleAction(c.robot, c.module)), c.result);
    }
    EXPECT_EQ(player.Do(AttachModuleAction("a", "head")), ActionResult::Success); // just enough energy
}

TEST_F(RobotModules, AttachingTakesTheModuleFromTheOtherRobot) {
    EXPECT_EQ(player.Do(SetRobotModulesAction("a", {"head", "legs"})), ActionResult::Success);
    EXPECT_EQ(player.Do(SetRobotModulesAction("b", {"helmet"})), ActionResult::Success);
    EXPECT_EQ(player.Do(AttachModuleAction("b", "head")), ActionResult::Success);
    EXPECT_EQ(GetModuleIds("a"), "bones legs ");
    EXPECT_EQ(GetModuleIds("b"), "frame head ");
}

TEST_F(RobotModules, ASetReplacesAllButTheSkeleton) {
    EXPECT_EQ(player.Do(SetRobotModulesAction("a", nullptr)), ActionResult::ModuleDoesntExist);
    EXPECT_EQ(player.Do(SetRobotModulesAction("a", {"head", "helmet"})), ActionResult::DuplicateModuleType);
    EXPECT_EQ(player.Do(SetRobotModulesAction("a", {"frame"})), ActionResult::InvalidModuleType);
    EXPECT_EQ(player.Do(SetRobotModulesAction("a", {"head", "torso"})), ActionResult::Success);
    EXPECT_EQ(GetModuleIds("a"), "bones torso head ");
    EXPECT_EQ(player.Do(SetRobotModulesAction("a", Empty)), ActionResult::Success);
    EXPECT_EQ(GetModuleIds("a"), "bones ");

    player.Inventory().RemoveModules({"bones"});
    EXPECT_EQ(player.Do(SetRobotModulesAction("a", {"head"})), ActionResult::InvalidModuleType);
}

TEST_F(RobotModules, DetachingLeavesTheSkeleton) {
    EXPECT_EQ(player.Do(SetRobotModulesAction("a", {"head"})), ActionResult::Success);
    EXPECT_EQ(player.Do(DetachModuleAction("bones")), ActionResult::InvalidModuleType);
    EXPECT_EQ(player.Do(DetachModuleAction("legs")), ActionResult::Success); // no robot uses it
    EXPECT_EQ(player.Do(DetachModuleAction("head")), ActionResult::Success);
    EXPECT_EQ(GetModuleIds("a"), "bones ");
    EXPECT_EQ(player.Robots().DetachModule("bones"), &Robot("a")); // returns the robot, but keeps the skeleton
    EXPECT_EQ(GetModuleIds("a"), "bones ");
}

TEST_F(RobotModules, ArtifactsReturnWhenTheirModulesAreMissing) {
    const ArtifactItem pump = MakeArtifact(player.Config(), "pump"); // needs two rare modules
    player.Artifacts().Add(pump, 1);
    EXPECT_EQ(player.Do(SetRobotModulesAction("a", {"torso"})), ActionResult::Success);
    ASSERT_TRUE(player.Artifacts().TryEquip(Robot("a"), pump));

    player.messages.clear();
    EXPECT_EQ(player.Do(AttachModuleAction("b", "torso")), ActionResult::Success);
    EXPECT_FALSE(Robot("a").TryGetEquippedArtifact(ArtifactSlotType::Pump));
    EXPECT_EQ(player.Artifacts().CountOf(pump), 1);
    EXPECT_EQ(player.messages, std::vector<std::string>{"ArtifactInventoryChangedMessage"});
}

TEST_F(RobotModules, RefuseInvalidSkeletons) {
    EXPECT_EQ(player.Do(CreateRobotAction("c", "Cat", "bones")), ActionResult::ModuleAlreadyUsed);
    EXPECT_EQ(player.Do(CreateRobotAction("c", "Cat", "torso")), ActionResult::InvalidModuleType);
    EXPECT_EQ(player.Do(CreateRobotAction("c", "Cat", "wings")), ActionResult::ModuleNotInInventory);

    EXPECT_EQ(player.Do(SetRobotModulesAction("a", {"torso"})), ActionResult::Success);
    // This is the robot's own skeleton.
    EXPECT_EQ(player.Do(ChangeRobotSkeletonAction("a", "bones")), ActionResult::ModuleIsInUse);
    EXPECT_EQ(player.Do(ChangeRobotSkeletonAction("c", "twig")), ActionResult::RobotDoesntExist);
    EXPECT_EQ(player.Do(ChangeRobotSkeletonAction("a", "twig")), ActionResult::InvalidEnergy);
    EXPECT_EQ(player.Do(SetRobotModulesAction("a", {"helmet"})), ActionResult::Success);
    EXPECT_EQ(player.Do(ChangeRobotSkeletonAction("a", "twig")), ActionResult::Success); // just enough energy
    EXPECT_EQ(GetModuleIds("a"), "twig helmet ");
}

} // namespace
} // namespace vettle
