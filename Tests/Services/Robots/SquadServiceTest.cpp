#include "Services/Robots/SquadService.h"
#include "Services/Robots/AbilityService.h"
#include "Services/Robots/ModuleService.h"
#include "Services/Robots/RobotService.h"
#include "Tests/Services/Robots/NewRobot.h"
#include "Tests/Services/TestServices.h"
#include "Tests/Services/TestSession.h"

#include <gmock/gmock.h>

namespace vettle {
namespace {

using namespace testing;

struct SquadServiceTest : Test {
    SquadServiceTest() {
        session.backend.Connection().started.Add([this] { appState.onStateChanged.Raise(ApplicationState::Game); });
        squads.onSquadUpdated.Add([this](int index) { updates.push_back(index); });
        for (const char* module : {"skeleton_common", "skeleton_dd_rare", "torso_ember", "head_ember", "torso_tide"})
            session.Grant(module);
        modules.RefreshModulesSharedData();
        robots.Initialize();
        striker = NewRobot(robots, "skeleton_dd_rare")->Id();
        EXPECT_EQ(robots.TryAttachModule(*modules.GetModuleContainerByTemplateId("torso_ember")),
                  ActionResult::Success);
        EXPECT_EQ(robots.TryAttachModule(*modules.GetModuleContainerByTemplateId("head_ember")), ActionResult::Success);
        plain = NewRobot(robots, "skeleton_common")->Id();
    }
    const RobotContainer& Robot(const Text& id) { return *robots.GetRobotContainerById(id); }

    TestSession session;
    QuietAppState appState;
    AbilityService abilities{session.backend};
    ModuleService modules{session.hub, session.backend};
    RobotService robots{modules, abilities, appState, session.hub, session.backend};
    SquadService squads{robots, session.hub, session.backend};
    std::vector<int> updates;
    Text striker, plain;
};

TEST_F(SquadServiceTest, UpdatesMembershipAndBonusOfEachRobot) {
    EXPECT_EQ(squads.TryGetFirstFreeSlotIndex(0), 0);
    EXPECT_EQ(squads.AddRobotToSquad(striker, 0, 1), ActionResult::Success);
    EXPECT_TRUE(squads.IsRobotInSquadById(striker));
    EXPECT_TRUE(Robot(striker).isInSquad);
    const Fix64 bonus = Robot(striker).squadElementBonus;
    EXPECT_GT(bonus, 0) << "for two fire modules";
    EXPECT_FALSE(Robot(plain).isInSquad);

    EXPECT_EQ(squads.AddRobotToSquad(plain, 0, 0), ActionResult::Success);
    EXPECT_EQ(Robot(plain).squadElementBonus, bonus);
    EXPECT_EQ(squads.TryGetFirstFreeSlotIndex(0), 2);
    EXPECT_THAT(squads.GetSquadRobotContainers(),
                ElementsAre(robots.GetRobotContainerById(plain), robots.GetRobotContainerById(striker)));
    EXPECT_NE(squads.AddRobotToSquad(plain, 0, 2), ActionResult::Success) << "a robot can't be in two slots";
    EXPECT_THAT(updates, ElementsAre(0, 0));

    robots.UpdateCurrentRobot(striker);
    EXPECT_EQ(robots.TryDetachModule("head_ember"), ActionResult::Success);
    EXPECT_EQ(Robot(plain).squadElementBonus, 0);
    EXPECT_EQ(squads.RemoveRobotFromSquad(striker, 0), ActionResult::Success);
    EXPECT_FALSE(Robot(striker).isInSquad);
    EXPECT_EQ(squads.GetSquadRobotsCount(0), 1);
    EXPECT_THAT(updates, ElementsAre(0, 0, 0));
}

TEST_F(SquadServiceTest, UpdatesTheSquadBeforeOtherListenersOfTheCurrentRobot) {
    EXPECT_EQ(squads.AddRobotToSquad(striker, 0, 0), ActionResult::Success);
    const Fix64 bonus = Robot(striker).squadElementBonus;
    std::vector<std::pair<bool, Fix64>> seen;
    robots.onDefaultRobotChanged.Add([&](const std::shared_ptr<RobotContainer>& robot, RobotSwitchDirection) {
        seen.emplace_back(robot->isInSquad, robot->squadElementBonus);
    });
    EXPECT_EQ(squads.AddRobotToSquad(plain, 0, 1), ActionResult::Success);
    robots.UpdateCurrentRobot(striker);
    EXPECT_EQ(robots.TryRemoveRobot(striker), ActionResult::Success);
    EXPECT_THAT(seen, ElementsAre(Pair(true, bonus), Pair(true, bonus), Pair(true, 0)));
}

TEST_F(SquadServiceTest, KeepsARobotThatCouldNotBeTakenApart) {
    session.backend.Connection().faults.Set("loss:+FailedToConnect*1");
    session.Pass();
    EXPECT_NE(robots.TryRemoveRobot(striker), ActionResult::Success);
    EXPECT_TRUE(robots.GetRobotContainerById(striker));
}

TEST_F(SquadServiceTest, APreviewReplacesTheOriginalInTheSquad) {
    EXPECT_EQ(squads.AddRobotToSquad(striker, 0, 0), ActionResult::Success);
    const RobotContainer& original = Robot(striker);
    const auto preview = original.GetNewRobotContainerWithModule(modules.GetModuleContainerByTemplateId("torso_tide"));
    EXPECT_EQ(squads.GetSquadBonusWithPreview(preview, &original), 0) << "the elements differ";
    EXPECT_EQ(squads.GetSquadBonusWithPreview(preview, nullptr), original.squadElementBonus);
    EXPECT_EQ(squads.GetSquadBonusWithPreview(robots.GetRobotContainerById(striker), &original),
              original.squadElementBonus);
}

TEST_F(SquadServiceTest, SelectedRobotsReplaceTheSquadBeforeABattle) {
    EXPECT_EQ(squads.AddRobotToSquad(plain, 0, 0), ActionResult::Success);
    robots.selectedRobots = {robots.GetRobotContainerById(striker)};
    const RobotContainer& chosen = Robot(striker);
    const auto preview = chosen.GetNewRobotContainerWithModule(modules.GetModuleContainerByTemplateId("torso_tide"));
    const Fix64 promised = squads.GetSquadBonusWithPreview(preview, &chosen);
    robots.UpdateCurrentRobot(striker);
    EXPECT_EQ(robots.TryAttachModule(*modules.GetModuleContainerByTemplateId("torso_tide")), ActionResult::Success);
    EXPECT_EQ(Robot(striker).squadElementBonus, promised);
    EXPECT_TRUE(Robot(striker).isInSquad);
    EXPECT_FALSE(Robot(plain).isInSquad);
}

TEST_F(SquadServiceTest, KeepsTheSquadAcrossSessions) {
    EXPECT_EQ(squads.AddRobotToSquad(striker, 0, 0), ActionResult::Success);
    const Fix64 bonus = Robot(striker).squadElementBonus;
    session.Reconnect();
    EXPECT_EQ(Robot(striker).squadElementBonus, bonus);
    EXPECT_EQ(squads.AddRobotToSquad(plain, 0, 1), ActionResult::Success);
    EXPECT_TRUE(Robot(plain).isInSquad);
    EXPECT_THAT(updates, ElementsAre(0, 0));

    robots.Initialize(); // called for each new scene
    EXPECT_EQ(Robot(striker).squadElementBonus, bonus);
}

} // namespace
} // namespace vettle
