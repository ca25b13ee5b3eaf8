#include "Platform/Model/ConfigRows.h"
#include "Platform/Model/ConfigValidationResult.h"
#include "Platform/Model/Schedule.h"
#include "Platform/Records/References.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Config/Validation/ConfigChecks.h"
#include "SharedCode/Config/Validation/Rules.h"
#include "SharedCode/Currencies/MetaResources.h"
#include "SharedCode/Currencies/SoftCurrencyPrice.h"
#include "SharedCode/Modules/ModuleConfigs.h"
#include "SharedCode/Rewards/RewardChecks.h"
#include "SharedCode/Rewards/RewardKinds.h"
#include "SharedCode/Towers/TowerConfigs.h"

namespace vettle {
namespace {

// Reports a problem in a column, with the value of its cell.
using ProblemReporter = std::function<void(std::string_view column, const std::string& what, std::string_view value)>;

// Visits the numbers in all members whose name is wanted, including numbers in lists.
void VisitNumbers(const FoundRecord& record, bool (*isWanted)(std::string_view name),
                  const std::function<void(std::string_view name, int number)>& visit) {
    for (const MemberInfo& member : record.table.members) {
        if (!isWanted(member.name)) continue;
        const void* const value = static_cast<const char*>(record.members) + member.offset;
        if (member.type == kTypeOf<int>) visit(member.name, *static_cast<const int*>(value));
        if (member.type == kTypeOf<List<int>>)
            for (const int number : *static_cast<const List<int>*>(value)) visit(member.name, number);
    }
}

// Default modules fill the empty slots of a frame. Players can't own them.
std::set<ModuleTemplateId> FindDefaultModules(const SharedGameConfig& config) {
    std::set<ModuleTemplateId> found;
    for (const ModuleSharedData& frame : config.modulesConfig)
        if (frame.defaultModules)
            for (const ConfigRef<ModuleSharedData>& module : frame.defaultModules->Modules())
                if (module.IsResolved()) found.insert(module->templateId);
    return found;
}

void CheckReward(const FoundRecord& record, const PlayerReward& reward, const SharedGameConfig& config,
                 const std::set<ModuleTemplateId>& defaultModules, const ProblemReporter& report) {
    if (record.As<RobotReward>()) report("", "a Robot brings nothing: give the Blueprint of its parts", "");
    if (const auto* const blueprint = record.As<BlueprintReward>();
        blueprint && defaultModules.contains(blueprint->templateId))
        report("", Format("players can't own {0}: it only fills an empty slot", blueprint->templateId),
               blueprint->templateId.View());
    if (const std::string missing = FindMissingRow(config, reward); !missing.empty())
        report("", "a reward names a missing " + missing, missing.substr(missing.rfind(' ') + 1));
    const auto isAmount = [](std::string_view name) { return name.ends_with("mount") || name.ends_with("Count"); };
    const auto check = [&](std::string_view, int amount) {
        if (amount < 1) report("", Format("the amount of a reward is {0}", amount), "");
    };
    VisitNumbers(record, isAmount, check);
    // Keys, tickets and points of events are in a record inside the reward.
    for (const MemberInfo& member : record.table.members)
        if (member.type->shape == Shape::Owned)
            if (const auto* const holder =
                    reinterpret_cast<const RecordHolder*>(static_cast<const char*>(record.members) + member.offset);
                !holder->IsNull())
                VisitNumbers({member.type->table(), HolderAccess::RecordIn(*holder)}, isAmount, check);
}

// A negative price would pay the player.
void CheckPrices(const FoundRecord& record, const ProblemReporter& report) {
    const auto checkPrice = [&](std::string_view column, int price) {
        if (price < 0) report(column, Format("a price of {0} would pay the player", price), std::to_string(price));
    };
    if (const auto* const price = record.As<MetaResourcePrice>()) checkPrice("", price->amount);
    if (const auto* const price = record.As<SoftCurrencyPrice>()) checkPrice("", price->amount);
    const auto isPrice = [](std::string_view name) {
        return name.find("Price") != name.npos || name.find("Cost") != name.npos;
    };
    VisitNumbers(record, isPrice, checkPrice);
}

// The length of a calendar period depends on its start, so the checks add it to the start date.
void CheckDates(const RecurringCalendarSchedule& schedule, const ProblemReporter& report) {
    const EpochTime start = ToTime(schedule.start);
    const auto isNegative = [&](const CalendarPeriod& period) { return Add(start, period) < start; };
    if (Add(start, schedule.duration) <= start) report("Schedule", "the duration is not positive", "");
    if (isNegative(schedule.preview) || isNegative(schedule.review) || isNegative(schedule.endingSoon))
        report("Schedule", "the preview, review or ending-soon time is negative", "");
    if (Add(start, schedule.endingSoon) > Add(start, schedule.duration))
        report("Schedule", "the ending-soon time is longer than the duration", "");
    if (schedule.recurrence && Add(start, *schedule.recurrence) < Add(start, schedule.duration))
        report("Schedule", "the next occurrence starts before this one has ended", "");
}

} // namespace

bool HasShowableCount(const List<Poly<PlayerReward>>& rewards) {
    return !rewards.IsEmpty() && rewards.Size() <= kMaxShownRewards;
}

void ValidateRecords(GameConfigBase& tables, const SharedGameConfig& config, ConfigValidationResult& problems) {
    const std::set<ModuleTemplateId> defaultModules = FindDefaultModules(config);
    VisitRows(tables, [&](const ConfigEntry& entry, const void* row, const std::string& key) {
        const ProblemReporter report = [&](std::string_view column, const std::string& what, std::string_view value) {
            problems.Error(entry.name, key, what, column, value);
        };
        WalkRecords(entry.record(), row, [&](const FoundRecord& found) {
            if (const auto* const reward = dynamic_cast<const PlayerReward*>(found.polymorphic))
                CheckReward(found, *reward, config, defaultModules, report);
            if (const auto* const schedule = found.As<RecurringCalendarSchedule>()) CheckDates(*schedule, report);
            if (const auto* const enemy = found.As<TowerEnemy>(); enemy && (enemy->level < 0 || enemy->level > 99))
                report("Waves", Format("enemies have a level from 0 to 99, not {0}", enemy->level),
                       std::to_string(enemy->level));
            CheckPrices(found, report);
        });
    });
}

} // namespace vettle
