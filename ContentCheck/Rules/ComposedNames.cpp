#include "ContentCheck/Rules/ComposedNames.h"

#include "ContentCheck/ContentFiles.h"
#include "Platform/Engine/Core/GameFiles.h"
#include "Platform/Records/JsonPlaces.h"
#include "Platform/Values/Format.h"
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
    const char* name; // "{0}" stands for each of the words
    const EnumNames& (*words)();
};

template <class Word> const EnumNames& EnumNamesOf() { return NamesOf(Word()); }

// Texts for parts with properties that the player doesn't know yet.
const EnumNames& EncryptedItemNames() {
    static const EnumNames names("",
                                 "encrypted_artifact, encrypted_artifact_element, encrypted_artifact_set, "
                                 "encrypted_artifact_set_element, encrypted_artifact_type, "
                                 "encrypted_artifact_type_element, encrypted_module_blueprint, "
                                 "encrypted_module_blueprint_element, encrypted_module_blueprint_type, "
                                 "encrypted_module_blueprint_type_element",
                                 false);
    return names;
}

constexpr NameFamily kFamilies[]{
    {"Animations", "Reveal{0}", EnumNamesOf<Rarity>},
    {"Layouts", "TowerRoom/{0}", EnumNamesOf<TowerRoomsSourceType>},
    {"Layouts", "TowerRoom/{0}Boss", EnumNamesOf<TowerRoomsSourceType>},
    {"Look.json", "{0}", EnumNamesOf<ElementType>},
    {"Look.json", "{0}", EnumNamesOf<Rarity>},
    {"Look.json", "{0}Dark", EnumNamesOf<ElementType>},
    {"Look.json", "{0}Glow", EnumNamesOf<ElementType>},
    {"Pictures", "artifact_slot_{0}", EnumNamesOf<ArtifactSlotType>},
    {"Pictures", "effect_{0}", EnumNamesOf<TasksEffectType>},
    {"Pictures", "element_{0}", EnumNamesOf<ElementType>},
    {"Pictures", "level_completed_{0}", EnumNamesOf<LevelDifficulty>},
    {"Pictures", "level_locked_{0}", EnumNamesOf<LevelDifficulty>},
    {"Pictures", "level_unlocked_{0}", EnumNamesOf<LevelDifficulty>},
    {"Pictures", "module_{0}", EnumNamesOf<ModuleType>},
    {"Pictures", "skill_{0}", EnumNamesOf<SkillType>},
    {"Pictures", "skill_{0}_all", EnumNamesOf<SkillType>},
    {"Pictures", "slot_{0}", EnumNamesOf<ModuleType>},
    {"Pictures", "stat_{0}", EnumNamesOf<RobotAttributesType>},
    {"Sceneries", "Map/{0}", EnumNamesOf<LevelDifficulty>},
    {"Sceneries", "Tower{0}", EnumNamesOf<TowerRoomsSourceType>},
    {"Sceneries", "Tower{0}Boss", EnumNamesOf<TowerRoomsSourceType>},
    {"Sounds", "{0}", EnumNamesOf<Rarity>},
    {"Texts", "chest_rarity_{0}", EnumNamesOf<Rarity>},
    {"Texts", "common_artifact_slot_desc_{0}", EnumNamesOf<ArtifactSlotType>},
    {"Texts", "common_artifact_slot_name_{0}", EnumNamesOf<ArtifactSlotType>},
    {"Texts", "common_currency_desc_{0}", EnumNamesOf<CurrenciesType>},
    {"Texts", "common_currency_title_{0}", EnumNamesOf<CurrenciesType>},
    {"Texts", "common_effect_desc_{0}", EnumNamesOf<TasksEffectType>},
    {"Texts", "common_effect_name_{0}", EnumNamesOf<TasksEffectType>},
    {"Texts", "common_effect_preview_{0}", EnumNamesOf<TasksEffectType>},
    {"Texts", "common_element_bonus_{0}", EnumNamesOf<ElementType>},
    {"Texts", "common_element_short_{0}", EnumNamesOf<ElementType>},
    {"Texts", "common_element_title_{0}", EnumNamesOf<ElementType>},
    {"Texts", "common_mod_type_title_{0}", EnumNamesOf<ModuleType>},
    {"Texts", "common_stat_desc_{0}", EnumNamesOf<RobotAttributesType>},
    {"Texts", "common_stat_gain_{0}", EnumNamesOf<RobotAttributesType>},
    {"Texts", "common_stat_title_{0}", EnumNamesOf<RobotAttributesType>},
    {"Texts", "common_rarity_title_{0}", EnumNamesOf<Rarity>},
    {"Texts", "feature_item_info_popup_{0}_description", EncryptedItemNames},
    {"Texts", "feature_item_info_popup_{0}_received_description", EncryptedItemNames},
    {"Texts", "feature_map_list_text_difficulty_{0}", EnumNamesOf<LevelDifficulty>},
};

