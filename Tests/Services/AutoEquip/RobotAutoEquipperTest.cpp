#include "Services/AutoEquip/RobotAutoEquipper.h"
#include "Services/Robots/AbilityService.h"
#include "Services/Robots/ModuleService.h"
#include "Services/Robots/RobotService.h"
#include "Services/Robots/SquadService.h"
#include "SharedCode/Artifacts/ArtifactCheats.h"
#include "SharedCode/Artifacts/ArtifactConfigs.h"
#include "SharedCode/Artifacts/ArtifactsData.h"
#include "SharedCode/Modules/ModuleConfigs.h"
#include "SharedCode/Robots/RobotSaveData.h"
#include "Tests/Services/Robots/NewRobot.h"
#include "Tests/Services/TestServices.h"
#include "Tests/Services/TestSession.h"
#include "Tests/Support/Writable.h"

#include <gmock/gmock.h>

namespace vettle {
namespace {

using namespace testing;

struct RobotAutoEquipperTest : Test {
    void CreateRobots() {
        for (const char* module : {"skeleton_common", "skeleton_dd_rare", "torso_ember", "head_ember", "head_scrap"})
            session.Grant(module);
        modules.RefreshModulesSharedData();
        robots.Initialize();
        other = NewRobot(robots, "skeleton_dd_rare");
        EXPECT_EQ(robots.TryAttachModule(*modules.GetModuleContainerByTemplateId("head_ember")), ActionResult::Success);
        current = NewRobot(robots, "skeleton_common");
    }
    RobotAutoEquipResult Equip(const AutoEquipSearchOptions& options = {}) {
        return Finish(AutoEquipCurrentRobotAsync({}, robots, modules, squads, session.backend, options));
    }
    RobotAutoEquipResult Finish(const Task<RobotAutoEquipResult>& search) {
        for (int turn = 0; turn < 10'000 && !search.IsDone(); ++turn) {
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
            session.loop.Frame({});
        }
        return search.Result();
    }
    static std::vector<ModuleTemplateId> GetAttachedModules(const RobotContainer& robot) {
        std::vector<ModuleTemplateId> worn;
        for (const ModuleType type : kAutoEquipSlots)
            if (const ModuleTemplateId* const id = robot.Data().TryGetAttachedModuleId(type)) worn.push_back(*id);
        return worn;
    }

    // A chip requires a legendary module, so a robot needs the weak head for it.
    static void MakeTheWeakHeadLegendary(SharedGameConfig& config) {
        Writable(config.modulesConfig["head_scrap"]).rarity = Rarity::Legendary;
        auto& chip = Writable(config.artifactSlotsConfig["Chip"]);
        *chip.unlockRequirement = {.requiredModulesCount = 1, .requiredModuleMinRarity = Rarity::Legendary};
    }

    TestSession session{MakeTheWeakHeadLegendary};
    QuietAppState appState;
    AbilityService abilities{session.backend};
    ModuleService modules{session.hub, session.backend};
    RobotService robots{modules, abilities, appState, session.hub, session.backend};
    SquadService squads{robots, session.hub, session.backend};
    std::shared_ptr<RobotContainer> current, other;
};

TEST_F(RobotAutoEquipperTest, EquipsTheCurrentRobotWithTheBestFreeModules) {
    EXPECT_EQ(Equip().status, RobotAutoEquipStatus::Failed) << "there is no robot";
    CreateRobots();
    const int before = current->GetTotalPower();
    const RobotAutoEquipResult result = Equip();
    EXPECT_EQ(result.status, RobotAutoEquipStatus::Applied);
    EXPECT_THAT(GetAttachedModules(*current), ElementsAre("torso_ember", "head_scrap"));
    EXPECT_THAT(GetAttachedModules(*other), ElementsAre("head_ember"));
    EXPECT_EQ(result.outcome->currentPower, before);
    EXPECT_EQ(result.outcome->bestPower, current->GetTotalPower());
    EXPECT_EQ(Equip().status, RobotAutoEquipStatus::NoCandidates);

    EXPECT_EQ(Equip({.includeModulesOfOtherRobots = true}).status, RobotAutoEquipStatus::Applied);
    EXPECT_THAT(GetAttachedModules(*current), ElementsAre("torso_ember", "head_ember"));
    EXPECT_THAT(GetAttachedModules(*other), IsEmpty());
    EXPECT_EQ(Equip().status, RobotAutoEquipStatus::NotImproved);
}

TEST_F(RobotAutoEquipperTest, ReturnsAnArtifactToTheStockButNeverLowersThePower) {
    CreateRobots();
    ASSERT_EQ(robots.TryRemoveRobot(other->Id()), ActionResult::Success); // so that the better head is not in use
    robots.UpdateCurrentRobot(current->Id());
    ASSERT_TRUE(session.Do(GrantArtifactCheatAction({"Sun", "Chip", Rarity::Legendary, ElementType::Fire, 1})));
    const auto wearTheWeakHeadWithTheChip = [this] {
        const ArtifactsData& artifacts = session.backend.Player().Artifacts();
        ASSERT_EQ(robots.TrySetRobotModules(current->Id(), {"torso_ember", "head_scrap"}), ActionResult::Success);
        ASSERT_EQ(robots.TryAttachArtifact(*artifacts.TryGetArtifactOfSlotType(ArtifactSlotType::Chip), {}),
                  ActionResult::Success);
    };
    wearTheWeakHeadWithTheChip();
    EXPECT_EQ(Equip().status, RobotAutoEquipStatus::Applied);
    EXPECT_THAT(GetAttachedModules(*current), ElementsAre("torso_ember", "head_ember"));
    EXPECT_TRUE(session.backend.Player().Artifacts().TryGetArtifactOfSlotType(ArtifactSlotType::Chip));

    wearTheWeakHeadWithTheChip();
    ASSERT_TRUE(session.Do(SetArtifactLevelCheatAction("skeleton_common", ArtifactSlotType::Chip, 24)));
    EXPECT_EQ(Equip().status, RobotAutoEquipStatus::NotImproved) << "losing the chip costs more than the head gains";
}

TEST_F(RobotAutoEquipperTest, ChangesNothingIfTheRobotIsRemovedDuringTheSearch) {
    CreateRobots();
    const auto search = AutoEquipCurrentRobotAsync({}, robots, modules, squads, session.backend);
    EXPECT_EQ(robots.TryRemoveRobot(current->Id()), ActionResult::Success) << "during the search";
    const RobotAutoEquipResult result = Finish(search);
    EXPECT_EQ(result.status, RobotAutoEquipStatus::Failed);
    EXPECT_EQ(result.outcome->status, AutoEquipStatus::Improved);
    EXPECT_THAT(GetAttachedModules(*other), ElementsAre("head_ember"));
}

} // namespace
} // namespace vettle
