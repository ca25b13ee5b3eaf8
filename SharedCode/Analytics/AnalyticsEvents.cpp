#include "SharedCode/Analytics/AnalyticsEvents.h"

#include "Platform/Records/Record.h"
#include "SharedCode/Analytics/BattleAiDecision.h"

namespace vettle {

std::string ToAnalyticsString(EventsInteractionName name) {
    switch (name) {
    case EventsInteractionName::None: return {};
    case EventsInteractionName::SeasonPass: return "season_pass";
    case EventsInteractionName::DayByDay: return "dbd_event";
    case EventsInteractionName::RollingOffers: return "rolling_offers";
    }
    return ToName(name);
}

std::string ToAnalyticsString(EventsInteractionStatus status) {
    std::string text = ToName(status);
    text[0] = static_cast<char>(text[0] | 0x20); // to lower case
    return text;
}

std::string ToAnalyticsString(EventsInteractionProgressName progress) {
    return progress == EventsInteractionProgressName::None ? std::string() : ToName(progress);
}

std::string EventsInteractionPlayerEvent::Description() const {
    return Format("EventsInteraction for EventName: {0} with ProgressName: {1}", eventName, progressName);
}

std::string PlayerEventEconomyTransaction::Description() const {
    const auto number = [](std::optional<int> value) { return value ? std::to_string(*value) : std::string(); };
    return Format("{0} {1} of {2} ({3}), balance {4}, {5} {6}", direction, number(amount), itemId, itemCategory,
                  number(balance), direction == TransactionDirection::Spend ? "target" : "source", source);
}

void ClientEventUIInteraction::Describe(Record<ClientEventUIInteraction>& record) {
    record.Code(5);
    record.Member(1, "UIAction", &ClientEventUIInteraction::uiAction);
    record.Member(2, "Source", &ClientEventUIInteraction::source);
    record.Member(3, "UIElement", &ClientEventUIInteraction::uiElement);
    record.Member(4, "UIElementValue", &ClientEventUIInteraction::uiElementValue);
    record.Member(5, "UIElementInfo", &ClientEventUIInteraction::uiElementInfo);
}

void EventsInteractionPlayerEvent::Describe(Record<EventsInteractionPlayerEvent>& record) {
    record.Code(4);
    record.Member(1, "EventName", &EventsInteractionPlayerEvent::eventName);
    record.Member(2, "EventId", &EventsInteractionPlayerEvent::eventId);
    record.Member(3, "ProgressName", &EventsInteractionPlayerEvent::progressName);
    record.Member(4, "ProgressNameExtra", &EventsInteractionPlayerEvent::progressNameExtra);
    record.Member(5, "Status", &EventsInteractionPlayerEvent::status);
    record.Member(6, "Progress", &EventsInteractionPlayerEvent::progress);
    record.Member(7, "ProgressExtraValue", &EventsInteractionPlayerEvent::progressExtraValue);
}

void PlayerEventEconomyTransaction::Describe(Record<PlayerEventEconomyTransaction>& record) {
    record.Code(6);
    record.Member(1, "Direction", &PlayerEventEconomyTransaction::direction);
    record.Member(2, "ItemId", &PlayerEventEconomyTransaction::itemId);
    record.Member(3, "ItemCategory", &PlayerEventEconomyTransaction::itemCategory);
    record.Member(4, "Amount", &PlayerEventEconomyTransaction::amount);
    record.Member(5, "Balance", &PlayerEventEconomyTransaction::balance);
    record.Member(6, "Rarity", &PlayerEventEconomyTransaction::rarity);
    record.Member(7, "Rank", &PlayerEventEconomyTransaction::rank);
    record.Member(8, "Source", &PlayerEventEconomyTransaction::source);
    record.Member(9, "Location", &PlayerEventEconomyTransaction::location);
    record.Member(10, "SourceExtraInfo", &PlayerEventEconomyTransaction::sourceExtraInfo);
    record.Member(11, "SourceExtraValue", &PlayerEventEconomyTransaction::sourceExtraValue);
}

void PlayerEventBattleAiDecision::Describe(Record<PlayerEventBattleAiDecision>& record) {
    record.Code(1);
    record.Member(2, "_decisionData", &PlayerEventBattleAiDecision::decisionData);
}

void PlayerEventSkipBattleResolved::Describe(Record<PlayerEventSkipBattleResolved>& record) {
    record.Code(3);
    record.Member(1, "PlayerPower", &PlayerEventSkipBattleResolved::playerPower);
    record.Member(2, "OpponentPower", &PlayerEventSkipBattleResolved::opponentPower);
    record.Member(3, "RolledRandom", &PlayerEventSkipBattleResolved::rolledRandom);
    record.Member(4, "Result", &PlayerEventSkipBattleResolved::result);
    record.Member(5, "CalculatedChance", &PlayerEventSkipBattleResolved::calculatedChance);
    record.Member(6, "RawPlayerPower", &PlayerEventSkipBattleResolved::rawPlayerPower);
}

} // namespace vettle
