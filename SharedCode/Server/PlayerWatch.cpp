#include "SharedCode/Server/PlayerWatch.h"

#include "SharedCode/Analytics/AnalyticsActions.h"
#include "SharedCode/Analytics/AnalyticsEvents.h"
#include "SharedCode/Player/PlayerAction.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Player/RiskyCurrencyAccrual.h"
#include "SharedCode/Server/LeagueServer.h"

namespace vettle {

static constexpr ModelDuration kRiskyGainsLifetime(std::chrono::hours(24)); // how long risky gains are remembered

void PlayerWatch::OnPlayerLoaded(ServerContext& context) {
    _context = &context;
    AsPlayer(context.Player()).SetServerListener(this);
}

void PlayerWatch::OnTournamentLeagueBattleFinished(const TournamentLeagueBattleResultInfo& battle) {
    _league.OnBattleFinished(battle, *_context);
}

void PlayerWatch::OnRiskyCurrencyTransaction(RiskyCurrencyTransactionGroup group, CurrenciesType currency,
                                             std::int64_t change) {
    PlayerModel& player = AsPlayer(_context->Player()); // only the server's copy has this record
    if (change > 0)
        player.riskyCurrencyAccrualStats->GetOrCreateEntry(group, currency)
            .Add(change, player.Now(), kRiskyGainsLifetime);
}

// An action adds the event to both copies of the player, so that they stay equal.
void PlayerWatch::OnUnsynchronizedAnalyticsEvent(const AnalyticsEventRoot& event) {
    if (const auto* const transaction = dynamic_cast<const PlayerEventEconomyTransaction*>(&event))
        _context->Issue(
            Poly<PlayerActionRoot>(EnqueueDeferredAnalyticsEventAction(Poly<PlayerEventBase>(*transaction))));
}

} // namespace vettle
