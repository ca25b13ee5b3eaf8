#include "SharedCode/Player/RiskyCurrencyAccrual.h"

#include "Platform/Records/Record.h"

namespace vettle {

RiskyCurrencyTransactionGroup GroupOfAnalyticsItem(int analyticsItemType) {
    constexpr int kReward = 3, kTutorial = 8;
    if (analyticsItemType == kReward) return RiskyCurrencyTransactionGroup::SagaMilestones;
    if (analyticsItemType == kTutorial) return RiskyCurrencyTransactionGroup::Tutorial;
    return RiskyCurrencyTransactionGroup::Cheat;
}

void RiskyCurrencyAccrualEntry::Add(std::int64_t amount, EpochTime now, ModelDuration window) {
    totalAccrued += amount;
    recentAccruals.Add(RiskyCurrencyAccrual{now, amount});
    Prune(now, window);
    if (recentAccruals.Size() <= kMaxRecentAccruals) return;
    // The sum keeps the later time, so the older amount counts a little longer.
    recentAccruals[1]->amount += recentAccruals[0]->amount;
    recentAccruals.RemoveAt(0);
}

void RiskyCurrencyAccrualEntry::Prune(EpochTime now, ModelDuration window) {
    recentAccruals.RemoveIf([&](const Owned<RiskyCurrencyAccrual>& accrual) { return accrual->time < now - window; });
}

std::int64_t RiskyCurrencyAccrualEntry::GetAccruedWithin(EpochTime now, ModelDuration window) const {
    std::int64_t sum = 0;
    for (const Owned<RiskyCurrencyAccrual>& accrual : recentAccruals)
        if (accrual->time >= now - window) sum += accrual->amount;
    return sum;
}

void RiskyCurrencyAccrualStats::Reset(int newRevision) {
    entries.Clear();
    revision = newRevision;
}

RiskyCurrencyAccrualEntry& RiskyCurrencyAccrualStats::GetOrCreateEntry(RiskyCurrencyTransactionGroup group,
                                                                       CurrenciesType currency) {
    for (Owned<RiskyCurrencyAccrualEntry>& entry : entries)
        if (entry->group == group && entry->currencyType == currency) return *entry;
    return *entries.Add(RiskyCurrencyAccrualEntry{group, currency});
}

void RiskyCurrencyAccrual::Describe(Record<RiskyCurrencyAccrual>& record) {
    record.Member(1, "Time", &RiskyCurrencyAccrual::time);
    record.Member(2, "Amount", &RiskyCurrencyAccrual::amount);
}

void RiskyCurrencyAccrualEntry::Describe(Record<RiskyCurrencyAccrualEntry>& record) {
    record.Member(1, "Group", &RiskyCurrencyAccrualEntry::group);
    record.Member(2, "CurrencyType", &RiskyCurrencyAccrualEntry::currencyType);
    record.Member(3, "TotalAccrued", &RiskyCurrencyAccrualEntry::totalAccrued);
    record.Member(4, "RecentAccruals", &RiskyCurrencyAccrualEntry::recentAccruals);
}

void RiskyCurrencyAccrualStats::Describe(Record<RiskyCurrencyAccrualStats>& record) {
    record.Member(1, "Entries", &RiskyCurrencyAccrualStats::entries);
    record.Member(2, "Revision", &RiskyCurrencyAccrualStats::revision);
}

} // namespace vettle