// Returns all ways in which names in Content contain the word: "CritRate", "critRate", "crit_rate" and "critrate".
std::vector<std::string> FormsOf(std::string_view word) {
    std::string snakeCase;
    for (const char letter : word) {
        if (letter != ToLower(letter) && !snakeCase.empty() && snakeCase.back() != '_') snakeCase += '_';
        snakeCase += ToLower(letter);
    }
    std::string camelCase(word);
    camelCase[0] = ToLower(camelCase[0]);
    return {std::string(word), std::move(camelCase), std::move(snakeCase), ToLower(std::string(word))};
}

using KnownNames = std::set<std::string>;

// Adds the names on the first two levels of the file, such as timelines, colours and sounds.
void AddNamesOfFile(const std::string& file, KnownNames& names) {
    for (const JsonPlace& place : ReadJsonPlaces(ReadGameFile(file)))
        if (std::ranges::count(place.path, '/') < 2 && place.path.ends_with(place.name)) names.insert(place.name);
}

KnownNames NamesIn(const std::string& folder, const Language& english) {
    KnownNames names;
    if (folder == "Texts")
        for (const auto& [key, text] : english.translations) names.insert(key.String());
    else if (folder.ends_with(".json"))
        AddNamesOfFile("Content/" + folder, names);
    else
        for (const ContentFile& file : FilesIn(folder))
            if (folder == "Layouts" || folder == "Sceneries")
                names.insert(file.name);
            else
                AddNamesOfFile(file.Path(), names);
    return names;
}

// Finds missing numbers: "feature_trophy_road_info_popup_2" is a gap if the texts 1 and 3 exist.
void FindGapsInNumbers(const KnownNames& texts, std::vector<std::string>& problems) {
    for (const std::string& text : texts) {
        const std::size_t end = text.rfind('_') + 1;
        const int number = std::atoi(text.c_str() + end);
        if (number < 3 || text.find_first_not_of("0123456789", end) != text.npos) continue;
        const std::string start = text.substr(0, end), before = start + std::to_string(number - 1);
        if (!texts.contains(before) && texts.contains(start + std::to_string(number - 2)))
            problems.push_back(Format("Content/Texts: there is no {0} before {1}", before, text));
    }
}

} // namespace

std::vector<std::string> FindMissingComposedNames(const Language& english) {
    std::vector<std::string> problems;
    std::map<std::string, KnownNames> known;
    for (const NameFamily& family : kFamilies) {
        if (!known.contains(family.folder)) known[family.folder] = NamesIn(family.folder, english);
        for (const EnumNames::Entry& word : family.words().entries) {
            if (word.name == "None" || word.name == "RealMoney") continue;
            const auto isKnown = [&](const std::string& form) {
                return known[family.folder].contains(Format(family.name, form));
            };
            if (std::ranges::none_of(FormsOf(word.name), isKnown))
                problems.push_back(Format("Content/{0}: {1} is missing, but the game uses this name", family.folder,
                                          Format(family.name, word.name)));
        }
    }
    FindGapsInNumbers(known["Texts"], problems);
    return problems;
}

} // namespace vettle
