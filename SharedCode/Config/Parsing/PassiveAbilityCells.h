#pragma once

#include "SharedCode/Abilities/PassiveAbilityConfigs.h"
#include "SharedCode/Config/AssetKeyId.h"

namespace vettle {

class ConfigCellLexer;
class ConfigCellParser;

// Reads "Cataclysm(DamageMinPercent: 10, DamageMaxPercent: 20)". All members are there, in their order.
Poly<PassiveAbilityLevel> ParsePassiveAbilityLevel(const ConfigCellParser& parser, ConfigCellLexer& lexer);

// How designers write a passive ability: one level in each row. All are of one kind, which becomes the ability's.
struct PassiveAbilitySourceRow {
    PassiveAbilityId abilityId;
    Owned<AssetKeyId> staticDataAddressableKey;
    List<Poly<PassiveAbilityLevel>> levels;

    PassiveAbilityConfig ToConfigData() const;
    static void Describe(Record<PassiveAbilitySourceRow>& record);
};

} // namespace vettle
