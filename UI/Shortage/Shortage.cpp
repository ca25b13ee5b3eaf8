#include "UI/Shortage/Shortage.h"

#include "Services/GameServices.h"
#include "UI/PopUps/PopupService.h"
#include "UI/Shortage/NotEnoughResourcesPopup.h"

namespace vettle {

Task<NotEnoughCurrencyFeedbackType> AskForMissingAsync(MetaResourcePrice price, std::string, ShortageOptions options) {
    NotEnoughResourcesPayload payload{price.resource, price.amount, options.hideRequiredAmountView};
    const auto popup = Services().popups.EnqueueFirst<NotEnoughResourcesPopup>(std::move(payload));
    const auto answer = co_await popup.AwaitClosed();
    co_return answer.IsCompleted() ? answer.output : NotEnoughCurrencyFeedbackType::Closed;
}

Task<NotEnoughCurrencyFeedbackType> AskForMissingAsync(CurrenciesType type, int amount, std::string source,
                                                       ShortageOptions options) {
    return AskForMissingAsync(MetaResourcePrice{CurrencyMetaResource(type), amount}, std::move(source), options);
}

} // namespace vettle
