#pragma once

#include "Platform/Engine/Core/Flows.h"
#include "SharedCode/Currencies/MetaResources.h"
#include "UI/PopUps/Subject.h"

namespace vettle {

// How a shortage ended: the player has the whole amount, has closed the question, or has gone to a place that offers
// more.
VETTLE_ENUM(NotEnoughCurrencyFeedbackType, Success = 0, Closed, Redirect);

struct ShortageOptions {
    bool isRewardScreenRequired = true;  // shows the amount received by a conversion
    bool hideRequiredAmountView = false; // the player only wants more and pays nothing now
    Subject subject = {};                // what the player wants to pay for
};

// Call this if the player cannot pay a price. It offers ways to get what is missing, and also ends when nothing is
// missing any more. `source` names the place for analytics.
//     if (co_await AskForMissingAsync(price, "BuilderModule") == NotEnoughCurrencyFeedbackType::Success) Pay();
Task<NotEnoughCurrencyFeedbackType> AskForMissingAsync(MetaResourcePrice price, std::string source,
                                                       ShortageOptions options = {});
Task<NotEnoughCurrencyFeedbackType> AskForMissingAsync(CurrenciesType type, int amount, std::string source,
                                                       ShortageOptions options = {});

} // namespace vettle
