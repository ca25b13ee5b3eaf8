#include "Platform/Engine/Core/Log.h"
#include "Services/StaticData/PassiveAbilityData.h"
#include "SharedCode/Abilities/PassiveAbilityConfigs.h"

#include <gtest/gtest.h>

namespace vettle {

TEST(PassiveAbility, DescriptionsContainTheValuesOfTheLevel) {
    BerserkLevel first, second;
    second.triggerHpPercent = Fix64::Ratio(3, 10);
    second.atkBonusPercent = Fix64::Ratio(1, 8);
    second.durationTurns = 2;
    second.cooldownTurns = 4;
    const Poly<PassiveAbilityDefinition> berserk = first.CreateDefinition({first, second});
    const Poly<PassiveAbilityDefinition> cataclysm = CataclysmLevel().CreateDefinition({CataclysmLevel()});
    EXPECT_THROW(CataclysmLevel().CreateDefinition({first}), std::bad_cast);

    PassiveAbilityStaticData data;
    data.kind = "Berserk";
    EXPECT_EQ(data.FormatDescription("{0} {1} {2} {3}", *berserk, 2), "30 13 2 4");
    EXPECT_EQ(data.FormatDescription("{0} {1}", *cataclysm, 1), "{0} {1}");
}

} // namespace vettle
