#include "SharedCode/CodedClasses.h"

namespace vettle {

std::span<const ClassesOfFeature> AllCodedClasses() {
    static const ClassesOfFeature features[]{
        PlayerClasses(), RewardClasses(), ItemClasses(),    EconomyClasses(), ConfigClasses(),
        BattleClasses(), TaskClasses(),   LiveOpsClasses(), OfferClasses(),   LeagueClasses(),
    };
    return features;
}

} // namespace vettle
