#include "SharedCode/Player/PlayerProperties.h"

#include "Platform/Records/Record.h"
#include "SharedCode/Modules/ModuleSaveData.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Player/PlayerProgress.h"
#include "SharedCode/Player/PlayerStatistics.h"

namespace vettle {

namespace {

const PlayerProgress& ProgressOf(const PlayerModelBase& player) {
    return *static_cast<const PlayerModel&>(player).playerProgress;
}
const PlayerStatistics& StatisticsOf(const PlayerModelBase& player) {
    return static_cast<const PlayerStatistics&>(player.BaseStatistics());
}
int WholeDays(ModelDuration duration) { return static_cast<int>(duration.milliseconds / 86'400'000); }

struct PlainPropertyRule {
    PlainPlayerProperty property;
    const char *className, *displayName;
    int (*value)(const PlayerModelBase& player);
};
constexpr PlainPropertyRule kRules[]{
    {.property = PlainPlayerProperty::PlayerLevel,
     .className = "PlayerPropertyPlayerLevel",
     .displayName = "Player level",
     .value = [](const PlayerModelBase& player) { return player.PlayerLevel(); }},
    {.property = PlainPlayerProperty::MapSector,
     .className = "PlayerPropertyMapSector",
     .displayName = "Player opened map sector",
     .value =
         [](const PlayerModelBase& player) { return static_cast<int>(ProgressOf(player).mapData->lastOpenedSector); }},
    {.property = PlainPlayerProperty::AccountCreationDays,
     .className = "PlayerPropertyAccountCreationDays",
     .displayName = "Days since account creation",
     .value =
         [](const PlayerModelBase& player) { return WholeDays(player.Now() - player.BaseStatistics().createdAt); }},
    {.property = PlainPlayerProperty::AccountActiveDays,
     .className = "PlayerPropertyAccountActiveDays",
     .displayName = "Days count the player was active in the game",
     .value = [](const PlayerModelBase& player) { return StatisticsOf(player).totalActiveDays; }},
    {.property = PlainPlayerProperty::DaysSinceLastLogin,
     .className = "PlayerPropertyDaysSinceLastLogin",
     .displayName = "Days since last login date",
     .value =
         [](const PlayerModelBase& player) {
             const EpochTime last = StatisticsOf(player).lastLoginDate;
             return last.milliseconds < 1 ? 0 : WholeDays(player.Now() - last);
         }},
    {.property = PlainPlayerProperty::NewbieEventState,
     .className = "PlayerPropertyNewbieEventState",
     .displayName = "Newbie Event State",
     .value =
         [](const PlayerModelBase& player) {
             return static_cast<int>(ProgressOf(player).liveOpsEventsProgressionData->newbieEventState);
         }},
};

template <PlainPlayerProperty property> constexpr const PlainPropertyRule& kRuleOf =
    *std::ranges::find(kRules, property, &PlainPropertyRule::property);

} // namespace

template <PlainPlayerProperty property> std::string PlainPlayerPropertyId<property>::DisplayName() const {
    return kRuleOf<property>.displayName;
}
template <PlainPlayerProperty property>
int PlainPlayerPropertyId<property>::GetTypedValueForPlayer(const PlayerModelBase& player) const {
    return kRuleOf<property>.value(player);
}
template <PlainPlayerProperty property>
void PlainPlayerPropertyId<property>::Describe(Record<PlainPlayerPropertyId>& record) {
    record.Name(kRuleOf<property>.className);
    record.Code(static_cast<int>(property));
}
template struct PlainPlayerPropertyId<PlainPlayerProperty::PlayerLevel>;
template struct PlainPlayerPropertyId<PlainPlayerProperty::MapSector>;
template struct PlainPlayerPropertyId<PlainPlayerProperty::AccountCreationDays>;
template struct PlainPlayerPropertyId<PlainPlayerProperty::AccountActiveDays>;
template struct PlainPlayerPropertyId<PlainPlayerProperty::DaysSinceLastLogin>;
template struct PlainPlayerPropertyId<PlainPlayerProperty::NewbieEventState>;

EpochTime PlayerPropertyAccountCreatedAt::GetTypedValueForPlayer(const PlayerModelBase& player) const {
    return player.BaseStatistics().createdAt;
}

Fix64 PlayerPropertyAmountSpentIAP::GetTypedValueForPlayer(const PlayerModelBase& player) const {
    return player.totalStoreSpend;
}

int PlayerPropertyCurrency::GetTypedValueForPlayer(const PlayerModelBase& player) const {
    if (currencyType >= CurrenciesType::Vettle) return ProgressOf(player).currenciesData->GetAmount(currencyType);
    player.Log().Error("Wrong currency type {0}", currencyType);
    return 0;
}

int PlayerPropertyMapSectorMaxLevelAtDifficulty::GetTypedValueForPlayer(const PlayerModelBase& player) const {
    const SectorProgressData* sector = std::as_const(*ProgressOf(player).mapData).GetSectorProgress(sectorType);
    return sector ? sector->GetMaxCompletedLevelAtDifficulty(difficulty) : SectorProgressData::NO_SECTOR_PROGRESS;
}

std::string PlayerPropertyModuleLevel::DisplayName() const {
    return Format("Level of module {0}, -1 if not owned", moduleId);
}
int PlayerPropertyModuleLevel::GetTypedValueForPlayer(const PlayerModelBase& player) const {
    const ModuleSaveData* module = ProgressOf(player).inventoryData->FindModule(moduleId);
    return module ? module->level : -1;
}

void PlayerPropertyAccountCreatedAt::Describe(Record<PlayerPropertyAccountCreatedAt>& record) { record.Code(2); }

void PlayerPropertyAmountSpentIAP::Describe(Record<PlayerPropertyAmountSpentIAP>& record) { record.Code(7); }

void PlayerPropertyCurrency::Describe(Record<PlayerPropertyCurrency>& record) {
    record.Code(6);
    record.Member(1, "_currencyType", &PlayerPropertyCurrency::currencyType); // older builds ignore this member
}

void PlayerPropertyMapSectorMaxLevelAtDifficulty::Describe(
    Record<PlayerPropertyMapSectorMaxLevelAtDifficulty>& record) {
    record.Code(11);
    record.Member(1, "SectorType", &PlayerPropertyMapSectorMaxLevelAtDifficulty::sectorType);
    record.Member(2, "Difficulty", &PlayerPropertyMapSectorMaxLevelAtDifficulty::difficulty);
}

void PlayerPropertyModuleLevel::Describe(Record<PlayerPropertyModuleLevel>& record) {
    record.Code(13);
    record.Member(1, "ModuleId", &PlayerPropertyModuleLevel::moduleId);
}

} // namespace vettle
