#include "SharedCode/Artifacts/ArtifactConfigs.h"
#include "SharedCode/Artifacts/ArtifactsConstants.h"
#include "SharedCode/Artifacts/ArtifactsData.h"
#include "SharedCode/Artifacts/RobotArtifacts.h"
#include "SharedCode/Robots/CharacteristicsData.h"
#include "SharedCode/Robots/RobotSaveData.h"
#include "Tests/SharedCode/ArtifactRows.h"
#include "Tests/SharedCode/TestPlayer.h"

#include <gtest/gtest.h>

namespace vettle {
namespace {

struct Artifacts : testing::Test {
    TestPlayer player{AddArtifacts};
    const SharedGameConfig& config = player.Config();
    ArtifactsData& artifacts = player.Artifacts();
    ArtifactItem chip = MakeArtifact(config);

    ArtifactSecondaryCharacteristic Secondary(const char* id, int level = 0) {
        return {&config.artifactCharacteristicsConfig[id], level};
    }
};

TEST_F(Artifacts, EqualArtifactsAreStacked) {
    ArtifactItem fiery = chip, withSecondaries = chip, withReorderedSecondaries = chip;
    fiery.element = ElementType::Fire;
    withSecondaries.secondaryCharacteristicsList = {Secondary("dodge"), Secondary("health", 1)};
    withReorderedSecondaries.secondaryCharacteristicsList = {Secondary("health", 1), Secondary("dodge")};
    for (const ArtifactItem& artifact : {chip, fiery, withSecondaries, chip, withReorderedSecondaries})
        artifacts.Add(artifact, 1);
    EXPECT_EQ(artifacts.ArtifactsGroups().Size(), 3);
    EXPECT_EQ(artifacts.CountOf(chip), 2);
    EXPECT_EQ(artifacts.CountOf(withSecondaries), 2); // the order of the characteristics does not matter

    withReorderedSecondaries.secondaryCharacteristicsList[0]->level = 0;
    EXPECT_EQ(artifacts.CountOf(withReorderedSecondaries), 0);
    EXPECT_FALSE(artifacts.Add(chip, 0));
    EXPECT_FALSE(artifacts.TryRemoveArtifact(chip, 3));
    EXPECT_TRUE(artifacts.TryRemoveArtifact(chip, 2));
    EXPECT_EQ(artifacts.ArtifactsGroups().Size(), 2); // the empty group is removed
}

TEST_F(Artifacts, ReplacedArtifactsReturnToTheInventory) {
    RobotSaveData robot("a", "bones");
    ArtifactItem better = chip;
    better.level = 1;
    EXPECT_FALSE(artifacts.TryEquip(robot, chip));
    artifacts.Add(chip, 2);
    artifacts.Add(better, 1);
    EXPECT_TRUE(artifacts.TryEquip(robot, chip));
    EXPECT_TRUE(artifacts.TryEquip(robot, chip)); // replaces an equal one
    EXPECT_EQ(artifacts.CountOf(chip), 1);
    EXPECT_TRUE(artifacts.TryEquip(robot, better));
    EXPECT_EQ(artifacts.CountOf(chip), 2);
    artifacts.ReturnAllEquipped(robot);
    EXPECT_EQ(artifacts.CountAllUnequipped(), 3);
    EXPECT_FALSE(artifacts.TryUnequip(robot, ArtifactSlotType::Chip));
}

TEST_F(Artifacts, AddTheirCharacteristicsToARobot) {
    ArtifactItem pump = MakeArtifact(config, "pump");
    chip.element = ElementType::Fire;
    chip.level = 2;
    chip.secondaryCharacteristicsList = {Secondary("dodge", 1)};
    const std::vector<const ArtifactItem*> equipped{&chip, &pump};

    using RobotArtifactCharacteristicsUtils::GetTotal;
    const std::vector<Rarity> modules{Rarity::Rare, Rarity::Common, Rarity::Epic}, weaker{Rarity::Rare, Rarity::Common};
    EXPECT_EQ(GetTotal(equipped, ElementType::Water, modules),
              (CharacteristicsData{.attack = 30, .health = 10, .dodge = 20}));
    // The bonus for the same element is 1.15 times 30 and 20. The pump has no element, and the weaker modules don't
    // unlock its slot.
    EXPECT_EQ(GetTotal(equipped, ElementType::Fire, weaker), (CharacteristicsData{.attack = 35, .dodge = 23}));
    EXPECT_EQ(GetTotal({&pump}, ElementType::None, modules), (CharacteristicsData{.health = 10}));
}

TEST_F(Artifacts, EquippedArtifactsOfASetRaiseItsLevel) {
    RobotSaveData robot("a", "bones");
    const ArtifactSetConfig& berserk = config.artifactSetsConfig["berserk"];
    EXPECT_EQ(berserk.GetBonusMechanicLevel(robot), ArtifactSetConfig::InactiveAbilityLevel);
    robot.SetEquippedArtifact(ArtifactSlotType::Chip, chip);
    robot.SetEquippedArtifact(ArtifactSlotType::Pump, MakeArtifact(config, "pump", "guard"));
    EXPECT_EQ(berserk.GetBonusMechanicLevel(robot), 1);
    robot.SetEquippedArtifact(ArtifactSlotType::Pump, MakeArtifact(config, "pump"));
    EXPECT_EQ(berserk.GetBonusMechanicLevel(robot), 2);
}

TEST(ArtifactsConstants, MilestonesFollowTheInterval) {
    ArtifactsConstants constants;
    EXPECT_FALSE(constants.IsMilestoneLevel(0)); // without an interval, there are no milestones
    constants.milestoneLevelInterval = 5;
    EXPECT_FALSE(constants.IsMilestoneLevel(3));
    EXPECT_TRUE(constants.IsMilestoneLevel(4));
    EXPECT_EQ(constants.GetSecondaryCharacteristicUnlockLevel(1), 9);
}

} // namespace
} // namespace vettle
