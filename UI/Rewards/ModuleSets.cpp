#include "UI/Rewards/ModuleSets.h"

#include "Platform/Values/Format.h"
#include "Services/GameServices.h"
#include "Services/Robots/ModuleService.h"
#include "Services/Session/BackendClient.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Modules/ModuleConfigs.h"
#include "SharedCode/Player/PlayerModel.h"
#include "UI/Rewards/ModuleCardItemView.h"

namespace vettle {

static const auto& GetModules() { return Services().backend.Player().Config().modulesConfig; }

ModuleSetItem MakeModuleSet(std::vector<ModuleTemplateId> modules, Rarity rarity, std::string animation) {
    using enum ModuleType;
    constexpr std::array kOrder{Skeleton, Head, RightHand, LeftHand, Torso, Legs};
    std::ranges::stable_sort(modules, {}, [&](const ModuleTemplateId& id) {
        return std::ranges::find(kOrder, GetModules()[id].type) - kOrder.begin();
    });
    return {std::move(modules), rarity, std::move(animation)};
}

void ShowClassPreview(const std::vector<ModuleCardItemView*>& cards, int moduleClass) {
    std::vector<const ModuleSharedData*> known;
    for (const ModuleSharedData& module : GetModules())
        if (module.chestsClassNumber == moduleClass && module.classPreviewItemIndex > 0) known.push_back(&module);
    if (known.empty()) throw std::invalid_argument(Format("No preview card is found for class {0}", moduleClass));
    std::ranges::stable_sort(known, {}, &ModuleSharedData::classPreviewItemIndex);
    for (std::size_t i = 0; i < std::min(cards.size(), known.size()); ++i) {
        cards[i]->Show(Services().modules.GetModuleContainerByTemplateId(known[i]->templateId));
        cards[i]->ShowOnlyName();
    }
}

} // namespace vettle
