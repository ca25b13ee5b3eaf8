#include "ContentCheck/Rules/UnreadValues.h"

#include "ContentCheck/ContentFiles.h"
#include "Platform/Model/ConfigBuild/SpreadsheetTable.h"
#include "Platform/Records/JsonPlaces.h"
#include "Platform/Values/Format.h"
#include "Platform/Values/List.h"

namespace vettle {
namespace {

struct UnreadMembers {
    std::string_view file;
    std::vector<std::string_view> members;
};
// Members that no code reads. Remove a member from this list when code starts to read it.
const std::array kUnreadMembers{
    UnreadMembers{"Content/Config/Abilities.csv", {"DamageType"}},
    UnreadMembers{"Content/Config/PlayerExperiments.csv", {"ExperimentId"}},
    UnreadMembers{"Content/Config/RollingOffersTemplates.csv", {"Offers[].NotEnoughResource"}},
    UnreadMembers{"Content/Data/AbilitySpriteStaticData.json",
                  {"skillTypeAttack", "skillTypeBuff", "skillTypeHeal", "skillTypeHealHp"}},
    UnreadMembers{"Content/Data/CharacterStaticData.json", {"icon", "backgroundColor", "borderColor"}},
    UnreadMembers{"Content/Data/ColorStaticData.json",
                  {"shopDefaultPanelColor", "shopSelectedPanelColor", "notAvailableModuleColor"}},
    UnreadMembers{"Content/Data/MaterialsStaticData.json",
                  {"unitDefault",
                   "unitUnderAttack",
                   "unitUnderBuff",
                   "neighborUnderAttack",
                   "neighborUnderBuff",
                   "robotDefault",
                   "robotOutline",
                   "robotHighlight",
                   "robotShow",
                   "robotHide",
                   "robotGlow",
                   "robotDestroyed",
                   "robotTransparency",
                   "unitHologram",
                   "skillActive",
                   "uiDefault",
                   "uiGrayscale",
                   "fusingMaterial",
                   "defaultTextMaterial",
                   "goldGlowTextMaterial",
                   "abilitiesCircleMaterial",
                   "abilitiesCircleColor"}},
    UnreadMembers{"Content/Data/RaritiesStaticData.json", {"rarityNameColor", "rarityBGColor", "titleSprite"}},
    UnreadMembers{"Content/Data/TutorialLevelStaticData.json", {"skeletonLevel"}},
};

std::vector<JsonPlace> ReadPlaces(const std::string& file, const std::string& text) {
    if (file.ends_with(".json")) return ReadJsonPlaces(text);
    std::vector<JsonPlace> places;
    const SpreadsheetTable table = ParseCsv(text, "", file);
    for (const SpreadsheetTable::Row& row : table.rows)
        for (std::size_t i = 0; i < table.columns.cells.size(); ++i)
            places.push_back(
                {.path = table.columns.cells[i], .name = {}, .text = std::string(row.Cell(i)), .line = row.line});
    return places;
}

// True for the value of the member, and for a value inside it.
bool IsInMember(std::string_view member, const JsonPlace& place) {
    return ('/' + place.path + '/').find('/' + std::string(member) + '/') != std::string::npos;
}

} // namespace

bool IsUnread(std::string_view file, std::string_view member) {
    const auto unread = std::ranges::find(kUnreadMembers, file, &UnreadMembers::file);
    return unread != kUnreadMembers.end() && HasItem(unread->members, member);
}

std::vector<std::string> FindUnreadValues(const std::function<std::string(const std::string& file)>& read) {
    std::vector<std::string> found;
    for (const auto& [name, members] : kUnreadMembers) {
        const std::string file(name);
        for (const JsonPlace& place : ReadPlaces(file, read(file)))
            for (const std::string_view member : members)
                if (!place.text.empty() && IsInMember(member, place))
                    found.push_back(
                        Format("{0}:{1}, {2}: no code reads this value; remove it", file, place.line, member));
    }
    return found;
}

} // namespace vettle
