#pragma once

#include "SharedCode/Abilities/PassiveAbilityConfigs.h"
#include "SharedCode/Config/AssetKeyId.h"

namespace vettle {

class ConfigCellLexer;
class ConfigCellParser;

// Reads "Cataclysm(DamageMinPercent: 10, DamageMaxPercent: 20)". All members are required, in this order.
Poly<PassiveAbilityLevel> ParsePassiveAbilityLevel(const ConfigCellParser& parser, ConfigCellLexer& lexer);

// A row of the designers' table. It holds one level of a passive ability. All levels of an ability must be of one kind.
struct PassiveAbilitySourceRow {
    PassiveAbilityId abilityId;
    Owned<AssetKeyId> staticDataAddressableKey;
    List<Poly<PassiveAbilityLevel>> levels;

    PassiveAbilityConfig ToConfigData() const;
    static void Describe(Record<PassiveAbilitySourceRow>& record);
};

} // namespace vettle
