#include "SharedCode/Artifacts/ArtifactActions.h"

#include "SharedCode/Artifacts/ArtifactCheats.h"
#include "SharedCode/Artifacts/ArtifactConfigs.h"
#include "SharedCode/Artifacts/ArtifactMessages.h"
#include "SharedCode/Artifacts/ArtifactsData.h"
#include "SharedCode/Artifacts/SparePartBoxesData.h"
#include "SharedCode/Currencies/CurrenciesData.h"
#include "SharedCode/Robots/RobotSaveData.h"
#include "SharedCode/Robots/RobotsData.h"
#include "Tests/SharedCode/ArtifactRows.h"
#include "Tests/SharedCode/TestPlayer.h"

#include <gtest/gtest.h>

namespace vettle {
namespace {

// The player has the robots `bones` and `frame`. `bones` wears a chip.
struct ArtifactActions : testing::Test {
    TestPlayer player{AddArtifacts};
    const SharedGameConfig& config = player.Config();
    ArtifactsData& artifacts = player.Artifacts();
    const ArtifactItem chip = MakeArtifact(config), guardChip = MakeArtifact(config, "chip", "guard");

    ArtifactActions() {
        for (const char* skeleton : {"bones", "frame"}) player.Robots().robots.Add(RobotSaveData(skeleton, skeleton));
        Robot("bones").SetEquippedArtifact(ArtifactSlotType::Chip, chip);
    }

