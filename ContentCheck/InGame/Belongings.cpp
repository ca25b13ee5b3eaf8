#include "ContentCheck/InGame/Belongings.h"

#include "ContentCheck/InGame/Earnings.h"
#include "Platform/Engine/Core/GameFiles.h"
#include "Platform/Model/ConfigRows.h"
#include "Platform/Records/Bytes.h"
#include "Platform/Records/JsonPlaces.h"
#include "Platform/Records/References.h"
#include "Services/Towers/Towers.h"
#include "SharedCode/Abilities/AbilityConfigs.h"
#include "SharedCode/Artifacts/ArtifactConfigs.h"
#include "SharedCode/BossFight/BossFightEventModel.h"
#include "SharedCode/Config/ServerGameConfig.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/DayByDay/DayByDayEventModel.h"
#include "SharedCode/GrowthFunds/GrowthFundConfigs.h"
#include "SharedCode/GrowthFunds/GrowthFundExtensions.h"
#include "SharedCode/IdleIncome/IdleIncomeConfigs.h"
#include "SharedCode/LiveOps/EventsOf.h"
#include "SharedCode/Modules/ModuleConfigs.h"
#include "SharedCode/Modules/ModuleSaveData.h"
#include "SharedCode/PaidFeatures/FirstIAPBonusConfig.h"
#include "SharedCode/PaidFeatures/MonthlySubscriptionConfig.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Player/PlayerProgress.h"
#include "SharedCode/Robots/CharacteristicsData.h"
#include "SharedCode/Robots/RobotSaveData.h"
#include "SharedCode/RollingOffers/RollingOffersEventModel.h"
#include "SharedCode/SeasonPass/SeasonPassEventModel.h"
#include "SharedCode/Server/EventKinds.h"
#include "SharedCode/Server/OperationsPlan.h"

