#include "App/NameFamilies.h"

#include "App/ContentFiles.h"
#include "Platform/Engine/Render/GameFiles.h"
#include "Platform/Records/JsonPlaces.h"
#include "Platform/Values/Letters.h"
#include "Services/Texts/TextFiles.h"
#include "SharedCode/Artifacts/ArtifactSlotType.h"
#include "SharedCode/Config/GameEnums.h"
#include "SharedCode/Map/LevelDifficulty.h"
#include "SharedCode/Tasks/TaskEnums.h"
#include "SharedCode/Towers/TowerEnums.h"

namespace vettle {
namespace {

struct NameFamily {
    const char* folder;
    const char* name; // "{0}" is the word
    const EnumNames& (*words)();
};

template <class Word> const EnumNames& Each() { return NamesOf(Word()); }

constexpr NameFamily kFamilies[]{
    {"Animations", "Reveal{0}", Each<Rarity>},
    {"Layouts", "TowerRoom/{0}", Each<TowerRoomsSourceType>},
    {"Layouts", "TowerRoom/{0}Boss", Each<TowerRoomsSourceType>},
    {"Look.json", "{0}", Each<ElementType>},
    {"Look.json", "{0}", Each<Rarity>},
    {"Look.json", "{0}Dark", Each<ElementType>},
    {"Look.json", "{0}Glow", Each<ElementType>},
    {"Pictures", "artifact_slot_{0}", Each<ArtifactSlotType>},
    {"Pictures", "blueprint_{0}", Each<Rarity>},
    {"Pictures", "effect_{0}", Each<TasksEffectType>},
    {"Pictures", "element_{0}", Each<ElementType>},
    {"Pictures", "level_completed_{0}", Each<LevelDifficulty>},
    {"Pictures", "level_locked_{0}", Each<LevelDifficulty>},
    {"Pictures", "level_unlocked_{0}", Each<LevelDifficulty>},
    {"Pictures", "module_{0}", Each<ModuleType>},
    {"Pictures", "rarity_{0}", Each<Rarity>},
    {"Pictures", "skill_{0}", Each<SkillType>},
    {"Pictures", "skill_{0}_all", Each<SkillType>},
    {"Pictures", "slot_{0}", Each<ModuleType>},
    {"Pictures", "stat_{0}", Each<RobotAttributesType>},
    {"Sceneries", "Map/{0}", Each<LevelDifficulty>},
    {"Sceneries", "Tower{0}", Each<TowerRoomsSourceType>},
    {"Sceneries", "Tower{0}Boss", Each<TowerRoomsSourceType>},
    {"Sounds", "{0}", Each<Rarity>},
    {"Texts", "chest_rarity_{0}", Each<Rarity>},
    {"Texts", "common_artifact_slot_desc_{0}", Each<ArtifactSlotType>},
    {"Texts", "common_artifact_slot_name_{0}", Each<ArtifactSlotType>},
    {"Texts", "common_currency_desc_{0}", Each<CurrenciesType>},
    {"Texts", "common_currency_title_{0}", Each<CurrenciesType>},
    {"Texts", "common_effect_desc_{0}", Each<TasksEffectType>},
    {"Texts", "common_effect_name_{0}", Each<TasksEffectType>},
    {"Texts", "common_effect_preview_{0}", Each<TasksEffectType>},
    {"Texts", "common_element_bonus_{0}", Each<ElementType>},
    {"Texts", "common_element_short_{0}", Each<ElementType>},
    {"Texts", "common_element_title_{0}", Each<ElementType>},
    {"Texts", "common_mod_type_title_{0}", Each<ModuleType>},
    {"Texts", "common_stat_desc_{0}", Each<RobotAttributesType>},
    {"Texts", "common_stat_gain_{0}", Each<RobotAttributesType>},
    {"Texts", "common_stat_title_{0}", Each<RobotAttributesType>},
    {"Texts", "feature_map_list_text_difficulty_{0}", Each<LevelDifficulty>},
};

// "CritRate" is "crit_rate" in most names.
std::string Plain(std::string name) {
    std::erase(name, '_');
    return ToLower(std::move(name));
}

using PlainNames = std::set<std::string>;

// What a file holds, and what is in each of its parts: timelines, colours, sounds.
void AddNamesOfFile(const std::string& file, PlainNames& names) {
    for (const JsonPlace& place : PlacesIn(ReadGameFile(file)))
        if (std::ranges::count(place.path, '/') < 2 && place.path.ends_with(place.name))
            names.insert(Plain(place.name));
}

PlainNames NamesIn(const std::string& folder, const Language& english) {
    PlainNames names;
    if (folder == "Texts")
        for (const auto& [key, text] : english.translations) names.insert(Plain(key.String()));
    else if (folder.ends_with(".json"))
        AddNamesOfFile("Content/" + folder, names);
    else
        for (const ContentFile& file : FilesIn(folder))
            if (folder == "Layouts" || folder == "Sceneries")
                names.insert(Plain(file.name));
            else
                AddNamesOfFile(file.Path(), names);
    return names;
}

} // namespace

std::vector<std::string> FindMissingNames(const Language& english) {
    std::vector<std::string> problems;
    std::map<std::string, PlainNames> known;
    for (const NameFamily& family : kFamilies) {
        if (!known.contains(family.folder)) known[family.folder] = NamesIn(family.folder, english);
        for (const EnumNames::Entry& word : family.words().entries) {
            const std::string name = Format(family.name, word.name);
            if (word.name != "None" && word.name != "RealMoney" && !known[family.folder].contains(Plain(name)))
                problems.push_back(
                    Format("Content/{0}: the game asks for {1}, which is nowhere there", family.folder, name));
        }
    }
    return problems;
}

} // namespace vettle
