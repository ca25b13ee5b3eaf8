#include "Features/IdleIncome/IdleIncomeLevels.h"

#include "Services/GameServices.h"
#include "Services/Session/BackendClient.h"
#include "Services/Sound/AudioService.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/IdleIncome/IdleIncomeConfigs.h"
#include "SharedCode/IdleIncome/IdleIncomeData.h"
#include "SharedCode/PaidFeatures/MonthlySubscriptionData.h"
#include "SharedCode/Player/PlayerModel.h"
#include "UI/Controls/Translate.h"

namespace vettle {

const IdleIncomeLevelsConfig* FindIdleIncomeLevel(const PlayerModel& player, int level) {
    return player.Config().idleIncomeLevelsConfig.Find(level);
}

int GetIdleIncomeMultiplier(const PlayerModel& player) {
    return player.MonthlySubscription().GetIdleIncomeMultiplier(player.Now());
}

int GetStarsToComplete(const PlayerModel& player, int level) {
    if (level < 1) return 0;
    const IdleIncomeLevelsConfig* row = FindIdleIncomeLevel(player, level);
    if (!row) row = FindIdleIncomeLevel(player, player.Config().idleIncomeLevelsConfig.Count());
    return row ? row->unlockCostByStars : 0;
}

bool AreFullJarsOffered(const PlayerModel& player) {
    const IdleIncomeConfig& config = *player.Config().idleIncomeConfig;
    const bool isFree = config.isActiveAbilityPurchaseMaxPassiveFree;
    const bool isBought = config.isActiveAbilityPurchaseMaxPassiveCurrency;
    if (isFree && isBought) return true;
    return (isFree && config.limitNPurchasesPerDayFree != 0) || (isBought && config.limitNPurchasesPerDay != 0);
}

EpochTime GetNextIdleIncomeDay(const PlayerModel& player) {
    constexpr std::int64_t kDay = 86'400'000;
    return EpochTime{(player.IdleIncome().lastMaxPassiveIncomeResetDay + 1) * kDay};
}

std::string FormatHoursAndMinutes(ModelDuration span) {
    const std::int64_t minutes = std::max<std::int64_t>(0, MinutesOf(span));
    return Translate("common_timer_counter_hours_and_minutes", minutes / 60, Format("{0:00}", minutes % 60));
}

// Includes the player's multiplier.
static int IncomeOf(const IdleIncomeStream& stream, int level) {
    const PlayerModel& player = Services().backend.Player();
    const IdleIncomeLevelsConfig* const row = FindIdleIncomeLevel(player, level);
    return row ? GetIdleIncomeMultiplier(player) * (row->*stream.income) : 0;
}

static std::string DescribeIncome(const IdleIncomeStream& stream, int level) {
    const IdleIncomeConfig& config = *Services().backend.Player().Config().idleIncomeConfig;
    return Translate("txt_common_ratio_with_time", IncomeOf(stream, level), MinutesOf(config.*stream.period));
}

void IdleIncomeRow::ShowIncome(const IdleIncomeStream& stream, int level) {
    _newText->text = DescribeIncome(stream, level);
}

void IdleIncomeRow::ShowGrowth(const IdleIncomeStream& stream, int from, int to) {
    SetActive(IncomeOf(stream, from) < IncomeOf(stream, to));
    _previousText->text = std::to_string(IncomeOf(stream, from));
    _newText->text = DescribeIncome(stream, to);
}

void IdleIncomeRows::ShowGrowth(int from, int to) {
    _rows[0].ShowGrowth(kVettleStream, from, to);
    _rows[1].ShowGrowth(kExperienceStream, from, to);
    _rows[2].ShowGrowth(kItemStream, from, to);
}

void IdleIncomeLevelUpPopup::DoInitialize() {
    _title->text = Translate("feature_Idle_income_level_up");
    _previousLevelText->text = Translate("common_text_lvl_amount", payload.from);
    _newLevelText->text = Translate("common_text_lvl_amount", payload.to);
    _income->ShowGrowth(payload.from, payload.to);
    CloseOn(*_closeButton);
    Services().audio.PlaySound(GameSound::UiLevelUpAppear);
    Services().audio.PlaySound(GameSound::UiLevelUpAnimation);
}

} // namespace vettle
