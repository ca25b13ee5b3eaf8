#pragma once

#include "Services/Assets/ResourceProvider.h"
#include "Services/StaticData/AbilityData.h"
#include "Services/StaticData/BattleData.h"
#include "Services/StaticData/PassiveAbilityData.h"

namespace vettle {

// What all battles look like. Nothing of it is needed to fight.
class BattleResourceProvider : public ResourceProvider<> {
public:
    Resource<BattleEffectStaticData> battleEffect{this, TypeName<BattleEffectStaticData>(), Optional};
    Resource<PopUpsStaticData> popUps{this, TypeName<PopUpsStaticData>(), Optional};
    Resource<TournamentEnvironmentsStaticData> tournamentEnvironments{
        this, TypeName<TournamentEnvironmentsStaticData>(), Optional};

    // Null for what nobody has drawn. By its key in the configuration.
    const PassiveAbilityStaticData* FindPassiveAbility(const Text& key) const { return _passiveAbilities.Find(key); }

private:
    ResourceTable<PassiveAbilityStaticData> _passiveAbilities{this};
};

} // namespace vettle
