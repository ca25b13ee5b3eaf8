#include "SharedCode/Currencies/RechargeablesData.h"

#include "Platform/Records/Record.h"
#include "Platform/Values/Wrapping.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Currencies/CurrenciesData.h"
#include "SharedCode/Currencies/EconomyConfigs.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Rewards/RewardSource.h"

namespace vettle {

EpochTime RechargeableModel::FinishTime() const { return rechargeStartTime + rechargeableConfig->duration; }

void RechargeablesData::OnCurrencyUpdated(CurrenciesType type, PlayerModel& player) {
    const RechargeableConfig* config = player.Config().rechargeableConfigs.Find(type);
    if (config) SynchRechargeableState(*config, player.Currencies().GetAmount(type), player);
}

SynchResult RechargeablesData::SynchRechargeableState(const RechargeableConfig& config, int amount,
                                                      PlayerModel& player) {
    if (amount >= config.rechargeLimit) {
        activeRechargeables.Remove(config.currency);
        player.Log().Debug("[Rechargeables] Recharging stopped for: {0}, rechargeableAmount is: {1}", config.currency,
                           amount);
        return SynchResult::RechargeableRemoved;
    }
    if (activeRechargeables.Contains(config.currency)) return SynchResult::NothingChanged;

    const RechargeableModel started{&config, player.Now()};
    activeRechargeables.Add(config.currency, started);
    player.Log().Debug("[Rechargeables] Started recharging for: {0}, rechargeableAmount is: {1}, "
                       "StartTime: {2}, FinishTime: {3}",
                       config.currency, amount, started.rechargeStartTime, started.FinishTime());
    return SynchResult::RechargeableAdded;
}

void RechargeablesData::TickRechargeables(PlayerModel& player) {
    for (auto& [currency, model] : activeRechargeables) {
        const EpochTime finish = model->FinishTime();
        if (player.Now() < finish) continue;

        const RechargeableConfig& config = *model->rechargeableConfig;
        const int amount = player.Currencies().GetAmount(currency);
        const int missing = std::max(WrappingSubtract(config.rechargeLimit, amount), 0);
        const int gain = std::min(config.rechargeAmount, missing);
        model->rechargeStartTime = finish;
        player.Log().Debug("[Rechargeables] Recharged: {0} amount for: {1}, next recharge time is: {2}", gain, currency,
                           model->FinishTime());

        const int refilled = WrappingAdd(amount, gain);
        player.Currencies().Change(currency, refilled, player, {.source = "recharged"}, AnalyticsDispatch::Deferred);
        // The map has changed, so the loop must end.
        if (SynchRechargeableState(config, refilled, player) != SynchResult::NothingChanged) return;
    }
}

void RechargeableModel::Describe(Record<RechargeableModel>& record) {
    record.Member(1, "RechargeableConfig", &RechargeableModel::rechargeableConfig);
    record.Member(2, "RechargeStartTime", &RechargeableModel::rechargeStartTime);
}

void RechargeablesData::Describe(Record<RechargeablesData>& record) {
    record.Member(1, "ActiveRechargeables", &RechargeablesData::activeRechargeables);
}

} // namespace vettle
