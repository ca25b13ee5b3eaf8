#include "SharedCode/Analytics/EconomyTransaction.h"

#include "Platform/Values/Wrapping.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Rewards/RewardSource.h"

namespace vettle {

PlayerEventEconomyTransaction MakeTransactionEvent(const EconomyTransaction& transaction, const RewardSource& source,
                                                   const ModelLog& log) {
    if (source.kind == RewardSource::Kind::Silent)
        log.Warning("Reward source {SourceType} does not describe itself for EconomyTransaction; "
                    "source attribution will be empty.",
                    "EmptyRewardSource");
    const bool isIncome = transaction.amount > 0;
    PlayerEventEconomyTransaction event;
    event.direction = isIncome ? TransactionDirection::Income : TransactionDirection::Spend;
    event.itemId = transaction.itemId;
    event.itemCategory = transaction.category;
    event.amount = isIncome ? transaction.amount : WrappingSubtract(0, transaction.amount);
    event.balance = transaction.balance;
    event.rarity = transaction.rarity;
    event.rank = transaction.rank;
    event.source = source.source;
    event.location = source.location;
    event.sourceExtraInfo = source.extraInfo;
    event.sourceExtraValue = source.extraValue;
    return event;
}

void ReportTransaction(PlayerModel& player, const EconomyTransaction& transaction, const RewardSource& source,
                       AnalyticsDispatch dispatch) {
    PlayerEventEconomyTransaction event = MakeTransactionEvent(transaction, source, player.Log());
    if (dispatch == AnalyticsDispatch::Deferred)
        player.EnqueueDeferredAnalyticsEvent(std::move(event));
    else
        player.EmitAnalyticsEvent(std::move(event));
}

} // namespace vettle
