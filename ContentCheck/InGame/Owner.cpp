#include "ContentCheck/InGame/Owner.h"

#include "ContentCheck/ContentFiles.h"
#include "ContentCheck/InGame/Belongings.h"
#include "ContentCheck/InGame/PlayerSession.h"
#include "ContentCheck/Mistakes.h"
#include "Platform/Backend/Accounts.h"
#include "Platform/Backend/PlayerFile.h"
#include "Platform/Engine/Core/GameFiles.h"
#include "Platform/Model/ConfigBuild/SourceFetcher.h"
#include "Platform/Model/ConfigBuild/SpreadsheetTable.h"
#include "Platform/Model/ConfigRows.h"
#include "Platform/Values/Letters.h"
#include "Platform/Values/ParseNumber.h"
#include "Platform/Values/SuggestNames.h"
#include "SharedCode/Artifacts/ArtifactConfigs.h"
#include "SharedCode/Config/Parsing/GameConfigBuild.h"
#include "SharedCode/Config/ServerGameConfig.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/GrowthFunds/GrowthFundConfigs.h"
#include "SharedCode/Modules/ModuleConfigs.h"
#include "SharedCode/Server/OperationsPlan.h"
#include "SharedCode/Towers/TowerConfigs.h"

namespace vettle {
namespace {

using RowsByTable = std::map<std::string, std::vector<std::string>, std::less<>>;

RowsByTable RowsOf(const SharedGameConfig& config, const OperationsPlan& plan) {
    RowsByTable rows;
    for (const PlannedEvent& event : plan.events)
        if (event.schedule) rows[kCalendar].push_back(event.templateId.String());
    VisitRows(config, [&](const ConfigEntry& entry, const void*, const std::string& key) {
        rows[std::string(entry.name)].push_back(key);
    });
    return rows;
}

// The file has a column of amounts for each of `kLaterStarts`. `start` is an index of that list.
std::vector<Belonging> ReadBelongings(const OwnerSnapshot& moment, std::size_t start) {
    const std::string file = Format("{0}/{1}/{2}", kOwnerFolder, moment.name, kBelongingsFile);
    std::vector<Belonging> all;
    for (const auto& row : ParseCsv(moment.files.Read(kBelongingsFile).value_or(""), "", file).rows) {
        const auto cell = [&](std::size_t column) { return std::string(row.Cell(column)); };
        all.push_back({cell(0), cell(1), cell(2), ParseNumber<std::int64_t>(cell(4 + start)).value_or(0), cell(3)});
    }
    return all;
}

using RowNames = std::set<std::pair<std::string, std::string>>; // table and row

// Notes rows that players can own and the owner lacks: the check would not notice that such a row is removed.
void FindRowsOwnerLacks(const SharedGameConfig& config, const RowNames& owned, Mistakes& mistakes) {
    const auto check = [&](const char* table, auto&& rows, auto id) {
        for (const auto& row : rows)
            if (const Text key = (row.*id).AsText(); !owned.contains({table, key.String()}))
                mistakes.Note(table, key,
                              "players can own this row, but Tests/Data/Players/Owner does not have it yet: run "
                              "vettle-config owner");
    };
    check("ArtifactCharacteristicsConfig", config.artifactCharacteristicsConfig,
          &ArtifactCharacteristicConfig::characteristicId);
    check("ArtifactSetsConfig", config.artifactSetsConfig, &ArtifactSetConfig::setId);
    check("ArtifactSlotsConfig", config.artifactSlotsConfig, &ArtifactSlotConfig::slotId);
    check("GrowthFunds", config.growthFunds | std::views::filter(std::not_fn(&GrowthFundConfig::IsDeleted)),
          &GrowthFundConfig::growthFundId);
    check("ModulesConfig", config.modulesConfig | std::views::filter(&ModuleSharedData::GetMaxLevel),
          &ModuleSharedData::templateId);
    check("SparePartBoxesConfig", config.sparePartBoxesConfig, &SparePartBoxConfig::boxId);
    check("TowerConfig", config.towerConfig, &TowerConfig::towerId);
}

class Losses {
public:
    Losses(const SharedGameConfig& config, const OperationsPlan& plan, const RowNames& owned, Mistakes& mistakes)
        : _rows(RowsOf(config, plan)), _unownedRows(_rows), _mistakes(mistakes) {
        for (auto& [table, rows] : _unownedRows)
            std::erase_if(rows, [&](const std::string& row) {
                return owned.contains({table, row}) || row == kDeletedGrowthFundRow || IsDigit(row[0]);
            });
    }

