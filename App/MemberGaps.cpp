#include "App/MemberGaps.h"

#include "Platform/Records/JsonPlaces.h"
#include "Platform/Values/Format.h"
#include "Platform/Values/Letters.h"

namespace vettle {
namespace {

// Shapes of sceneries and steps of lessons are of one kind wherever they stand.
constexpr std::array kKinds{"add", "node", "tap", "say", "box", "line", "glow", "rays", "icon", "text"};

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
    const bool isOfFile = file.starts_with("Content/Data/") || file.find('/') == file.rfind('/');
    std::unordered_map<std::string, Record> records;
    std::unordered_map<std::string, std::string> kinds;
    for (const JsonPlace& place : places) {
        const std::size_t end = place.path.rfind('/');
        if (end == place.path.npos || IsDigit(place.path[end + 1])) continue;
        const std::string path = place.path.substr(0, end), member = place.path.substr(end + 1);
        Record& record = records[path];
        if (record.members.empty()) record.place = Format("{0}:{1}, {2}", file, place.line, path);
        if (isOfFile || std::ranges::find(kMayBeMissing, member) == kMayBeMissing.end()) record.members.insert(member);
        if (std::ranges::find(kKinds, member) != std::end(kKinds))
            kinds.emplace(path, member == "node" || member == "add" ? place.text : member);
    }
    for (auto& [path, record] : records) {
        const auto kind = kinds.find(path);
        if (isOfFile || kind != kinds.end())
            _kinds[isOfFile ? KindOf(file, path) : kind->second].push_back(std::move(record));
    }
}

std::vector<std::string> MemberGaps::Find() const {
    constexpr std::size_t kFewest = 3;
    std::vector<std::string> found;
    for (const auto& [kind, records] : _kinds) {
        if (records.size() < kFewest) continue;
        std::map<std::string_view, std::size_t> counts;
        for (const Record& record : records)
            for (const std::string& member : record.members) ++counts[member];
        const auto hasOwn = [&](const Record& record) {
            return std::ranges::any_of(record.members, [&](const auto& member) { return counts.at(member) == 1; });
        };
        for (const auto& [member, count] : counts) {
            if (count + 1 != records.size()) continue;
            const auto lacks = [&](const Record& record) { return !record.members.contains(std::string(member)); };
            const Record& record = *std::ranges::find_if(records, lacks);
            if (!hasOwn(record))
                found.push_back(Format("{0}: it has no {1}, and all others have", record.place, member));
        }
    }
    return found;
}

} // namespace vettle
