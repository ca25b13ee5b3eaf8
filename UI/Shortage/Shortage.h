#pragma once

#include "Platform/Engine/Core/Flows.h"
#include "SharedCode/Currencies/MetaResources.h"
#include "UI/PopUps/Subject.h"

namespace vettle {

// How it ended: he has what he needs, has closed it, or went where more is to be had.
VETTLE_ENUM(NotEnoughCurrencyFeedbackType, Success = 0, Closed, Redirect);

struct ShortageOptions {
    bool isRewardScreenRequired = true;  // shows what was got for something else
    bool hideRequiredAmountView = false; // nothing has to be paid: the player only wants more
    Subject subject = {};                // what he wants to pay for
};

// For who cannot pay: leads the player to a way to get what is missing, and back. It ends by itself when nothing is
// missing any more. `source` names the place for analytics.
//     if (co_await AskForMissingAsync(price, "BuilderModule") == NotEnoughCurrencyFeedbackType::Success) Pay();
Task<NotEnoughCurrencyFeedbackType> AskForMissingAsync(MetaResourcePrice price, std::string source,
                                                       ShortageOptions options = {});
Task<NotEnoughCurrencyFeedbackType> AskForMissingAsync(CurrenciesType type, int amount, std::string source,
                                                       ShortageOptions options = {});

} // namespace vettle