namespace vettle {
namespace {

using Belongings = std::vector<Belonging>;

const ConfigEntry* FindTable(const std::function<bool(const RecordTable& row)>& isIt) {
    for (const ConfigEntry& entry : SharedGameConfig::AllEntries())
        if (entry.library && isIt(entry.record())) return &entry;
    return nullptr;
}

// Saved games refer to rows by their keys. Only rows that a player still uses must stay; offers and segments may go.
void AddRow(const ValueType& type, const void* value, std::set<std::pair<std::string, std::string>>& rows) {
    constexpr std::array kOwned{kTypeOf<TowerId>, kTypeOf<BossFightRewardsConfigId>, kTypeOf<EndlessChestConfigId>};
    if (type.shape == Shape::ConfigPtr) {
        const void* const row = static_cast<const ConfigPtrBase*>(value)->Address();
        const auto* const table = FindTable([&](const RecordTable& rows) { return &rows == &type.table(); });
        if (row && table) rows.emplace(table->name, KeyTextOf(type.table(), row));
    } else if (HasItem(kOwned, &type)) {
        const auto* const table = FindTable([&](const RecordTable& rows) { return rows.Key().type == &type; });
        if (const std::string id = type.text(value); table && !id.empty()) rows.emplace(table->name, id);
    }
}

void AddRows(const PlayerModel& player, Belongings& all) {
    std::set<std::pair<std::string, std::string>> rows;
    WalkRecords(TableOf<PlayerModel>(), &player, [&](const FoundRecord& found) {
        for (const MemberInfo& member : found.table.members) {
            const void* const value = static_cast<const char*>(found.members) + member.offset;
            AddRow(*member.type, value, rows);
            if (!member.type->parts || !member.type->first) continue;
            const Parts parts = member.type->parts(value);
            for (std::ptrdiff_t i = 0; i < parts.count; ++i)
                AddRow(*member.type->first, static_cast<const char*>(parts.first) + i * member.type->stride, rows);
        }
    });
    for (const auto& [table, row] : rows) all.push_back({table, row, kRowItself});
}

void AddModules(const PlayerModel& player, Belongings& all) {
    const SharedGameConfig& config = player.Config();
    for (const Owned<ModuleSaveData>& module : player.Inventory().modules) {
        const std::string id = module->TemplateId().String();
        const auto add = [&](const char* table, const std::string& row, int owned, int lines) {
            all.push_back({table, row, kLevels, std::min(owned, lines)});
        };
        const auto* const levels = config.moduleCharacteristics.Find(module->TemplateId());
        const auto* const ranks = config.moduleRanks.Find(module->TemplateId());
        const bool hasLevels = levels && !levels->levelCharacteristics.IsEmpty();
        add("ModuleCharacteristics", id, module->level, hasLevels ? levels->levelCharacteristics.Last()->level : 0);
        add("ModuleRanks", id, module->rank + 1, ranks ? ranks->rankData.Size() : 0);
        const ModuleSharedData* const row = config.modulesConfig.Find(module->TemplateId());
        if (const AbilityConfig* const ability = row ? row->initialAbility.Get() : nullptr)
            add("AbilitiesLevels", ability->abilityId.String(), module->rank + 1,
                ability->abilityLevels.IsResolved() ? ability->abilityLevels->abilityLevelData.Size() : 0);
    }
}

// Adds the number of levels for which the growth table of the characteristic has a value.
void AddValues(const ArtifactCharacteristicConfig* characteristic, Rarity rarity, int level,
               List<Fix64> CharacteristicsGrowthTableConfig::* values, Belongings& all) {
    if (!characteristic) return;
    for (const auto& table : characteristic->rarityGrowthTables)
        if (table->rarity == rarity && table->growthTableId.IsResolved())
            all.push_back(
                {"CharacteristicsGrowthTables", table->growthTableId.Key().String(),
                 values == &CharacteristicsGrowthTableConfig::characteristicValuesForPrimary ? kLevels : kSecondary,
                 std::min(level + 1, ((*table->growthTableId).*values).Size())});
}

void AddArtifact(const ArtifactItem& artifact, const SharedGameConfig& config, Belongings& all) {
    if (config.artifactLevelsConfig.Find(artifact.level))
        all.push_back({"ArtifactLevelsConfig", std::to_string(artifact.level), kRowItself});
    if (!artifact.slotConfig || !artifact.rarityConfig) return;
    const Rarity rarity = artifact.rarityConfig->rarity;
    AddValues(artifact.slotConfig->mainCharacteristic.Get(), rarity, artifact.level,
              &CharacteristicsGrowthTableConfig::characteristicValuesForPrimary, all);
    for (const auto& secondary : artifact.secondaryCharacteristicsList)
        AddValues(secondary->characteristic.Get(), rarity, secondary->level,
                  &CharacteristicsGrowthTableConfig::characteristicValuesForSecondary, all);
}

void AddArtifacts(const PlayerModel& player, Belongings& all) {
    for (const auto& [artifact, group] : player.Artifacts().ArtifactsGroups())
        AddArtifact(*artifact, player.Config(), all);
    std::map<std::string, int> equipped;
    for (const Owned<RobotSaveData>& robot : player.Robots().robots)
        for (const ArtifactItem* const artifact : robot->EquippedArtifacts()) ++equipped[artifact->SlotId().String()];
    for (const auto& [slot, count] : equipped)
        all.push_back({"ArtifactSlotsConfig", slot, "artifacts on robots", count});
}

void AddProgress(const PlayerModel& player, Belongings& all) {
    const SharedGameConfig& config = player.Config();
    for (const TowerConfig& tower : config.towerConfig) {
        const std::string id = tower.towerId.String();
        all.push_back({"TowerConfig", id, "the open tower", GetTowerAvailability(player, tower.towerId).isUnlocked});
        const int rooms = player.Towers().TryGetLastCompletedRoomIndex(tower.towerId).value_or(-1) + 1;
        all.push_back({"TowerConfig", id, "won rooms", std::min(rooms, GetTowerRoomCount(config, tower.towerId))});
    }
    const IdleIncomeConfig& shift = *config.idleIncomeConfig;
    const double hours = shift.isFeatureActive ? shift.limitDuration.ToSeconds() / 3600 : 0;
    all.push_back({"IdleIncome", {}, "hours of the night shift", std::llround(hours)});
    for (int level = GetIdleIncomeLevel(player); level > 0; --level)
        all.push_back({"IdleIncomeLevels", std::to_string(level), "the level"});
}

void AddPurchases(const PlayerModel& player, Belongings& all) {
    for (const GrowthFundConfig& fund : player.Config().growthFunds)
        if (const int rewards = GrowthFundExtensions::GetClaimableIndexes(fund, player).Size())
            all.push_back({"GrowthFunds", fund.growthFundId.String(), "rewards to claim", rewards});
    if (const MonthlySubscriptionData& contract = player.MonthlySubscription(); contract.activeConfig)
        all.push_back({"MonthlySubscription", contract.activeConfig->monthlySubscriptionId.String(), "days",
                       contract.activeConfig->durationDays - contract.claimedDayIndices.Size()});
    if (const FirstIAPBonusData& bonus = player.FirstIAPBonus(); bonus.IsActive())
        all.push_back({"FirstIAPBonus", bonus.activeConfig->firstIAPBonusId.String(), "gifts to come",
                       bonus.activeConfig->steps.Size() - bonus.currentStepIndex});
}

// "EventBundleStaticData/iron_mole"
bool IsInData(const Text& key) {
    const std::size_t slash = key.View().find('/');
    if (slash == key.View().npos) return true;
    const std::string file = Format("{0}.json", key.View().substr(0, slash)); // may be misspelt
    return std::filesystem::exists(GameFile("Content/Data") / file) &&
           LineOf(ReadGameFile("Content/Data/" + file), key.View().substr(slash + 1)) > 0;
}

// An event that has ended keeps its look.
bool HasLook(const PlayerLiveOpsEventModel& event) {
    bool isThere = true;
    WalkRecords(*kTypeOf<Poly<LiveOpsEventContent>>, &event.content, [&](const FoundRecord& found) {
        for (const MemberInfo& member : found.table.members)
            if (member.type == kTypeOf<Text> && member.name.ends_with("AssetKey"))
                isThere &=
                    IsInData(*reinterpret_cast<const Text*>(static_cast<const char*>(found.members) + member.offset));
    });
    return isThere;
}

std::int64_t ToHours(ModelDuration time) { return std::max(0LL, std::llround(time.ToSeconds() / 3600)); }

void AddEvents(const PlayerModel& player, Belongings& all) {
    using Things = std::initializer_list<std::pair<const char*, int>>;
    const auto add = [&](const char* table, const PlayerLiveOpsEventModel& event, Things things) {
        if (event.phase == LiveOpsEventPhase::Preview) return; // an announced event may still move
        for (const auto& [what, amount] : things) all.push_back({table, {}, what, amount, ToText(event.id)});
        all.push_back({table, {}, "the look", HasLook(event), ToText(event.id)});
    };
    for (const auto* season : EventsOf<SeasonPassEventModel>(player))
        add("SeasonPassTemplates", *season, {{"chapters with premium", season->premiumChapters.Size()}});
    for (const auto* boss : EventsOf<BossFightEventModel>(player))
        add("BossFightTemplates", *boss, {{"tickets", boss->ticketState ? boss->ticketState->currentAmount : 0}});
    for (const auto* week : EventsOf<DayByDayEventModel>(player)) {
        add("DayByDayTemplates", *week, {});
        // a player's own event, without a calendar
        if (const auto end = week->GetEventEndTime(player.Log()); end && !week->schedule)
            all.push_back({"DayByDayTemplates", {}, kHours, ToHours(*end - player.Now()), ToText(week->id)});
    }
    for (const auto* chest : EventsOf<TLEChestEventModel>(player))
        add("TLEChestsTemplates", *chest, {{"keys", chest->keysAmount}});
    for (const auto* conveyor : EventsOf<RollingOffersEventModel>(player)) add("RollingOffersTemplates", *conveyor, {});
}

} // namespace

std::vector<Belonging> BelongingsOf(const PlayerModel& player) {
    Belongings all;
    AddRows(player, all);
    AddModules(player, all);
    AddArtifacts(player, all);
    AddProgress(player, all);
    AddPurchases(player, all);
    AddEvents(player, all);
    AddEarnings(player, all);
    std::map<decltype(all[0].Key()), Belonging> highest; // the highest amount among several artifacts or robots
    for (Belonging& each : all)
        if (const auto [known, isNew] = highest.try_emplace(each.Key(), each); !isNew)
            known->second.amount = std::max(known->second.amount, each.amount);
    const auto kept = std::views::values(highest);
    return {kept.begin(), kept.end()};
}

std::vector<Belonging> BelongingsOf(const PlayerModel& player, const OperationsPlan& plan) {
    Belongings all = BelongingsOf(player);
    for (const PlannedEvent& event : plan.events) {
        if (!event.schedule) continue; // the event starts for each player at a different time, and only once
        const EpochTime start = ToTime(event.schedule->start);
        all.push_back(
            {kCalendar, event.templateId.String(), kHours, ToHours(Add(start, event.schedule->duration) - start)});
    }
    return all;
}

void NameEvents(std::vector<Belonging>& belongings, const PlayerModel& player, const ServerGameConfig& events) {
    std::map<std::string, std::string> names; // names of the templates by their saved bytes
    VisitRows(events, [&](const ConfigEntry& entry, const void*, const std::string& key) {
        if (entry.name.ends_with("Templates"))
            names[ToBytes(FindEventTemplate(events, LiveOpsEventTemplateId(key)))] = key;
    });
    for (Belonging& each : belongings)
        if (const auto id = ParseModelGuid(each.event))
            if (const auto* const event = player.FindEvent<PlayerLiveOpsEventModel>(*id))
                each.row = names[ToBytes(event->content)];
}

} // namespace vettle
