#include "ContentCheck/Outliers/ForgottenMembers.h"

#include "ContentCheck/Outliers/OddValues.h"
#include "Platform/Records/JsonPlaces.h"
#include "Platform/Values/Format.h"
#include "Platform/Values/Letters.h"
#include "Platform/Values/List.h"

namespace vettle {
namespace {

// Members that tell the kind of a record in this folder. For "node" and "add", their value is the kind.
struct KindsOfFolder {
    std::string_view folder;
    std::vector<std::string_view> members;
};
const std::array kKinds{KindsOfFolder{"Content/Layouts/", {"add"}},
                        KindsOfFolder{"Content/Sceneries/", {"box", "line", "glow", "rays", "icon", "text"}},
                        KindsOfFolder{"Content/Sounds/", {"voice"}},
                        KindsOfFolder{"Content/Tutorials/", {"node", "tap", "say"}}};

// optional members in these folders
constexpr std::array kMayBeMissing{"completedTutorial", "id", "next", "reports", "turn"};

// Records at the same place in different rows are of one kind: "Junkyard_3/rewards/2" and "Junkyard_4/rewards/0".
std::string KindOf(const std::string& file, const std::string& path) {
    std::string kind = file;
    std::istringstream parts(path);
    for (std::string part; std::getline(parts, part, '/');)
        kind += "/" + (IsDigit(part[0]) || kind == file ? std::string("*") : part);
    return kind;
}

const KindsOfFolder* FindFolder(const std::string& file) {
    const auto isIts = [&](const KindsOfFolder& kinds) { return file.starts_with(kinds.folder); };
    const auto* const found = std::ranges::find_if(kKinds, isIts);
    return found == kKinds.end() ? nullptr : found;
}

// Layouts in a subfolder have the same parts, such as "scenery" in each "Battleground". Effects and pop-ups differ.
bool HasSimilarLayouts(const std::string& file) {
    return file.starts_with("Content/Layouts/") && std::ranges::count(file, '/') == 3 &&
           file.find("/Effect/") == file.npos && file.find("/PopUp/") == file.npos;
}

// Records of one list are of one kind, and so are the values of a map.
std::vector<std::string> KindsByPlace(const std::string& file, const std::string& path) {
    std::vector<std::string> kinds{KindOf(file, path)};
    const std::size_t end = path.rfind('/');
    if (end == path.npos) return kinds;
    const std::string holder = path.substr(0, end);
    if (!IsDigit(path[end + 1]))
        kinds.push_back(KindOf(file, holder) + "/each");
    else if (const std::size_t outer = holder.rfind('/'); outer != holder.npos && !IsDigit(holder[outer + 1]))
        kinds.push_back(KindOf(file, holder.substr(0, outer)) + "/each/*"); // "sounds/ClickItem/0"
    return kinds;
}

} // namespace

void ForgottenMembers::Add(const std::string& file, const std::vector<JsonPlace>& places) {
    const KindsOfFolder* const folder = FindFolder(file);
    std::unordered_map<std::string, Record> records;
    std::unordered_map<std::string, std::string> ownKinds;
    for (const JsonPlace& place : places) {
        if (place.text.empty() && !place.isText)
            records[place.path].place = Format("{0}:{1}, {2}", file, place.line, place.path);
        const std::size_t end = place.path.rfind('/');
        const std::string path = end == place.path.npos ? "" : place.path.substr(0, end);
        const std::string member = place.path.substr(end + 1); // the whole path if there is no slash
        if (member.empty() || IsDigit(member[0])) continue;
        if (!folder || !HasItem(kMayBeMissing, member)) records[path].members.insert(member);
        if (file.starts_with("Content/Tutorials/") && !place.text.empty()) records[path].values[member] = place.text;
        if (folder && HasItem(folder->members, member))
            ownKinds.emplace(path,
                             std::string(folder->folder) + (member == "node" || member == "add" ? place.text : member));
    }
    for (const auto& [path, record] : records) {
        // no record, or its name contains a slash
        if (record.place.empty() || (path.empty() && !HasSimilarLayouts(file))) continue;
        std::vector<std::string> kinds = folder ? std::vector<std::string>() : KindsByPlace(file, path);
        if (const auto kind = ownKinds.find(path); kind != ownKinds.end()) kinds.push_back(kind->second);
        if (HasSimilarLayouts(file)) kinds.push_back(file.substr(0, file.rfind('/') + 1) + path);
        for (const std::string& kind : kinds) _kinds[kind].push_back(record);
    }
}

// Finds the only record whose value differs from all others, such as a single "InputStateNode" that switches the input
// off.
std::vector<std::string> ForgottenMembers::FindOddValues(const std::vector<Record>& records) {
    std::map<std::string, std::vector<TextAtLine>> values;
    std::map<std::string, std::vector<const Record*>> owners;
    for (const Record& record : records)
        for (const auto& [member, value] : record.values) {
            values[member].push_back({value, static_cast<int>(owners[member].size())});
            owners[member].push_back(&record);
        }
    std::vector<std::string> found;
    for (const auto& [member, said] : values)
        if (const auto other = FindDifferentValue(said))
            found.push_back(Format("{0}/{1}: {2} is the only different value",
                                   owners[member][static_cast<std::size_t>(other->line)]->place, member, other->text));
    return found;
}

std::vector<std::string> ForgottenMembers::Find() const {
    constexpr std::size_t kMinCount = 3;
    std::set<std::string> found;
    for (const auto& [kind, records] : _kinds) {
        if (records.size() < kMinCount) continue;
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
            if (!hasOwn(record)) found.insert(Format("{0}: no {1}, which all others have", record.place, member));
        }
    }
    return {found.begin(), found.end()};
}

} // namespace vettle
