#pragma once

#include "Platform/Model/ServerFeature.h"
#include "SharedCode/Player/PlayerServerListener.h"

namespace vettle {

class LeagueServer;

// Receives the events of the game's rules that only the server handles.
class PlayerWatch : public ServerFeature, private PlayerServerListener {
public:
    explicit PlayerWatch(LeagueServer& league) : _league(league) {}

    std::string_view Name() const override { return "PlayerWatch"; }
    void OnPlayerLoaded(ServerContext& context) override;

private:
    void OnTournamentLeagueBattleFinished(const TournamentLeagueBattleResultInfo& battle) override;
    void OnRiskyCurrencyTransaction(RiskyCurrencyTransactionGroup group, CurrenciesType currency,
                                    std::int64_t change) override;
    void OnUnsynchronizedAnalyticsEvent(const AnalyticsEventRoot& event) override;

    LeagueServer& _league;
    ServerContext* _context = nullptr; // of the loaded player
};

} // namespace vettle
