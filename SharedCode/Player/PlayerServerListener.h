#pragma once

#include "SharedCode/Config/GameEnums.h"

namespace vettle {

struct AnalyticsEventRoot;
struct TournamentLeagueBattleResultInfo;
enum class RiskyCurrencyTransactionGroup : std::int32_t;

// Events of the game's rules that only the server handles. This class does nothing, and the client uses it as it is.
struct PlayerServerListener {
    virtual ~PlayerServerListener() = default;
    virtual void OnTournamentLeagueBattleFinished(const TournamentLeagueBattleResultInfo&) {}
    virtual void OnTournamentFeatureUnlocked() {}
    virtual void OnRiskyCurrencyTransaction(RiskyCurrencyTransactionGroup, CurrenciesType, std::int64_t /*change*/) {}
    virtual void OnUnsynchronizedAnalyticsEvent(const AnalyticsEventRoot&) {}
};

} // namespace vettle
