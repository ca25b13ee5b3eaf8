#include "SharedCode/League/OpponentTeam.h"

#include "SharedCode/Artifacts/ArtifactItem.h"
#include "SharedCode/League/FullSquadData.h"
#include "SharedCode/Robots/RobotSaveData.h"
#include "Tests/SharedCode/ArtifactRows.h"
#include "Tests/SharedCode/ModuleRows.h"
#include "Tests/SharedCode/TestPlayer.h"

namespace vettle {

static PlayerFullSquadArtifactData Chip(const char* set, const char* secondary) {
    return {.setId = set,
            .slotId = "chip",
            .rarity = Rarity::Rare,
            .secondaryCharacteristics = {PlayerFullSquadArtifactSecondaryCharacteristicData{secondary, 1}}};
}

static PlayerFullSquadRobotData Robot(const char* skeleton) {
    PlayerFullSquadRobotData robot;
    robot.skeletonModule = PlayerFullSquadModuleData{skeleton, 3, 1};
    robot.modules = {PlayerFullSquadModuleData{"gone", 1, 0}, PlayerFullSquadModuleData{"head", 2, 0},
                     PlayerFullSquadModuleData{"bot", 9, 0}}; // a second skeleton, which is ignored
    robot.name = "Rusty";
    robot.artifacts = {Chip("gone", "dodge"), Chip("guard", "gone"), Chip("guard", "dodge")};
    return robot;
}

TEST(OpponentTeam, LeavesOutContentMissingFromTheConfiguration) {
    TestPlayer player([](SharedGameConfig& config) {
        AddModules(config, {{"bot", ModuleType::Skeleton}, {"head", ModuleType::Head}});
        AddArtifacts(config);
    });
    const Squad team = TournamentDivisionOpponentTeamProvider::CreateFromTournamentData(
        player.Config(), {{Robot("gone"), Robot("bot")}});
    ASSERT_EQ(team.Size(), 1);
    EXPECT_EQ(team[0]->skeletonModule->level, 3);
    EXPECT_EQ(team[0]->AllModules().size(), 2u);
    ASSERT_EQ(team[0]->artifactsList.Size(), 1);
    EXPECT_EQ(team[0]->artifactsList[0]->SetId(), "guard");

    EXPECT_TRUE(Robot("gone").CreateRobotSaveData("a", player.Config()).IsNull());
    const Owned<RobotSaveData> shown = Robot("bot").CreateRobotSaveData("a", player.Config());
    EXPECT_EQ(shown->name, "Rusty");
    EXPECT_EQ(shown->headModuleId, "head");
    EXPECT_EQ(shown->CountEquippedFromSet("guard"), 1);
}

TEST(FullSquad, IgnoresRobotNamesWhenCompared) {
    const PlayerFullSquadRobotData robot = Robot("bot");
    PlayerFullSquadRobotData renamed = robot, ranked = robot;
    renamed.name = nullptr;
    ranked.modules[1]->rank = 1;
    EXPECT_EQ(renamed, robot);
    EXPECT_FALSE(ranked == robot);
}

} // namespace vettle