    RobotSaveData& Robot(const Text& id) { return *player.Robots().TryGetRobot(id); }
    const ArtifactItem* EquippedChip(const Text& id) {
        return Robot(id).TryGetEquippedArtifact(ArtifactSlotType::Chip);
    }
};

TEST_F(ArtifactActions, AttachingMovesAnArtifactBetweenRobots) {
    Robot("frame").SetEquippedArtifact(ArtifactSlotType::Chip, guardChip);
    EXPECT_EQ(player.Do(AttachArtifactAction("frame", chip, "frame")), ActionResult::ArtifactNotOwned);
    EXPECT_EQ(player.Do(AttachArtifactAction("frame", chip)), ActionResult::Success);
    EXPECT_FALSE(EquippedChip("bones"));
    EXPECT_EQ(*EquippedChip("frame"), chip);
    EXPECT_EQ(artifacts.CountOf(guardChip), 1);

    // Without a source, the artifact comes from the inventory first.
    artifacts.Add(chip, 1);
    EXPECT_EQ(player.Do(AttachArtifactAction("bones", chip)), ActionResult::Success);
    EXPECT_TRUE(EquippedChip("frame"));
    EXPECT_EQ(player.Do(AttachArtifactAction("bones", chip, "frame")), ActionResult::Success);
    EXPECT_FALSE(EquippedChip("frame"));
}

TEST_F(ArtifactActions, RefuseToAttachInvalidArtifacts) {
    artifacts.Add(MakeArtifact(config, "pump"), 1);
    ArtifactItem withoutSet = chip;
    withoutSet.setConfig = nullptr;
    EXPECT_EQ(player.Do(AttachArtifactAction("twig", chip)), ActionResult::RobotDoesntExist);
    EXPECT_EQ(player.Do(AttachArtifactAction("frame", withoutSet)), ActionResult::InvalidArtifactConfig);
    ArtifactItem fiery = chip, higher = chip;
    fiery.element = ElementType::Fire;
    higher.level = 1;
    for (const ArtifactItem& other :
         {guardChip, fiery, higher, MakeArtifact(config, "chip", "berserk", Rarity::Legendary)})
        EXPECT_EQ(player.Do(AttachArtifactAction("frame", other)), ActionResult::ArtifactNotOwned);
    EXPECT_EQ(player.Do(AttachArtifactAction("frame", MakeArtifact(config, "pump"))), ActionResult::ArtifactSlotLocked);
}

TEST_F(ArtifactActions, DetachingReturnsTheArtifactToTheInventory) {
    EXPECT_EQ(player.Do(DetachArtifactAction("bones", ArtifactSlotType::Pump)), ActionResult::ArtifactSlotEmpty);
    EXPECT_EQ(player.Do(DetachArtifactAction("bones", ArtifactSlotType::Chip)), ActionResult::Success);
    EXPECT_EQ(artifacts.CountOf(chip), 1);
}

TEST_F(ArtifactActions, LevelUpSpendsArtifactsAndBoxes) {
    artifacts.Add(guardChip, 3); // each is worth 5 spare parts, a box 15
    player.SparePartBoxes().AddSparePartBoxes(player, config.sparePartBoxesConfig["small"], 2, CheatRewardSource);
    const auto levelUp = [this](int chips, int boxes) {
        OrderedMap<Owned<ArtifactItem>, int> artifactCounts = Empty;
        OrderedMap<SparePartBoxId, int> boxCounts = Empty;
        if (chips) artifactCounts.Add(guardChip, chips);
        if (boxes) boxCounts.Add("small", boxes);
        return player.Do(LevelUpArtifactAction("bones", ArtifactSlotType::Chip, artifactCounts, boxCounts));
    };
    EXPECT_EQ(levelUp(0, 0), ActionResult::InvalidSpendValue);
    EXPECT_EQ(levelUp(-1, 1), ActionResult::InvalidSpendValue);
    EXPECT_EQ(levelUp(4, 0), ActionResult::NotEnoughResources);
    EXPECT_EQ(levelUp(0, 3), ActionResult::NotEnoughResources);
    EXPECT_EQ(levelUp(2, 1), ActionResult::NotEnoughResources); // 25 parts cost 13 Vettle
    EXPECT_EQ(player.Do(LevelUpArtifactAction("bones", ArtifactSlotType::Chip, nullptr, Empty)),
              ActionResult::InvalidSpendValue);

    player.Currencies().SetCurrency(CurrenciesType::Vettle, 21, player, CheatRewardSource);
    const auto& changes = player.Listen<ArtifactLevelProgressChangedMessage>();
    EXPECT_EQ(levelUp(2, 1), ActionResult::Success);
    EXPECT_EQ(EquippedChip("bones")->level, 2);
    EXPECT_EQ(EquippedChip("bones")->upgradeProgress, 5);
    EXPECT_EQ(EquippedChip("bones")->secondaryCharacteristicsList.Size(), 1);
    EXPECT_EQ(changes.back().levelsDelta, 2);
    EXPECT_EQ(artifacts.CountOf(guardChip), 1);
    EXPECT_EQ(player.SparePartBoxes().GetSparePartBoxCount("small"), 1);
    EXPECT_EQ(player.Currencies().GetAmount(CurrenciesType::Vettle), 8);

    EXPECT_EQ(levelUp(1, 1), ActionResult::Success); // 15 of 20 parts, for 8 Vettle
    EXPECT_EQ(levelUp(1, 0), ActionResult::ArtifactMaxLevelReached);
}

TEST_F(ArtifactActions, LevelUpNeedsTheArtifactsAndBoxesThatItSpends) {
    player.Currencies().SetCurrency(CurrenciesType::Vettle, 1000, player, CheatRewardSource);
    const OrderedMap<SparePartBoxId, int> oneBox{{"small", 1}};
    EXPECT_EQ(player.Do(LevelUpArtifactAction("bones", ArtifactSlotType::Chip, Empty, oneBox)),
              ActionResult::NotEnoughResources);
    artifacts.Add(guardChip, 1);
    player.SparePartBoxes().AddSparePartBoxes(player, config.sparePartBoxesConfig["small"], 1, CheatRewardSource);
    struct Case {
        const char* name;
        OrderedMap<Owned<ArtifactItem>, int> chips;
        OrderedMap<SparePartBoxId, int> boxes;
        ActionOutcome outcome;
    };
    for (const Case& c : {Case{"two artifacts", {{guardChip, 2}}, Empty, ActionResult::NotEnoughResources},
                          Case{"an artifact that a robot wears", {{chip, 1}}, Empty, ActionResult::NotEnoughResources},
                          Case{"two boxes", Empty, {{"small", 2}}, ActionResult::NotEnoughResources},
                          Case{"no box", {{guardChip, 1}}, {{"small", 0}}, ActionResult::InvalidSpendValue},
                          Case{"an unknown box", Empty, {{"large", 1}}, ActionResult::InvalidArtifactConfig},
                          Case{"all that there is", {{guardChip, 1}}, oneBox, ActionResult::Success}}) {
        SCOPED_TRACE(c.name);
        EXPECT_EQ(player.Do(LevelUpArtifactAction("bones", ArtifactSlotType::Chip, c.chips, c.boxes)), c.outcome);
    }
}

TEST_F(ArtifactActions, CheatsSetLevels) {
    const auto setLevel = [this](int level) {
        return player.Do(SetArtifactLevelCheatAction("bones", ArtifactSlotType::Chip, level));
    };
    EXPECT_EQ(setLevel(0), ActionResult::InvalidArtifactLevel);
    EXPECT_EQ(setLevel(5), ActionResult::InvalidArtifactLevel);
    EXPECT_EQ(setLevel(3), ActionResult::Success);
    EXPECT_EQ(EquippedChip("bones")->level, 3);

    ArtifactItem better = guardChip;
    better.level = 2;
    artifacts.Add(guardChip, 1);
    artifacts.Add(better, 2);
    EXPECT_EQ(player.Do(SetAllArtifactsLevelCheatAction(ArtifactLevelTarget::Min)), ActionResult::Success);
    EXPECT_EQ(EquippedChip("bones")->level, 0);
    EXPECT_EQ(artifacts.CountOf(guardChip), 3); // the upgraded ones are equal to the others now
}

TEST_F(ArtifactActions, CheatsUpgradeSecondaryCharacteristics) {
    const auto upgrade = [this](const char* id) {
        return player.Do(UpgradeArtifactSecondaryCharacteristicCheatAction("bones", ArtifactSlotType::Chip, id));
    };
    EXPECT_EQ(upgrade("attack"), ActionResult::InvalidArtifactCharacteristic); // the main one
    for (const char* id : {"dodge", "dodge", "health"}) EXPECT_EQ(upgrade(id), ActionResult::Success);
    EXPECT_EQ(upgrade("dodge"), ActionResult::ArtifactSecondaryCharacteristicMaxLevelReached);
    EXPECT_EQ(upgrade("accuracy"), ActionResult::ArtifactSecondaryCharacteristicsLimitReached);
}

TEST_F(ArtifactActions, CheatsRemoveArtifacts) {
    artifacts.Add(guardChip, 2);
    EXPECT_EQ(player.Do(RemoveArtifactCheatAction("guard", "chip", Rarity::Rare, ElementType::None, 3)),
              ActionResult::ArtifactNotOwned);
    EXPECT_EQ(player.Do(RemoveArtifactCheatAction("guard", "chip", Rarity::Rare, ElementType::None, 1)),
              ActionResult::Success);
    EXPECT_EQ(player.Do(RemoveAllArtifactsCheatAction(ArtifactRemovalMode::RemoveAllEquipped)), ActionResult::Success);
    EXPECT_FALSE(EquippedChip("bones"));
    EXPECT_EQ(artifacts.CountAllUnequipped(), 1);
    EXPECT_EQ(player.Do(RemoveAllArtifactsCheatAction(ArtifactRemovalMode::RemoveAll)), ActionResult::Success);
    EXPECT_EQ(artifacts.CountAllUnequipped(), 0);
}

} // namespace
} // namespace vettle
