#include "SharedCode/Analytics/GameAnalytics.h"

#include "Platform/Model/AnalyticsRegistry.h"
#include "SharedCode/Analytics/AnalyticsEvents.h"

namespace vettle {

const AnalyticsRegistry& GameAnalytics() {
    static constexpr AnalyticsEventSpec kSpecs[]{
        Spec<ClientEventUIInteraction>(
            {.displayName = "UI Interaction",
             .categoryName = "Client",
             .docString = "Client-only event! The player interacted with the UI — a screen was shown or an element was "
                          "clicked. The event contents describe what was interacted with.",
             .sendToAnalytics = true}),
        Spec<EventsInteractionPlayerEvent>({.displayName = "EventsInteraction", .categoryName = "Player"}),
        Spec<PlayerEventEconomyTransaction>(
            {.displayName = "Economy Transaction",
             .categoryName = "Player",
             .docString = "A player gained or spent an ownable item — currency, module, blueprint, robot, or "
                          "progression. Covers almost all in-model resource transactions.",
             .includeInEventLog = true,
             .sendToAnalytics = true}),
        Spec<PlayerEventBattleAiDecision>(
            {.displayName = "Battle ai decision made", .categoryName = "Player", .includeInEventLog = true}),
        Spec<PlayerEventSkipBattleResolved>({.displayName = "Skip Battle resolved",
                                             .categoryName = "Player",
                                             .includeInEventLog = true,
                                             .sendToAnalytics = true}),
    };
    static const AnalyticsRegistry registry(kSpecs);
    return registry;
}

} // namespace vettle
