#include "Platform/Records/Record.h"
#include "SharedCode/Abilities/PassiveAbilityConfigs.h"
#include "SharedCode/CodedClasses.h"
#include "SharedCode/Config/Parsing/BuildParameters.h"
#include "SharedCode/GrowthFunds/GrowthFundConfigs.h"

namespace vettle {

ClassesOfFeature ConfigClasses() {
    static constexpr CodedClass kClasses[]{
        Coded<BerserkLevel>(),
        Coded<BerserkPassiveAbilityDefinition>(),
        Coded<CataclysmLevel>(),
        Coded<CataclysmPassiveAbilityDefinition>(),
        Coded<ResurgentLevel>(),
        Coded<ResurgentPassiveAbilityDefinition>(),
        Coded<SagaGrowthFundModeLink>(),
        Coded<TowerGrowthFundModeLink>(),
        Coded<EmptyGameConfigBuildSource>(),
        Coded<VettleGameConfigBuildParameters>(),
    };
    return kClasses;
}

} // namespace vettle
