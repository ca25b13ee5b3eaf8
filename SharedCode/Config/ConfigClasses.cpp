#include "Platform/Records/Record.h"
#include "SharedCode/Abilities/PassiveAbilityConfigs.h"
#include "SharedCode/CodedClasses.h"

namespace vettle {

ClassesOfFeature ConfigClasses() {
    static constexpr CodedClass classes[]{
        Coded<BerserkLevel>(),
        Coded<BerserkPassiveAbilityDefinition>(),
        Coded<CataclysmLevel>(),
        Coded<CataclysmPassiveAbilityDefinition>(),
        Coded<ResurgentLevel>(),
        Coded<ResurgentPassiveAbilityDefinition>(),
    };
    return classes;
}

} // namespace vettle
