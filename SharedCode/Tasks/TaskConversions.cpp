#include "SharedCode/Tasks/TaskConversions.h"

namespace vettle {

TaskModuleType ToTask(ModuleType type) {
    const bool isKnown = type >= ModuleType::Skeleton && type <= ModuleType::RightHand;
    return isKnown ? static_cast<TaskModuleType>(type) : TaskModuleType::Any;
}

ModuleRarity ToTask(Rarity rarity) {
    const bool isKnown = rarity >= Rarity::Common && rarity <= Rarity::Legendary;
    return isKnown ? static_cast<ModuleRarity>(static_cast<int>(rarity) + 1) : ModuleRarity::Any;
}

std::optional<CurrenciesSupportedByTasks> ToTask(CurrenciesType currency) {
    switch (currency) {
    case CurrenciesType::Vettle: return CurrenciesSupportedByTasks::Vettle;
    case CurrenciesType::Vuvo: return CurrenciesSupportedByTasks::Vuvo;
    case CurrenciesType::Didivar: return CurrenciesSupportedByTasks::Didivar;
    default: return std::nullopt;
    }
}

TasksElementType ToTask(ElementType element) {
    switch (element) {
    case ElementType::Fire: return TasksElementType::Fire;
    case ElementType::Water: return TasksElementType::Water;
    case ElementType::Earth: return TasksElementType::Earth;
    default: throw std::logic_error("Element type conversion is not implemented for: " + ToName(element));
    }
}

std::optional<TasksEffectType> ToTask(SkillEffectName effect) {
    switch (effect) {
    case SkillEffectName::Toxic: return TasksEffectType::Toxic;
    case SkillEffectName::Burning: return TasksEffectType::Burning;
    case SkillEffectName::Discharge: return TasksEffectType::Discharge;
    default: return std::nullopt;
    }
}

GameMode ToTask(TowerRoomsSourceType tower) {
    if (tower < TowerRoomsSourceType::General || tower > TowerRoomsSourceType::Scissor)
        throw std::logic_error("ConvertToGameMode not implemented for tower room source: " + ToName(tower));
    return static_cast<GameMode>(static_cast<int>(GameMode::TowerGeneral) + static_cast<int>(tower));
}

} // namespace vettle
