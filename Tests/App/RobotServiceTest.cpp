#include "Services/Robots/RobotService.h"
#include "App/GameConfiguration.h"
#include "App/GameHost.h"
#include "Features/Workshop/WorkshopHUD.h"
#include "Platform/Backend/Session.h"
#include "Platform/Device/Device.h"
#include "Services/Robots/AbilityContainer.h"
#include "Services/Robots/ModuleService.h"
#include "Services/Robots/RobotAssembly.h"
#include "Services/Session/ICustomAppStateManager.h"
#include "SharedCode/Battles/SquadSnapshot.h"
#include "SharedCode/Config/PowerConstants.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/League/FullSquadData.h"
#include "SharedCode/Modules/ModuleActions.h"
#include "SharedCode/Modules/ModuleSaveData.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Robots/RobotActions.h"
#include "SharedCode/Robots/RobotSaveData.h"
#include "SharedCode/Robots/RobotsData.h"
#include "SharedCode/Robots/SquadActions.h"
#include "Tests/App/GrownPlayer.h"
#include "Tests/Services/Robots/NewRobot.h"

#include <gmock/gmock.h>

namespace vettle {
namespace {

using namespace std::chrono_literals;
using testing::ElementsAre;
using testing::IsEmpty;

// A player in the workshop who owns modules for two robots. The server compares every action.
struct RobotServiceTest : testing::Test {
    RobotServiceTest() {
        host.Tap("PrivacyPolicyPopup/acceptButton");
        PassTutorials(host);
        host.RunUntil([this] { return host.Shows<WorkshopHUD>(); }, 5s);
        for (const char* id : {"skeleton_common", "skeleton_dd_rare", "head_scrap", "head_ember", "torso_ember"})
            Do(CreateModuleAction(id, 0));
        Do(AddSquadAction());
        old = NewRobot(robots, "skeleton_common");
        young = NewRobot(robots, "skeleton_dd_rare");
        const auto report = [this](const char* what) {
            return [this, what](const std::shared_ptr<RobotContainer>& robot) {
                reports.push_back(std::string(what) + (robot == old ? " old" : robot == young ? " young" : " new"));
            };
        };
        subscriptions.push_back(robots.onRobotUpdated.Listen(report("updated")));
        subscriptions.push_back(robots.onRobotCreated.Listen(report("created")));
        subscriptions.push_back(robots.onRobotRemoved.Listen(report("removed")));
        subscriptions.push_back(robots.onDefaultRobotChanged.Listen(
            [this](const std::shared_ptr<RobotContainer>& robot, RobotSwitchDirection direction) {
                reports.push_back(ToName(direction) + (robot == old ? " old" : robot == young ? " young" : " none"));
            }));
    }
    template <class Action> void Do(const Action& action) {
        EXPECT_EQ(host.backend.ExecuteAction(action), ActionResult::Success);
    }
    const PlayerModel& Player() { return host.backend.Player(); }
    std::shared_ptr<const ModuleContainer> Module(const ModuleTemplateId& id) {
        return Services().modules.GetModuleContainerByTemplateId(id);
    }
    std::vector<std::string> TakeReports() { return std::exchange(reports, {}); }
    static std::string EquippedModules(const RobotContainer& robot) { // for example "head_scrap torso_ember"
        std::string worn;
        for (const auto& module : robot.modules)
            if (!module->IsDefault()) worn += (worn.empty() ? "" : " ") + module->TemplateId().String();
        return worn;
    }
    void Reconnect() {
        const PlayerModel* const before = &Player();
        host.SetFault("loss:+ConnectionLost*1");
        host.RunUntil([&] { return &Player() != before && host.backend.Connection().IsConnected(); }, 30s);
    }

