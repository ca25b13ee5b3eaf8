#include "ContentCheck/Rules/UnreadValues.h"

#include "ContentCheck/ContentFiles.h"
#include "Platform/Model/ConfigBuild/SpreadsheetTable.h"
#include "Platform/Records/JsonPlaces.h"
#include "Platform/Values/Format.h"

namespace vettle {
namespace {

struct UnreadMember {
    std::string_view name;
    std::string_view values; // all values, in the order of the file
};
struct UnreadMembers {
    std::string_view file;
    std::vector<UnreadMember> members;
};
// Members that no code reads, with their current values. If a value changes, the check reports that the change has no
// effect. Remove a member from this list when code starts to read it.
const std::array kUnreadMembers{
    UnreadMembers{"Content/Config/RollingOffersTemplates.csv",
                  {{"Offers[].NotEnoughResource", "Currency/Vettle, Currency/PrintKey, Currency/PrintKey"}}},
    UnreadMembers{"Content/Data/AbilitySpriteStaticData.json",
                  {{"skillTypeAttack", "skill_attack"},
                   {"skillTypeBuff", "skill_buff"},
                   {"skillTypeHeal", "skill_heal"},
                   {"skillTypeHealHp", "stat_health"}}},
    UnreadMembers{"Content/Data/CharacterStaticData.json",
                  {{"icon", "account brass, paw brass, rodent bad, gavel bad, pot-steam bad"},
                   {"backgroundColor", "plate, plate, edge, edge, edge"},
                   {"borderColor", "steel, steel, bad, bad, bad"}}},
    UnreadMembers{"Content/Data/ColorStaticData.json",
                  {{"shopDefaultPanelColor", "plate"},
                   {"shopSelectedPanelColor", "plateLight"},
                   {"notAvailableModuleColor", "dim"}}},
    UnreadMembers{"Content/Data/MaterialsStaticData.json",
                  {{"unitDefault", ""},
                   {"unitUnderAttack", "bad"},
                   {"unitUnderBuff", "good"},
                   {"neighborUnderAttack", "bad, 0.3"},
                   {"neighborUnderBuff", "good, 0.3"},
                   {"robotDefault", ""},
                   {"robotOutline", "brass"},
                   {"robotHighlight", "warmEye"},
                   {"robotShow", ""},
                   {"robotHide", ""},
                   {"robotGlow", "warmEye"},
                   {"robotDestroyed", "dim, true"},
                   {"robotTransparency", "0.5"},
                   {"unitHologram", "water, 0.4"},
                   {"skillActive", "brass"},
                   {"uiDefault", ""},
                   {"uiGrayscale", "true"},
                   {"fusingMaterial", ""},
                   {"defaultTextMaterial", ""},
                   {"goldGlowTextMaterial", "legendary"},
                   {"abilitiesCircleMaterial", ""},
                   {"abilitiesCircleColor", "brass"}}},
    UnreadMembers{"Content/Data/RaritiesStaticData.json",
                  {{"rarityNameColor", "common, uncommon, rare, epic, legendary"},
                   {"rarityBGColor", "plate, plate, plate, plate, plate"},
                   {"titleSprite", "rarity_common, rarity_uncommon, rarity_rare, rarity_epic, rarity_legendary"}}},
    UnreadMembers{"Content/Data/TutorialLevelStaticData.json", {{"skeletonLevel", "10, 10, 10"}}},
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

std::vector<std::string> FindUnreadValues(const std::function<std::string(const std::string& file)>& read) {
    std::vector<std::string> found;
    for (const UnreadMembers& unread : kUnreadMembers) {
        const std::string file(unread.file);
        const std::vector<JsonPlace> places = ReadPlaces(file, read(file));
        for (const UnreadMember& member : unread.members) {
            std::string values;
            std::optional<int> line; // of the first value that differs
            for (const JsonPlace& place : places) {
                if (place.text.empty() || !IsInMember(member.name, place)) continue;
                values += (values.empty() ? "" : ", ") + place.text;
                if (!line && !member.values.starts_with(values)) line = place.line;
            }
            if (values != member.values)
                found.push_back(Format("{0}:{1}, {2}: no code reads this value, so the change has no effect", file,
                                       line.value_or(1), member.name));
        }
    }
    return found;
}

} // namespace vettle
