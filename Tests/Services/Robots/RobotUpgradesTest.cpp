#include "Services/Robots/AbilityContainer.h"
#include "Services/Robots/AbilityService.h"
#include "Services/Robots/ModuleService.h"
#include "Services/Robots/RobotService.h"
#include "SharedCode/Artifacts/ArtifactCheats.h"
#include "SharedCode/Artifacts/ArtifactsData.h"
#include "SharedCode/Modules/InventoryData.h"
#include "SharedCode/Robots/RobotSaveData.h"
#include "Tests/Services/Robots/NewRobot.h"
#include "Tests/Services/TestServices.h"
#include "Tests/Services/TestSession.h"

#include <gmock/gmock.h>

namespace vettle {
namespace {

struct RobotUpgradesTest : testing::Test {
    std::shared_ptr<RobotContainer> CreateRobot(const ModuleTemplateId& skeleton) {
        session.Grant(skeleton, 3);
        return NewRobot(robots, skeleton);
    }

    TestSession session;
    QuietAppState appState;
    AbilityService abilities{session.backend};
    ModuleService modules{session.hub, session.backend};
    RobotService robots{modules, abilities, appState, session.hub, session.backend};
};

TEST_F(RobotUpgradesTest, AbilitiesLevelUpWithTheRankOfTheirModule) {
    const auto robot = CreateRobot("skeleton_common");
    int level = 0; // the level that a listener of the event sees
    const Subscription listening = modules.onModuleRankUp.Listen([&](const auto&) {
        if (robot->GetModuleContainerWithCurrentAbility() == robot->skeletonModule)
            level = robot->currentAbilityContainer->level;
    });
    ASSERT_EQ(modules.TryRankUpModule("skeleton_common", {{"skeleton_common", 1}}), ActionResult::Success);
    EXPECT_EQ(level, 1);
}

TEST_F(RobotUpgradesTest, MovesAnArtifactFromOneRobotToAnother) {
    const auto giver = CreateRobot("skeleton_common");
    session.Grant("head_scrap");
    ASSERT_EQ(robots.TryAttachModule(*modules.GetModuleContainerByTemplateId("head_scrap")), ActionResult::Success);
    ASSERT_TRUE(session.Do(GrantArtifactCheatAction({"Sun", "Chip", Rarity::Rare, ElementType::Fire, 1})));
    const ArtifactItem chip = *session.backend.Player().Artifacts().TryGetArtifactOfSlotType(ArtifactSlotType::Chip);
    std::vector<std::shared_ptr<RobotContainer>> updated;
    const Subscription listening = robots.onRobotUpdated.Listen([&](const auto& robot) { updated.push_back(robot); });
    const int plain = giver->GetCharacteristics().critRate;
    ASSERT_EQ(robots.TryAttachArtifact(chip, {}), ActionResult::Success);
    EXPECT_THAT(updated, testing::ElementsAre(giver));
    EXPECT_GT(giver->GetCharacteristics().critRate, plain);

    const auto taker = CreateRobot("skeleton_dd_rare"); // becomes the current robot
    session.Grant("torso_scrap");
    ASSERT_EQ(robots.TryAttachModule(*modules.GetModuleContainerByTemplateId("torso_scrap")), ActionResult::Success);
    updated.clear();
    ASSERT_EQ(robots.TryAttachArtifact(chip, "skeleton_common"), ActionResult::Success);
    EXPECT_THAT(updated, testing::ElementsAre(giver, taker));
    EXPECT_EQ(giver->GetCharacteristics().critRate, plain);
    EXPECT_EQ(robots.TryDetachArtifact(ArtifactSlotType::Chip), ActionResult::Success);
    EXPECT_TRUE(taker->Data().EquippedArtifacts().empty());
}

} // namespace
} // namespace vettle