    GameHost host{{.loadConfig = [] {
        static const LoadedConfig config = LoadGameConfig();
        return config;
    }}};
    RobotService& robots = Services().robots;
    std::shared_ptr<RobotContainer> old, young;
    std::vector<std::string> reports;
    std::vector<Subscription> subscriptions;
};

TEST_F(RobotServiceTest, ModuleMovesFromOneRobotToAnother) {
    EXPECT_EQ(robots.GetCurrentRobotContainer(), young);
    ASSERT_EQ(robots.TryAttachModule(*Module("head_scrap")), ActionResult::Success);
    EXPECT_THAT(TakeReports(), ElementsAre("updated young"));
    EXPECT_EQ(EquippedModules(*young), "head_scrap");
    EXPECT_EQ(EquippedModules(*old), "");
    EXPECT_EQ(old->modules.size(), 5u); // its default modules

    robots.UpdateCurrentRobot(old->Id());
    ASSERT_EQ(robots.TryAttachModule(*Module("head_scrap")), ActionResult::Success);
    EXPECT_THAT(TakeReports(), ElementsAre("None old", "updated old", "updated young"));
    EXPECT_EQ(EquippedModules(*old), "head_scrap");
    EXPECT_EQ(EquippedModules(*young), "");
    EXPECT_TRUE(robots.IsModuleEquippedOnCurrentRobot("head_scrap"));

    ASSERT_EQ(robots.TryDetachModule("head_scrap"), ActionResult::Success);
    EXPECT_THAT(TakeReports(), ElementsAre("updated old"));
    EXPECT_EQ(EquippedModules(*old), "");
    EXPECT_NE(robots.TryDetachModule("head_scrap"), ActionResult::Success);
    // the player does not own this module
    EXPECT_NE(robots.TryAttachModule(*Module("head_moss")), ActionResult::Success);
    EXPECT_FALSE(robots.IsModuleUsedRobot("head_moss"));
    EXPECT_THAT(TakeReports(), IsEmpty());
}

TEST_F(RobotServiceTest, SetOfModulesIsRemovedFromOtherRobots) {
    ASSERT_EQ(robots.TryAttachModule(*Module("head_ember")), ActionResult::Success);
    ASSERT_EQ(robots.TryAttachModule(*Module("torso_ember")), ActionResult::Success);
    TakeReports();
    ASSERT_EQ(robots.TrySetRobotModules(old->Id(), {"head_ember", "torso_ember"}), ActionResult::Success);
    EXPECT_THAT(TakeReports(), ElementsAre("updated old", "updated young"));
    EXPECT_EQ(EquippedModules(*old), "torso_ember head_ember");
    EXPECT_EQ(EquippedModules(*young), "");
}

TEST_F(RobotServiceTest, ModuleLevelRaisesTheRobotsPower) {
    ASSERT_EQ(robots.TryAttachModule(*Module("head_ember")), ActionResult::Success);
    const int power = young->GetTotalPower();
    const int alone = Module("head_ember")->GetTotalPower();
    Do(LevelUpModuleAction("head_ember"));
    EXPECT_EQ(young->GetModuleOrSkeleton(ModuleType::Head)->GetUILevelIndex(), 2);
    EXPECT_GT(young->GetTotalPower(), power);
    EXPECT_GT(Module("head_ember")->GetTotalPower(), alone);
}

TEST_F(RobotServiceTest, ScreensAndRulesComputeTheSamePower) {
    const auto powerByTheRules = [this] {
        Squad squad = Empty;
        squad.Add(CreateSnapshot(Player(), young->Data()));
        return GetSquadPower(squad, *Player().Config().powerConstants).RoundToInt();
    };
    EXPECT_EQ(young->GetTotalPower(), powerByTheRules());
    ASSERT_EQ(robots.TryAttachModule(*Module("head_ember")), ActionResult::Success);
    EXPECT_EQ(young->GetTotalPower(), powerByTheRules());
}

TEST_F(RobotServiceTest, RobotsUseTheNewModelAfterAReconnect) {
    ASSERT_EQ(robots.TryAttachModule(*Module("head_ember")), ActionResult::Success);
    const auto ability = young->currentAbilityContainer;
    ASSERT_TRUE(ability);
    ability->cooldown = 2; // as in a battle
    const int power = young->GetTotalPower();
    TakeReports();
    Reconnect();
    EXPECT_THAT(TakeReports(), IsEmpty());
    EXPECT_THAT(robots.GetRobotContainersInOriginalOrder(), ElementsAre(old, young));
    EXPECT_EQ(&young->Data(), Player().Robots().TryGetRobot(young->Id()));
    EXPECT_EQ(young->currentAbilityContainer, ability);
    EXPECT_EQ(young->GetTotalPower(), power);

    Do(LevelUpModuleAction("head_ember"));
    EXPECT_GT(young->GetTotalPower(), power);
    ASSERT_EQ(robots.TryDetachModule("head_ember"), ActionResult::Success);
    EXPECT_EQ(EquippedModules(*young), "");
}

TEST_F(RobotServiceTest, CurrentRobotIsAlwaysInTheFirstSquad) {
    Do(AddRobotToSquadAction(old->Id(), 0, 0));
    EXPECT_THAT(TakeReports(), ElementsAre("None old"));
    Do(AddRobotToSquadAction(young->Id(), 2, 0)); // the place between them is empty
    robots.ChangeCurrentRobotIndex(RobotSwitchDirection::Next);
    robots.ChangeCurrentRobotIndex(RobotSwitchDirection::Previous);
    robots.ChangeCurrentRobotIndex(RobotSwitchDirection::Previous);
    robots.ChangeCurrentRobotIndex(RobotSwitchDirection::None);
    EXPECT_THAT(TakeReports(), ElementsAre("None young", "Next old", "Previous young", "Previous old"));
    Do(RemoveRobotFromSquadAction(old->Id(), 0));
    EXPECT_THAT(TakeReports(), ElementsAre("Next young"));
    Do(RemoveRobotFromSquadAction(young->Id(), 0));
    EXPECT_THAT(TakeReports(), ElementsAre("Next none"));
    EXPECT_EQ(robots.GetCurrentRobotId(), "");
}

TEST_F(RobotServiceTest, RobotsCanBeCreatedAndRemoved) {
    Do(AddRobotToSquadAction(old->Id(), 0, 0));
    Do(AddRobotToSquadAction(young->Id(), 1, 0));
    robots.AddSelectRobot(old);
    robots.AddSelectRobot(young, 0);
    EXPECT_THAT(robots.selectedRobots, ElementsAre(young, old));
    EXPECT_THAT(robots.GetRobotContainers(), ElementsAre(young, old)); // the rarest first
    TakeReports();
    // another robot uses this skeleton
    EXPECT_EQ(robots.TryCreateRobot("skeleton_common"), ActionResult::ModuleAlreadyUsed);
    ASSERT_EQ(robots.TryRemoveRobot(young->Id()), ActionResult::Success);
    EXPECT_NE(robots.TryRemoveRobot(young->Id()), ActionResult::Success);
    EXPECT_THAT(TakeReports(), ElementsAre("Next old", "removed young"));
    EXPECT_THAT(robots.selectedRobots, ElementsAre(old));
    EXPECT_EQ(robots.TryCreateRobot("skeleton_dd_rare"), ActionResult::Success);
    EXPECT_THAT(TakeReports(), ElementsAre("created new"));

    ASSERT_EQ(robots.TryRemoveRobot(old->Id()), ActionResult::Success);
    ASSERT_EQ(robots.TryRemoveRobot(robots.GetCurrentRobotId()), ActionResult::Success); // the last one
    EXPECT_THAT(TakeReports(), ElementsAre("removed old", "None none", "removed new"));
    EXPECT_EQ(robots.GetCurrentRobotId(), "");
}

// The server may never have received the robot, or a lesson may have removed it.
TEST_F(RobotServiceTest, RobotMissingInTheModelIsRemoved) {
    Do(AddRobotToSquadAction(old->Id(), 0, 0));
    Do(RemoveRobotAction(young->Id()));
    robots.UpdateCurrentRobot(young->Id());
    TakeReports();
    Reconnect();
    EXPECT_THAT(TakeReports(), ElementsAre("Next old", "removed young"));
    EXPECT_THAT(robots.GetRobotContainersInOriginalOrder(), ElementsAre(old));

    Do(RemoveRobotAction(old->Id()));
    robots.ReloadFromModel();
    EXPECT_THAT(TakeReports(), ElementsAre("None none"));
    EXPECT_THAT(robots.GetRobotContainers(), IsEmpty());
}

TEST_F(RobotServiceTest, PreviewDoesNotChangeTheRobot) {
    ASSERT_EQ(robots.TryAttachModule(*Module("head_scrap")), ActionResult::Success);
    young->isInSquad = true;
    const auto with = young->GetNewRobotContainerWithModule(Module("head_ember"));
    EXPECT_EQ(EquippedModules(*with), "head_ember");
    EXPECT_EQ(with->modules.size(), 5u);
    EXPECT_NE(with->Id(), young->Id());
    EXPECT_FALSE(with->isInSquad);
    EXPECT_EQ(with->GetSkills().size(), young->GetSkills().size());
    EXPECT_NE(with->currentAbilityContainer, young->currentAbilityContainer);
    const auto without = with->GetNewRobotContainerWithoutModule(*Module("head_ember"));
    EXPECT_EQ(without->modules.size(), 4u);
    EXPECT_EQ(without->skeletonModule, young->skeletonModule);
    const auto other = young->GetNewRobotContainerWithModule(Module("skeleton_common"));
    EXPECT_EQ(EquippedModules(*other), "head_scrap");
    EXPECT_EQ(other->GetRarity(), Rarity::Common);
    EXPECT_EQ(EquippedModules(*young), "head_scrap");
}

TEST_F(RobotServiceTest, OpponentIsBuiltFromItsSnapshot) {
    PlayerFullSquadRobotData snapshot;
    snapshot.skeletonModule = PlayerFullSquadModuleData{"skeleton_dd_rare", 3, 1};
    snapshot.modules.Add(PlayerFullSquadModuleData{"head_ember", 5, 2});
    snapshot.name = "Rusty";
    const auto create = [&] { return CreateRobotContainer(snapshot, Services().modules, Player().Config()); };
    const auto robot = create();
    ASSERT_TRUE(robot);
    EXPECT_EQ(robot->Data().name, "Rusty");
    EXPECT_NE(robot->Id(), create()->Id());
    EXPECT_EQ(robot->skeletonModule->GetLevelIndex(), 3);
    EXPECT_EQ(EquippedModules(*robot), "head_ember");
    EXPECT_EQ(robot->modules.size(), 5u);
    // the level of the snapshot, not of the player's own module
    EXPECT_EQ(robot->GetModuleOrSkeleton(ModuleType::Head)->GetLevelIndex(), 5);
    snapshot.skeletonModule->templateId = "skeleton_of_last_year";
    EXPECT_EQ(create(), nullptr);
}

TEST_F(RobotServiceTest, MissingRobotIsReportedToAnalytics) {
    const_cast<PlayerModel&>(Player()).Robots().robots.RemoveIf(
        [&](const auto& saved) { return saved->id == young->Id(); });
    Services().appState.onStateChanged.Raise(ApplicationState::Game); // as after a reconnect
    const auto& calls = host.device->productAnalytics.calls;
    const std::pair<std::string, AnalyticsValue> robot{"SubType", young->Id().String()};
    EXPECT_EQ(std::ranges::count_if(calls,
                                    [&](const AnalyticsCall& call) {
                                        return call.name == "PlayerEventIncidentRecorded" &&
                                               std::ranges::count(call.values, robot) == 1;
                                    }),
              1);
}

} // namespace
} // namespace vettle
