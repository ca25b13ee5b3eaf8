#include "SharedCode/IdleIncome/IdleIncomeData.h"

#include "Platform/Records/Record.h"
#include "Platform/Values/Wrapping.h"
#include "SharedCode/Config/Periods.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/IdleIncome/IdleIncomeConfigs.h"
#include "SharedCode/IdleIncome/IdleIncomeLevelsConfig.h"
#include "SharedCode/Map/MapData.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Rewards/CurrencyReward.h"
#include "SharedCode/Rewards/RewardAggregator.h"
#include "SharedCode/Rewards/RewardKinds.h"

namespace vettle {

static int DayOf(EpochTime time) { return static_cast<int>(time.milliseconds / 86'400'000); }

int GetIdleIncomeLevel(const PlayerModel& player) {
    const auto& levels = player.Config().idleIncomeLevelsConfig;
    const int stars = player.Map().GetProgressByStars();
    int level = 1;
    for (const auto* row = levels.Find(level); row && row->unlockCostByStars <= stars; row = levels.Find(level))
        ++level;
    const IdleIncomeLevelsConfig* last = levels.Find(levels.Count());
    return last ? std::min(level, last->level) : level;
}

void IdleIncomeData::Initialize(EpochTime now) {
    random = PcgRandom(now);
    lastDropVettleTime = lastDropXpTime = lastDropRandomTime = lastClaimedTime = now;
    SetDefaultMaxPassiveParameters(now);
}

ModelDuration IdleIncomeData::GetClaimElapsedTimeWithinLimit(EpochTime now, ModelDuration limit) const {
    return std::min(now, GetLimitEndTime(limit)) - lastClaimedTime;
}

ModelDuration IdleIncomeData::GetLimitedElapsedDuration(EpochTime now, EpochTime lastDrop, ModelDuration limit) const {
    return std::max(ModelDuration(), std::min(now, GetLimitEndTime(limit)) - lastDrop);
}

bool IdleIncomeData::IsAvailableDrop(EpochTime now, ModelDuration period, EpochTime lastDrop,
                                     ModelDuration limit) const {
    return std::min(now, GetLimitEndTime(limit)) >= lastDrop + period;
}

template <class MakeReward> EpochTime IdleIncomeData::ExecuteDrop(EpochTime now, EpochTime lastDrop,
                                                                  ModelDuration limit, ModelDuration period,
                                                                  MakeReward makeReward) {
    const int count = CountPeriods(GetLimitedElapsedDuration(now, lastDrop, limit), period);
    for (int i = 0; i < count; ++i) AddAggregated(unclaimedRewards, makeReward());
    return lastDrop + period * count;
}

// Returns the last item if no weight is positive.
const Poly<PlayerReward>& IdleIncomeData::DrawItem(const List<Owned<IdleIncomeReward>>& items) {
    std::int64_t total = 0;
    for (const Owned<IdleIncomeReward>& item : items) total += item->weight;
    std::int64_t rest = total > 0 ? random->NextBelow(total) : 0;
    for (const Owned<IdleIncomeReward>& item : items)
        if ((rest -= item->weight) < 0) return item->reward;
    return items.Last()->reward;
}

bool IdleIncomeData::TryDropRewards(PlayerModel& player, int multiplier) {
    if (!isUnlocked) return false;
    const IdleIncomeConfig& config = *player.Config().idleIncomeConfig;
    const EpochTime now = player.Now();
    const ModelDuration limit = config.limitDuration;
    const bool isVettleDue = IsAvailableDrop(now, config.vettleDropPeriod, lastDropVettleTime, limit);
    const bool isXpDue = IsAvailableDrop(now, config.xpDropPeriod, lastDropXpTime, limit);
    const bool areItemsDue = IsAvailableDrop(now, config.randomDropPeriod, lastDropRandomTime, limit);
    if (!isVettleDue && !isXpDue && !areItemsDue) return false;

    const IdleIncomeLevelsConfig* level = player.Config().idleIncomeLevelsConfig.Find(GetIdleIncomeLevel(player));
    if (!level) return false;
    if (isVettleDue)
        lastDropVettleTime = ExecuteDrop(now, lastDropVettleTime, limit, config.vettleDropPeriod, [&] {
            return CurrencyReward(CurrenciesType::Vettle, WrappingMultiply(multiplier, level->vettleIncome));
        });
    if (isXpDue)
        lastDropXpTime = ExecuteDrop(now, lastDropXpTime, limit, config.xpDropPeriod, [&] {
            return PlayerExperienceReward(WrappingMultiply(multiplier, level->xpIncome));
        });
    if (!areItemsDue) return true;
    EpochTime lastDrop = lastDropRandomTime; // each item counts its periods from the same time
    for (int i = 0; i < WrappingMultiply(multiplier, level->randomItemsNumberIncome); ++i)
        lastDrop = ExecuteDrop(now, lastDropRandomTime, limit, config.randomDropPeriod,
                               [&] { return DrawItem(level->randomItemsRewards); });
    lastDropRandomTime = lastDrop;
    return true;
}

// Keeps the current period of each kind of income. Time beyond the limit is lost.
void IdleIncomeData::ClaimRewards(EpochTime now, ModelDuration limit) {
    unclaimedRewards.Clear();
    for (EpochTime IdleIncomeData::* stream :
         {&IdleIncomeData::lastDropXpTime, &IdleIncomeData::lastDropVettleTime, &IdleIncomeData::lastDropRandomTime})
        this->*stream = now - GetLimitedElapsedDuration(now, this->*stream, limit);
    lastClaimedTime = now;
}

int IdleIncomeStream::GetWholeIncome(const IdleIncomeLevelsConfig& level, const IdleIncomeConfig& config,
                                     int multiplier) const {
    return WrappingMultiply(WrappingMultiply(multiplier, level.*income),
                            CountPeriods(config.limitDuration, config.*period));
}

List<Poly<PlayerReward>> IdleIncomeData::DropMaxIncome(const IdleIncomeLevelsConfig& level,
                                                       const IdleIncomeConfig& config, int multiplier) {
    List<Poly<PlayerReward>> rewards{
        CurrencyReward(CurrenciesType::Vettle, kVettleStream.GetWholeIncome(level, config, multiplier)),
        PlayerExperienceReward(kExperienceStream.GetWholeIncome(level, config, multiplier))};
    for (int i = kItemStream.GetWholeIncome(level, config, multiplier); i > 0; --i)
        rewards.Add(DrawItem(level.randomItemsRewards));
    return AggregateAll(rewards);
}

bool IdleIncomeData::IsSameDayAsLastMaxPassiveReset(EpochTime now) const {
    return DayOf(now) == lastMaxPassiveIncomeResetDay;
}

void IdleIncomeData::SetDefaultMaxPassiveParameters(EpochTime now) {
    buyIdleIncomeCount = freeIdleIncomeCount = 0;
    lastMaxPassiveIncomeResetDay = DayOf(now);
}

bool IdleIncomeData::IsAvailableBuyMaximumPassiveIdleIncome(const IdleIncomeConfig& config, EpochTime now) const {
    return config.limitNPurchasesPerDay > 0 && config.isActiveAbilityPurchaseMaxPassiveCurrency &&
           (buyIdleIncomeCount < config.limitNPurchasesPerDay || !IsSameDayAsLastMaxPassiveReset(now));
}

bool IdleIncomeData::IsAvailableFreeMaximumPassiveIdleIncome(const IdleIncomeConfig& config, EpochTime now) const {
    return config.limitNPurchasesPerDayFree > 0 && config.isActiveAbilityPurchaseMaxPassiveFree &&
           (freeIdleIncomeCount < config.limitNPurchasesPerDayFree || !IsSameDayAsLastMaxPassiveReset(now));
}

void IdleIncomeData::Describe(Record<IdleIncomeData>& record) {
    record.Member(1, "IsUnlocked", &IdleIncomeData::isUnlocked);
    record.Member(2, "FeatureUnlockRewardGranted", &IdleIncomeData::featureUnlockRewardGranted);
    record.Member(3, "LastShownLevel", &IdleIncomeData::lastShownLevel);
    record.Member(4, "UnclaimedRewards", &IdleIncomeData::unclaimedRewards);
    record.Member(5, "_lastDropVettleTime", &IdleIncomeData::lastDropVettleTime);
    record.Member(6, "_lastDropXpTime", &IdleIncomeData::lastDropXpTime);
    record.Member(7, "_lastDropRandomTime", &IdleIncomeData::lastDropRandomTime);
    record.Member(8, "_lastClaimedTime", &IdleIncomeData::lastClaimedTime);
    record.Member(9, "_random", &IdleIncomeData::random);
    record.Member(10, "LastMaxPassiveIncomeResetDay", &IdleIncomeData::lastMaxPassiveIncomeResetDay);
    record.Member(11, "_buyIdleIncomeCount", &IdleIncomeData::buyIdleIncomeCount);
    record.Member(12, "_freeIdleIncomeCount", &IdleIncomeData::freeIdleIncomeCount);
}

} // namespace vettle
