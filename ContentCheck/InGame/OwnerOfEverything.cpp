#include "ContentCheck/InGame/OwnerOfEverything.h"

#include "Platform/Engine/Render/GameFiles.h"
#include "Platform/Model/ConfigRows.h"
#include "Platform/Records/References.h"
#include "Platform/Values/NearestNames.h"
#include "SharedCode/Player/PlayerModel.h"

namespace vettle {
namespace {

struct KnownRows {
    std::string table;
    std::vector<std::string> keys;
};
using RowsByKey = std::map<const ValueType*, KnownRows>;

RowsByKey RowsOf(const std::vector<const GameConfigBase*>& tables) {
    RowsByKey rows;
    for (const GameConfigBase* config : tables)
        VisitRows(*config, [&](const ConfigEntry& entry, const void*, const std::string& key) {
            if (!entry.library || entry.record().Key().type->wireType != WireType::String) return;
            KnownRows& known = rows[entry.record().Key().type];
            known.table = entry.name;
            known.keys.push_back(key);
        });
    return rows;
}

} // namespace

MemoryFiles KeptPlayer() {
    const std::string owner = "Tests/Data/Players/Owner";
    const std::filesystem::path folder = GameFile("Content").parent_path() / owner;
    MemoryFiles files;
    if (!std::filesystem::exists(folder)) return files;
    for (const auto& entry : std::filesystem::directory_iterator(folder)) {
        const std::string name = entry.path().filename().string();
        files.Write(name, ReadGameFile(owner + "/" + name));
    }
    return files;
}

std::vector<std::string> FindLostRows(const PlayerModel& player, const std::vector<const GameConfigBase*>& tables) {
    const RowsByKey rows = RowsOf(tables);
    std::set<std::string> lost;
    const auto check = [&](const ValueType& type, const void* value) {
        const auto known = rows.find(&type);
        if (known == rows.end()) return;
        const auto& [table, keys] = known->second;
        if (const std::string id = type.text(value); !id.empty() && std::ranges::find(keys, id) == keys.end())
            lost.insert(Format("Content/Config/{0}.csv: players have {1}, which is gone", table, id) +
                        NearestNames(id, keys));
    };
    WalkRecords(TableOf<PlayerModel>(), &player, [&](const FoundRecord& found) {
        for (const MemberInfo& member : found.table.members) {
            const void* const value = static_cast<const char*>(found.members) + member.offset;
            check(*member.type, value);
            if (member.isNullOnFailure && static_cast<const ConfigPtrBase*>(value)->IsNull())
                lost.insert(Format("Content/Config: players have something of a row of {0} that is gone",
                                   member.type->table().name));
            if (!member.type->parts || !member.type->first) continue;
            const Parts parts = member.type->parts(value);
            for (std::ptrdiff_t i = 0; i < parts.count; ++i)
                check(*member.type->first, static_cast<const char*>(parts.first) + i * member.type->stride);
        }
    });
    return {lost.begin(), lost.end()};
}

} // namespace vettle
