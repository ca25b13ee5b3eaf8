#pragma once

#include "Platform/Model/AnalyticsEvent.h"
#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/Fix64.h"
#include "Platform/Values/ModelGuid.h"
#include "Platform/Values/Owned.h"
#include "Platform/Values/Text.h"
#include "SharedCode/Analytics/AnalyticsEnums.h"
#include "SharedCode/Config/GameEnums.h"

namespace vettle {

struct BattleAiDecisionData;

// The names that analytics use; empty for `None`.
std::string ToAnalyticsString(EventsInteractionName name);
std::string ToAnalyticsString(EventsInteractionStatus status);
std::string ToAnalyticsString(EventsInteractionProgressName progress);

struct ClientEventUIInteraction : ClientEventRoot {
    UIInteractionType uiAction{};
    Text source;
    Text uiElement;
    std::optional<int> uiElementValue;
    Text uiElementInfo;

    static void Describe(Record<ClientEventUIInteraction>& record);
};

struct EventsInteractionPlayerEvent : PlayerEventBase {
    EventsInteractionName eventName{};
    ModelGuid eventId;
    EventsInteractionProgressName progressName{};
    Text progressNameExtra;
    EventsInteractionStatus status{};
    int progress = 0;
    std::optional<int> progressExtraValue;

    std::string Description() const override;
    static void Describe(Record<EventsInteractionPlayerEvent>& record);
};

struct PlayerEventEconomyTransaction : PlayerEventBase {
    TransactionDirection direction{};
    Text itemId;
    ItemCategory itemCategory{};
    std::optional<int> amount;
    std::optional<int> balance;
    std::optional<Rarity> rarity;
    std::optional<int> rank;
    Text source;
    Text location;
    Text sourceExtraInfo;
    std::optional<int> sourceExtraValue;

    std::string Description() const override;
    static void Describe(Record<PlayerEventEconomyTransaction>& record);
};

struct PlayerEventBattleAiDecision : PlayerEventBase {
    Owned<BattleAiDecisionData> decisionData;

    std::string Description() const override {
        return "Detailed data with all params used in ai decision taking process";
    }
    static void Describe(Record<PlayerEventBattleAiDecision>& record);
};

struct PlayerEventSkipBattleResolved : PlayerEventBase {
    Fix64 playerPower;
    Fix64 opponentPower;
    Fix64 rolledRandom;
    bool result = false;
    Fix64 calculatedChance;
    Fix64 rawPlayerPower;

    std::string Description() const override {
        return "Detailed data on params used in skip battle result calculation";
    }
    static void Describe(Record<PlayerEventSkipBattleResolved>& record);
};

} // namespace vettle
