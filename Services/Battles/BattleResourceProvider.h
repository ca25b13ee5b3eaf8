#pragma once

#include "Services/Assets/ResourceProvider.h"
#include "Services/StaticData/AbilityData.h"
#include "Services/StaticData/BattleData.h"

namespace vettle {

// The visual assets that all battles share. Battles also work without them.
class BattleResourceProvider : public ResourceProvider<> {
public:
    Resource<BattleEffectStaticData> battleEffect{this, TypeName<BattleEffectStaticData>(), Optional};
    Resource<PopUpsStaticData> popUps{this, TypeName<PopUpsStaticData>(), Optional};
    Resource<TournamentEnvironmentsStaticData> tournamentEnvironments{
        this, TypeName<TournamentEnvironmentsStaticData>(), Optional};
};

} // namespace vettle
