#include "Platform/Records/Record.h"
#include "SharedCode/Analytics/AnalyticsEvents.h"
#include "SharedCode/CodedClasses.h"
#include "SharedCode/Player/PlayerModel.h"

namespace vettle {

ClassesOfFeature PlayerClasses() {
    static constexpr CodedClass classes[]{
        Coded<PlayerModel>(),
        Coded<PlayerEventBattleAiDecision>(),
        Coded<PlayerEventSkipBattleResolved>(),
        Coded<EventsInteractionPlayerEvent>(),
        Coded<ClientEventUIInteraction>(),
        Coded<PlayerEventEconomyTransaction>(),
    };
    return classes;
}

} // namespace vettle
