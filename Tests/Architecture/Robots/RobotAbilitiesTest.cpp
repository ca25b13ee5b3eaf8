#include "Architecture/Abilities/AbilityContainer.h"
#include "Architecture/Abilities/AbilityService.h"
#include "Architecture/Modules/ModuleService.h"
#include "Architecture/Robots/RobotService.h"
#include "SharedCode/Inventory/InventoryData.h"
#include "Tests/Architecture/TestServices.h"
#include "Tests/Architecture/TestSession.h"

namespace vettle {
namespace {

TEST(RobotAbilities, RiseWithTheRankOfTheirModule) {
    TestSession session;
    QuietAppState appState;
    AbilityService abilities(session.backend);
    ModuleService modules(session.hub, session.backend);
    RobotService robots(modules, abilities, appState, session.hub, session.backend);
    session.Grant("skeleton_common", 3);
    const auto robot = robots.CreateRobot("skeleton_common");
    ASSERT_TRUE(robot);
    int level = 0; // as a screen sees it that hears of the rank
    const Subscription listening = modules.onModuleRankUp.Listen([&](const auto&) {
        for (const auto& ability : robot->GetSkills())
            if (robot->GetAbilityModule(*ability) == robot->skeletonModule) level = ability->level;
    });
    ASSERT_TRUE(modules.TryRankUpModule("skeleton_common", {{"skeleton_common", 1}}));
    EXPECT_EQ(level, 1);
}

} // namespace
} // namespace vettle
