#include "SharedCode/Currencies/CurrenciesData.h"

#include "Platform/Records/Record.h"
#include "Platform/Values/Wrapping.h"
#include "SharedCode/Analytics/EconomyTransaction.h"
#include "SharedCode/Currencies/CurrencyMessages.h"
#include "SharedCode/Currencies/RechargeablesData.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Tasks/TaskConversions.h"
#include "SharedCode/Tasks/TaskFacts.h"

namespace vettle {

namespace {

ItemCategory CategoryOf(CurrenciesType type) {
    switch (type) {
    case CurrenciesType::PrintKey: return ItemCategory::Gacha;
    case CurrenciesType::TournamentTicket:
    case CurrenciesType::Battergy: return ItemCategory::Energy;
    case CurrenciesType::XP: return ItemCategory::Progression;
    default: return ItemCategory::Currency;
    }
}

} // namespace

const CurrencySaveData* CurrenciesData::Find(CurrenciesType type) const {
    for (const Owned<CurrencySaveData>& currency : currencies)
        if (currency->type == type) return &*currency;
    return nullptr;
}

int CurrenciesData::GetAmount(CurrenciesType type) const {
    const CurrencySaveData* currency = Find(type);
    return currency ? currency->amount : 0;
}

bool CurrenciesData::IsEnough(CurrenciesType type, int required) const {
    const CurrencySaveData* currency = Find(type);
    return currency ? currency->amount >= required : required == 0;
}

void CurrenciesData::AddCurrency(CurrenciesType type, int amount, PlayerModel& player, const RewardSource& source,
                                 AnalyticsDispatch dispatch) {
    Change(type, WrappingAdd(GetAmount(type), amount), player, source, dispatch);
    player.Rechargeables().OnCurrencyUpdated(type, player);
}

bool CurrenciesData::TrySpend(CurrenciesType type, int amount, PlayerModel& player, const RewardSource& source) {
    if (!IsEnough(type, amount)) return false;
    AddCurrency(type, WrappingSubtract(0, amount), player, source);
    return true;
}

void CurrenciesData::SetCurrency(CurrenciesType type, int amount, PlayerModel& player, const RewardSource& source) {
    Change(type, amount, player, source, AnalyticsDispatch::Stream);
    player.Rechargeables().OnCurrencyUpdated(type, player);
}

void CurrenciesData::Change(CurrenciesType type, int newAmount, PlayerModel& player, const RewardSource& source,
                            AnalyticsDispatch dispatch) {
    auto* currency = const_cast<CurrencySaveData*>(Find(type));
    if (!currency) currency = &*currencies.Add(CurrencySaveData{type});
    const int change = WrappingSubtract(newAmount, currency->amount);
    currency->amount = newAmount;

    player.Publish(CurrencyUpdatedMessage{type, change});
    if (change < 0)
        if (const auto taskCurrency = ToTask(type))
            player.PublishTaskUpdateData(CurrencySpent{*taskCurrency, WrappingSubtract(0, change)});
    if (change == 0) return;
    ReportTransaction(player,
                      {.itemId = ToName(type), .category = CategoryOf(type), .amount = change, .balance = newAmount},
                      source, dispatch);
}

void CurrencySaveData::Describe(Record<CurrencySaveData>& record) {
    record.Member(1, "type", &CurrencySaveData::type);
    record.Member(2, "amount", &CurrencySaveData::amount);
}

void CurrenciesData::Describe(Record<CurrenciesData>& record) {
    record.Member(1, "currencies", &CurrenciesData::currencies);
}

void BonusCurrenciesData::Describe(Record<BonusCurrenciesData>& record) {
    record.Member(1, "_claimedBonusCurrencies", &BonusCurrenciesData::claimedBonusCurrencies);
}

} // namespace vettle
