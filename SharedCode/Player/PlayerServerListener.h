#pragma once

#include "SharedCode/Config/GameEnums.h"

namespace vettle {

struct AnalyticsEventRoot;
struct TournamentLeagueBattleResultInfo;
enum class RiskyCurrencyTransactionGroup : std::int32_t;

// What rules tell on both sides but only a server acts on. This one does nothing, as the client's copy has it.
struct PlayerServerListener {
    virtual ~PlayerServerListener() = default;
    virtual void OnTournamentLeagueBattleFinished(const TournamentLeagueBattleResultInfo&) {}
    virtual void OnTournamentFeatureUnlocked() {}
    virtual void OnRiskyCurrencyTransaction(RiskyCurrencyTransactionGroup, CurrenciesType, std::int64_t /*change*/) {}
    virtual void OnUnsynchronizedAnalyticsEvent(const AnalyticsEventRoot&) {}
};

} // namespace vettle
