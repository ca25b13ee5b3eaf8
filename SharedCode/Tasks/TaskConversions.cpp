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

} // namespace vettle
