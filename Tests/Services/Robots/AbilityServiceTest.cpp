#include "Services/Robots/AbilityService.h"
#include "Platform/Model/ConfigValidationResult.h"
#include "Services/Robots/AbilityContainer.h"
#include "SharedCode/Abilities/AbilityConfigs.h"
#include "SharedCode/Robots/CharacteristicsData.h"
#include "Tests/Services/TestBackend.h"

#include <gmock/gmock.h>

namespace vettle {
namespace {

using namespace testing;

constexpr Fix32 Percent(int percent) { return Fix32::FromRaw(65536 * percent / 100); }

struct AbilityServiceTest : Test {
    AbilityServiceTest() {
        AbilityLevelData first, second;
        first.typeValueMin = Percent(50);
        first.typeValueMax = Percent(100);
        first.splashValueMax = Percent(25);
        second.typeValueMin = second.typeValueMax = Percent(200);
        second.effectRelativeValue = {Percent(75)};
        second.effectLevel = {3};
        backend.config->abilityLevels.Add({"bite", {first, second}});
        AbilityConfig bite;
        bite.abilityId = "bite";
        bite.abilityLevels = ConfigRef<AbilityLevelsConfig>("bite");
        bite.target = TargetType::AOE;
        bite.cooldown = 2;
        bite.baseParam = "attack";
        backend.config->abilitiesConfig.Add(bite);
        ConfigValidationResult problems;
        backend.config->Link(problems);
        backend.StartSession();
    }

    Loop loop;
    TestBackend backend;
    AbilityService abilities{backend};
};

TEST_F(AbilityServiceTest, StrengthDependsOnTheRankOfTheModule) {
    CharacteristicsData robot;
    robot.attack = 200;
    robot.health = 1000;
    const auto bite = abilities.GetAbilityContainerById("bite", 0);
    EXPECT_TRUE(bite->IsSplash());
    EXPECT_FALSE(bite->IsPiercing());
    const AbilityRange damage = bite->GetDamageRange(robot);
    EXPECT_EQ(damage.min, 100);
    EXPECT_EQ(damage.max, 200);
    EXPECT_THAT(damage.Roll(), AllOf(Ge(100), Le(200)));
    EXPECT_EQ(bite->GetSplashDamageRange(robot).max, 50);
    EXPECT_EQ(bite->GetHealRange(robot).min, 500) << "healing depends on health, not on `baseParam`";
    EXPECT_EQ(bite->GetDamageRange(robot, 7).max, 400) << "the last rank";
    EXPECT_EQ(bite->GetDamageRange(robot, -7).min, 100);
    EXPECT_EQ(bite->GetEffectRate(0, 1), 0.75f);
    EXPECT_EQ(bite->GetEffectLevel(0, 1), 3);
    EXPECT_ANY_THROW((void)abilities.GetAbilityContainerById("sing", 0));
}

TEST_F(AbilityServiceTest, AnAbilityHasACooldownAfterItsUse) {
    std::vector<int> turnsLeft;
    std::vector<AbilityContainer*> used, selected;
    abilities.onSkillUsed.Add([&](const auto& ability) { used.push_back(&*ability); });
    abilities.onSkillSelected.Add([&](const auto& ability) { selected.push_back(&*ability); });
    const auto bite = abilities.GetAbilityContainerById("bite", 0);
    bite->onUpdate.Add([&](int turns) { turnsLeft.push_back(turns); });

    abilities.SelectSkill(bite);
    EXPECT_FALSE(bite->IsCooldown());
    bite->UpdateMaxCooldown(3);
    bite->UpdateMaxCooldown(0);
    abilities.UseSkill(bite);
    EXPECT_EQ(bite->cooldown, 3);
    for (int turn = 0; turn < 4; ++turn) bite->CooldownRefresh();
    bite->ResetCooldown();
    EXPECT_THAT(turnsLeft, ElementsAre(2, 1, 0)) << "no event without a cooldown";
    abilities.UseSkill(bite);
    bite->ResetCooldown();
    EXPECT_THAT(turnsLeft, ElementsAre(2, 1, 0, 0));
    EXPECT_THAT(selected, ElementsAre(&*bite));
    EXPECT_THAT(used, ElementsAre(&*bite, &*bite));
}

} // namespace
} // namespace vettle
