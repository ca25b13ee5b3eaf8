#include "App/MemberGaps.h"

#include "App/Oddities.h"
#include "Platform/Records/JsonPlaces.h"
#include "Platform/Values/Format.h"
#include "Platform/Values/Letters.h"

namespace vettle {
namespace {

// What tells the kind of a record that may stand anywhere in such a folder. "node" and "add" do so by their value.
struct KindsOfFolder {
    std::string_view folder;
    std::vector<std::string_view> members;
};
const std::array kKinds{KindsOfFolder{"Content/Layouts/", {"add"}},
                        KindsOfFolder{"Content/Sceneries/", {"box", "line", "glow", "rays", "icon", "text"}},
                        KindsOfFolder{"Content/Sounds/", {"voice"}},
                        KindsOfFolder{"Content/Tutorials/", {"node", "tap", "say"}}};

constexpr std::array kMayBeMissing{"completedTutorial", "id", "next", "reports", "turn"}; // of these

// "Junkyard_3/rewards/2" and "Junkyard_4/rewards/0" are of one kind.
std::string KindOf(const std::string& file, const std::string& path) {
    std::string kind = file;
    std::istringstream parts(path);
    for (std::string part; std::getline(parts, part, '/');)
        kind += "/" + (IsDigit(part[0]) || kind == file ? std::string("*") : part);
    return kind;
}

} // namespace

void MemberGaps::Add(const std::string& file, const std::vector<JsonPlace>& places) {
    const auto* const folder =
        std::ranges::find_if(kKinds, [&](const KindsOfFolder& kinds) { return file.starts_with(kinds.folder); });
    const bool isOfFile = folder == kKinds.end(); // its records are of one kind where they stand alike
    std::unordered_map<std::string, Record> records;
    std::unordered_map<std::string, std::string> kinds;
    for (const JsonPlace& place : places) {
        if (place.text.empty() && !place.isText)
            records[place.path].place = Format("{0}:{1}, {2}", file, place.line, place.path);
        if (place.path == place.name && !place.path.empty()) records[""].members.insert(place.name);
        const std::size_t end = place.path.rfind('/');
        if (end == place.path.npos || IsDigit(place.path[end + 1])) continue;
        const std::string path = place.path.substr(0, end), member = place.path.substr(end + 1);
        if (isOfFile || std::ranges::find(kMayBeMissing, member) == kMayBeMissing.end())
            records[path].members.insert(member);
        if (file.starts_with("Content/Tutorials/") && !place.text.empty()) records[path].values[member] = place.text;
        if (!isOfFile && std::ranges::find(folder->members, member) != folder->members.end())
            kinds.emplace(path,
                          std::string(folder->folder) + (member == "node" || member == "add" ? place.text : member));
    }
    for (auto& [path, record] : records) {
        if (record.place.empty()) continue; // a name with a slash in it
        if (!isOfFile) {
            const std::size_t end = file.rfind('/'); // "Layouts/Battleground": each has the same parts
            if (file.find('/', folder->folder.size()) == end && folder->members.front() == "add" &&
                !file.starts_with("Content/Layouts/Effect/") && !file.starts_with("Content/Layouts/PopUp/"))
                _kinds[file.substr(0, end) + path].push_back(record);
            if (const auto kind = kinds.find(path); kind != kinds.end()) _kinds[kind->second].push_back(record);
            continue;
        }
        _kinds[KindOf(file, path)].push_back(record);
        if (const std::size_t end = path.rfind('/'); end != path.npos && !IsDigit(path[end + 1]))
            _kinds[KindOf(file, path.substr(0, end)) + "/each"].push_back(record); // of a map
    }
}

// "InputStateNode" gives the player his hands back: a single one that takes them is wrong.
std::vector<std::string> MemberGaps::FindOddValues(const std::vector<Record>& records) {
    std::map<std::string, std::vector<Said>> values;
    std::map<std::string, std::vector<const Record*>> owners;
    for (const Record& record : records)
        for (const auto& [member, value] : record.values) {
            values[member].push_back({value, static_cast<int>(owners[member].size())});
            owners[member].push_back(&record);
        }
    std::vector<std::string> found;
    for (const auto& [member, said] : values)
        if (const auto other = FindDissenter(said))
            found.push_back(Format("{0}/{1}: {2}, and all others say the same",
                                   owners[member][static_cast<std::size_t>(other->line)]->place, member, other->text));
    return found;
}

std::vector<std::string> MemberGaps::Find() const {
    constexpr std::size_t kFewest = 3;
    std::set<std::string> found;
    for (const auto& [kind, records] : _kinds) {
        if (records.size() < kFewest) continue;
        std::map<std::string_view, std::size_t> counts;
        for (const Record& record : records)
            for (const std::string& member : record.members) ++counts[member];
        const auto hasOwn = [&](const Record& record) {
            return std::ranges::any_of(record.members, [&](const auto& member) { return counts.at(member) == 1; });
        };
        for (const std::string& odd : FindOddValues(records)) found.insert(odd);
        for (const auto& [member, count] : counts) {
            if (count + 1 != records.size()) continue;
            const auto lacks = [&](const Record& record) { return !record.members.contains(std::string(member)); };
            const Record& record = *std::ranges::find_if(records, lacks);
            if (!hasOwn(record)) found.insert(Format("{0}: it has no {1}, and all others have", record.place, member));
        }
    }
    return {found.begin(), found.end()};
}

} // namespace vettle
