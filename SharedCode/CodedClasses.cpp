#include "SharedCode/CodedClasses.h"

#include "Platform/Model/PlatformClasses.h"

namespace vettle {

std::span<const ClassesOfFeature> AllCodedClasses() {
    static const ClassesOfFeature features[]{
        PlatformClasses(),   PlayerClasses(), RewardClasses(),     ItemClasses(),      ConfigClasses(),
        BattleClasses(),     TaskClasses(),   TaskConfigClasses(), LiveOpsClasses(),   SeasonPassClasses(),
        DayByDayClasses(),   OfferClasses(),  LeagueClasses(),     BossFightClasses(), ChestClasses(),
        ProductionClasses(), ServerClasses(),
    };
    return features;
}

} // namespace vettle
