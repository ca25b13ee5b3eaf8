#include "ContentCheck/Rules/MissingMembers.h"

#include "ContentCheck/Rules/UnreadValues.h"
#include "Platform/Engine/Core/GameFiles.h"
#include "Platform/Model/ConfigBuild/SpreadsheetTable.h"
#include "Platform/Records/JsonPlaces.h"
#include "Platform/Records/TypeOf.h"
#include "Platform/Values/Enum.h"
#include "Platform/Values/Format.h"
#include "Services/Analytics/ProviderSettings.h"
#include "Services/StaticData/GameData.h"
#include "Services/StaticData/StaticData.h"
#include "SharedCode/Config/SharedGameConfig.h"

namespace vettle {
namespace {

// Reports a value of the enum `type` if all its other values have a row.
void CheckEnumValues(const std::string& file, const ValueType& type, const std::function<bool(const std::string&)>& has,
                     std::vector<std::string>& found) {
    if (!type.names) return;
    std::vector<std::string> missing;
    for (const EnumNames::Entry& entry : type.names().entries)
        if (const std::string word(entry.name); word != "None" && !has(word)) missing.push_back(word);
    if (missing.size() == 1) found.push_back(Format("{0}: {1} is missing", file, missing[0]));
}

void CheckFile(const std::string& file, const RecordTable& record, std::vector<std::string>& found) {
    std::set<std::string> paths, members, words; // such as "rarityColors/rarity" and "rarityColors/rarity/Epic"
    for (const JsonPlace& place : ReadJsonPlaces(ReadGameFile(file))) {
        paths.insert(place.path);
        members.insert(Format("{0}/{1}", place.path.substr(0, place.path.find('/')), place.name));
        words.insert(Format("{0}/{1}/{2}", place.path.substr(0, place.path.find('/')), place.name, place.text));
    }
    for (const MemberInfo& member : record.members) {
        if (IsUnread(file, member.name)) continue;
        if (!paths.contains(std::string(member.name)) && member.type != &kText)
            found.push_back(Format("{0}: {1} is missing", file, member.name));
        const auto hasWord = [&](const std::string& word) {
            return paths.contains(Format("{0}/{1}", member.name, word));
        };
        const std::string place = Format("{0}, {1}", file, member.name);
        if (member.type->shape == ValueType::Shape::Map) CheckEnumValues(place, *member.type->first, hasWord, found);
        if (member.type->shape != ValueType::Shape::List || member.type->first->shape != ValueType::Shape::Record)
            continue;
        for (const MemberInfo& each : member.type->first->table().members) // no element has this member
            if (each.type == kTypeOf<TemplateId> && !members.contains(Format("{0}/{1}", member.name, each.name)))
                found.push_back(Format("{0}: {1} is missing", place, each.name));
        // the rows may be named by the values of an enum
        for (const MemberInfo& key : member.type->first->table().members) {
            const auto hasRow = [&](const std::string& word) {
                return words.contains(Format("{0}/{1}/{2}", member.name, key.name, word));
            };
            CheckEnumValues(place, *key.type, hasRow, found);
        }
    }
}

// "InitialCurrencies[0].Amount" belongs to the member "InitialCurrencies".
void CheckTable(const ConfigEntry& entry, std::vector<std::string>& found) {
    const std::string file = Format("Content/Config/{0}.csv", entry.name);
    std::set<std::string> names;
    for (const SpreadsheetTable::Row& row : ParseCsv(ReadGameFile(file), "", file).rows)
        names.emplace(row.Cell(0).substr(0, row.Cell(0).find_first_of(".[")));
    if (entry.library)
        return CheckEnumValues(
            file, *entry.record().Key().type, [&](const auto& word) { return names.contains(word); }, found);
    for (const MemberInfo& member : entry.record().members)
        if (!names.contains(std::string(member.name)))
            found.push_back(Format("{0}: {1} is missing", file, member.name));
}

} // namespace

std::vector<std::string> FindMissingMembers() {
    std::vector<std::string> found;
    for (const ConfigEntry& entry : SharedGameConfig::AllEntries()) CheckTable(entry, found);
    for (const RecordTable* const record : SingleGameRecords())
        CheckFile("Content/Data/" + record->name + ".json", *record, found);
    CheckFile("Content/Providers.json", TableOf<ProviderSettings>(), found);
    return found;
}

} // namespace vettle