    void Compare(const std::vector<Belonging>& before, const std::vector<Belonging>& after) {
        std::map<decltype(before[0].Key()), std::int64_t> now;
        for (const Belonging& each : after) now[each.Key()] = each.amount;
        std::map<std::string, std::int64_t> missing; // by kind, of everything that the player has or can claim
        for (const Belonging& each : before)
            if (each.IsTotal()) missing[each.what] = std::max<std::int64_t>(0, each.amount - now[each.Key()]);
        for (const Belonging& each : before) {
            if (each.IsTotal()) continue;
            if (IsMissing(each)) ReportMissingRow(each);
            if (IsMissing(each) || after.empty() || each.what == kRowItself) continue;
            std::int64_t kept = now[each.Key()];
            if (const auto less = missing.find(each.what); less != missing.end())
                kept = std::max(kept, each.amount - less->second);
            if (kept < each.amount) ReportReduction(each, kept);
        }
    }

private:
    bool IsMissing(const Belonging& each) {
        const bool isRow = each.event.empty() && !each.IsEarned();
        return isRow && !HasItem(_rows[each.table], each.row);
    }
    bool IsNew(const Belonging& each, const std::string& what) { // several starts may find the same change
        return _reported.emplace(each.table, each.row, what).second;
    }
    // Suggests only names that the owner's list does not have: a renamed row has a new name.
    std::string NewNames(const Belonging& each) { return SuggestNames(each.row, _unownedRows[each.table]); }
    void ReportMissingRow(const Belonging& each) {
        if (!IsNew(each, kRowItself)) return;
        const std::string newNames = NewNames(each);
        if (each.table == kCalendar)
            _mistakes.notes.push_back(
                Format("Content/Operations/{0}.csv: {1} is missing. Players who take part keep the event to its end",
                       kCalendar, each.row) +
                (newNames.empty() ? "" : ". A renamed event is a new event for all players" + newNames));
        else
            _mistakes.all.push_back(
                Format("Content/Config/{0}.csv: {1} is missing, but players have this row (Content/Config/README.md "
                       "explains how to remove a row that was never released)",
                       each.table, each.row) +
                newNames);
    }
    void ReportReduction(const Belonging& each, std::int64_t now) {
        if (!IsNew(each, each.what)) return;
        const Text row(each.row);
        if (each.what == kLevels || each.what == kSecondary)
            _mistakes.Add(each.table, row,
                          Format("players have reached {0} {1}, but the lines end at {2}. Keep the lines and lower the "
                                 "limit instead",
                                 each.what, each.amount, now));
        else
            Note(each, each.IsOneThing() ? Format("players lose {0}", each.what)
                                         : Format("of {0} {1} players keep {2}", each.amount, each.what, now));
    }
    void Note(const Belonging& each, const std::string& what) {
        if (each.table == kCalendar)
            _mistakes.notes.push_back(PlaceOfRow("Operations", kCalendar, each.row) + ": " + what);
        else
            _mistakes.Note(each.table, Text(each.row), what);
    }

    RowsByTable _rows, _unownedRows; // rows that the owner's list does not have
    Mistakes& _mistakes;
    std::set<std::tuple<std::string, std::string, std::string>> _reported;
};

} // namespace

std::vector<OwnerSnapshot> ReadOwnerSnapshots() {
    std::vector<OwnerSnapshot> moments;
    const std::filesystem::path root = GameFile("Content").parent_path() / kOwnerFolder;
    if (!std::filesystem::exists(root)) return moments;
    for (const auto& folder : std::filesystem::directory_iterator(root)) {
        OwnerSnapshot& moment = moments.emplace_back();
        moment.name = folder.path().filename().string();
        for (const std::string& name : DiskFiles(folder.path()).Names())
            moment.files.Write(name, DiskFiles(folder.path()).Read(name).value());
        const auto saved = PlayerFile(moment.files, Accounts::FileNameOf(Accounts(moment.files).Current())).Load();
        moment.time = saved.at(0).modelTime.ToChrono();
    }
    std::ranges::sort(moments, {}, &OwnerSnapshot::name);
    return moments;
}

std::shared_ptr<const OperationsPlan> PlanOf(const LoadedConfig& config) {
    if (config.plan) return std::dynamic_pointer_cast<const OperationsPlan>(config.plan);
    return ReadOperationsPlan(SourceFetcherProvider(GameFile("Content/Operations")),
                              dynamic_cast<const SharedGameConfig&>(*config.shared),
                              dynamic_cast<const ServerGameConfig&>(*config.server));
}

bool FindLosses(const LoadedConfig& config, Mistakes& mistakes) {
    const auto& tables = dynamic_cast<const SharedGameConfig&>(*config.shared);
    const std::shared_ptr<const OperationsPlan> plan = PlanOf(config);
    const std::vector<OwnerSnapshot> moments = ReadOwnerSnapshots();
    RowNames owned;
    for (const OwnerSnapshot& moment : moments)
        for (const Belonging& each : ReadBelongings(moment, 0)) owned.emplace(each.table, each.row);
    Losses losses(tables, *plan, owned, mistakes);
    std::set<std::string> refusals;
    for (const OwnerSnapshot& moment : moments)
        for (std::size_t start = 0; start < kLaterStarts.size(); ++start) {
            PlayerSession session(moment.files, moment.time + kLaterStarts[start].later, config);
            const std::vector<Belonging> before = ReadBelongings(moment, start);
            losses.Compare(before,
                           session.Player() ? BelongingsOf(*session.Player(), *plan) : std::vector<Belonging>());
            if (!session.Player() && refusals.insert(session.Refusal()).second)
                mistakes.all.push_back("Content/Config: a player who has everything can't start the game: " +
                                       session.Refusal());
        }
    if (!owned.empty()) FindRowsOwnerLacks(tables, owned, mistakes);
    return refusals.empty();
}

} // namespace vettle
