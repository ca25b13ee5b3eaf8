#include "SharedCode/Artifacts/ArtifactsData.h"
#include "SharedCode/League/TournamentDivisionClientState.h"
#include "SharedCode/Robots/RobotActions.h"
#include "SharedCode/Robots/RobotSaveData.h"
#include "SharedCode/Robots/RobotsData.h"
#include "SharedCode/Robots/SquadActions.h"
#include "SharedCode/Robots/SquadData.h"
#include "Tests/SharedCode/ArtifactRows.h"
#include "Tests/SharedCode/ModuleRows.h"
#include "Tests/SharedCode/TestPlayer.h"

#include <gtest/gtest.h>

namespace vettle {
namespace {

struct Tournament : TournamentDivisionClientState {
    DivisionHistoryEntryBase* FindHistoryEntry(EntityId) override { return nullptr; }
};

// Two robots and two empty squads. Robot `a` has an artifact.
struct Squads : testing::Test {
    TestPlayer player{[](SharedGameConfig& config) {
        AddModules(config,
                   {{.id = "bones", .type = ModuleType::Skeleton}, {.id = "frame", .type = ModuleType::Skeleton}});
        AddArtifacts(config);
    }};
    ArtifactItem chip = MakeArtifact(player.Config());

    Squads() {
        Own(player, {"bones", "frame"});
        for (const auto& [id, skeleton] : {std::pair{"a", "bones"}, {"b", "frame"}})
            EXPECT_EQ(player.Do(CreateRobotAction(id, id, skeleton)), ActionResult::Success);
        for (int i = 0; i < 2; ++i) EXPECT_EQ(player.Do(AddSquadAction()), ActionResult::Success);
        player.Artifacts().Add(chip, 1);
        player.Artifacts().TryEquip(*player.Robots().robots[0], chip);
        player.messages.clear();
    }

    const List<Text>& Squad(int index) { return player.Squads().squads[index]->robots; }
};

TEST_F(Squads, ARobotHasOnlyOnePosition) {
    EXPECT_EQ(player.Do(AddRobotToSquadAction("a", 1, 0)), ActionResult::Success);
    EXPECT_EQ(player.Do(AddRobotToSquadAction("a", 1, 0)), ActionResult::Success); // at its own position
    EXPECT_TRUE(player.log.empty());
    for (const auto& refused : {AddRobotToSquadAction("a", 0, 0), AddRobotToSquadAction("b", 3, 0),
                                AddRobotToSquadAction("b", 0, 2), AddRobotToSquadAction("c", 0, 0)})
        EXPECT_EQ(player.Do(refused), PlatformResult::UnknownError);
    EXPECT_EQ(player.log[0],
              "AddRobotToSquadAction: Robot a is already in squad 0 at position 1, cannot add to position 0");

    EXPECT_EQ(player.Do(AddRobotToSquadAction("b", 1, 0)), ActionResult::Success); // in place of `a`
    EXPECT_EQ(Squad(0), (List<Text>{Text(), "b", Text()}));
}

TEST_F(Squads, AClearedPositionStillCountsAsFilled) {
    EXPECT_FALSE(player.Squads().squads[0]->CheckIsSquadValid());
    EXPECT_EQ(player.Do(AddRobotToSquadAction("a", 2, 0)), ActionResult::Success);
    EXPECT_EQ(player.Do(RemoveRobotFromSquadAction("a", 0)), ActionResult::Success);
    EXPECT_EQ(Squad(0), (List<Text>{Text(), Text(), ""}));
    EXPECT_TRUE(player.Squads().squads[0]->CheckIsSquadValid());
    EXPECT_EQ(player.Do(RemoveRobotFromSquadAction("a", 0)), ActionResult::Success); // the robot is no longer there
    EXPECT_EQ(player.messages, std::vector<std::string>(2, "UpdateSquadMessage"));
}

TEST_F(Squads, ARemovedRobotLeavesAllSquads) {
    for (const int squad : {0, 1})
        EXPECT_EQ(player.Do(AddRobotToSquadAction("a", squad, squad)), ActionResult::Success);
    Tournament tournament;
    tournament.defenceSquad->robots = {"b", "a", Text()};
    player.playerSubClientStates.Add(ClientSlot::TournamentLeague, std::move(tournament));

    RemoveRobotAction::RemoveRobot(player, "a");
    EXPECT_EQ(Squad(0), (List<Text>{"", Text(), Text()}));
    EXPECT_EQ(Squad(1), (List<Text>{Text(), "", Text()}));
    // This list becomes shorter instead.
    EXPECT_EQ(player.TournamentState()->defenceSquad->robots, (List<Text>{"b", Text()}));
    EXPECT_EQ(player.Robots().robots.Size(), 1);
    EXPECT_EQ(player.Artifacts().CountOf(chip), 1);
}

TEST_F(Squads, AllRobotsButOneCanBeRemoved) {
    player.Artifacts().TryUnequip(*player.Robots().robots[0], ArtifactSlotType::Chip);
    player.Artifacts().TryEquip(*player.Robots().robots[1], chip);
    EXPECT_EQ(player.Do(RemoveAllRobotsAction(true)), ActionResult::Success);
    EXPECT_EQ(player.messages, std::vector<std::string>{"ArtifactInventoryChangedMessage"});
    EXPECT_EQ(player.Artifacts().CountOf(chip), 1);
    ASSERT_EQ(player.Robots().robots.Size(), 1);
    EXPECT_EQ(player.Robots().robots[0]->id, "a");

    player.messages.clear();
    EXPECT_EQ(player.Do(RemoveAllRobotsAction(true)), ActionResult::Success); // only one robot is left
    EXPECT_TRUE(player.messages.empty());
    EXPECT_EQ(player.Do(RemoveAllRobotsAction(false)), ActionResult::Success);
    EXPECT_TRUE(player.Robots().robots.IsEmpty());
}

TEST_F(Squads, BestPowerNeverDecreases) {
    EXPECT_EQ(player.Do(RefreshBestHistoricalSquadPowerAction(10)), ActionResult::Success);
    EXPECT_EQ(player.Do(RefreshBestHistoricalSquadPowerAction(10)), ActionResult::Success);
    EXPECT_EQ(player.Do(RefreshBestHistoricalSquadPowerAction(9)), ActionResult::InvalidBestHistoricalSquadPower);
}

} // namespace
} // namespace vettle
