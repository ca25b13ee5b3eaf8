#include "Services/Texts/NameKeys.h"

#include "SharedCode/Config/Ids.h"

namespace vettle {

static LocalizationKey KeyOf(std::string prefix, std::string_view name) {
    for (const char c : name) prefix += c >= 'A' && c <= 'Z' ? static_cast<char>(c - 'A' + 'a') : c;
    return prefix;
}

LocalizationKey GetRarityLocalizedKey(Rarity rarity) { return KeyOf("common_rarity_title_", ToName(rarity)); }

LocalizationKey GetRarityNameKey(Rarity rarity) {
    const bool isKnown = rarity >= Rarity::Common && rarity <= Rarity::Legendary;
    return KeyOf("common_text_", ToName(isKnown ? rarity : Rarity::Common));
}

LocalizationKey GetMapDifficultyLocalizedKey(LevelDifficulty difficulty) {
    return KeyOf("feature_map_list_text_difficulty_", ToName(difficulty));
}

LocalizationKey GetModuleTypeLocalizedKey(ModuleType type) { return KeyOf("common_mod_type_title_", ToName(type)); }

LocalizationKey GetTowerNameLocalizedKey(const TowerId& tower) {
    return tower.IsEmpty() ? LocalizationKey() : KeyOf("feature_towers_name_bg_", tower.View());
}

LocalizationKey GetLocalizedKeyByElementType(ElementType element) {
    switch (element) {
    case ElementType::Fire: return "feature_prebattle_hint_element_scissors";
    case ElementType::Water: return "feature_prebattle_hint_element_rock";
    case ElementType::Earth: return "feature_prebattle_hint_element_paper";
    default: return {};
    }
}

} // namespace vettle
