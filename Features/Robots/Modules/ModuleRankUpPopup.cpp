#include "Features/Robots/Modules/ModuleRankUpPopup.h"

#include "Services/Robots/AbilityService.h"
#include "Services/Robots/RobotService.h"
#include "SharedCode/Abilities/AbilityConfigs.h"
#include "SharedCode/Modules/ModuleConfigs.h"
#include "UI/Controls/Translate.h"

namespace vettle {

void ShowAbilityOf(const ModuleContainer& module, Node& container, UIAbilityInfoComponent& view, bool showsNextRank) {
    const ConfigRef<AbilityConfig>& ability = module.SharedData().initialAbility;
    container.SetActive(static_cast<bool>(ability));
    if (ability)
        view.Initialize(*Services().abilities.GetAbilityContainerById(ability->abilityId, module.GetRank()),
                        showsNextRank);
}

void ModuleRankUpPopup::DoInitialize() {
    const ModuleContainer& module = *payload.module;
    _module->UpdateSkins(module);
    _moduleName->text = GetNameOf(module);
    _currentRank->Initialize(module.GetRank());
    _nextRank->Initialize(module.GetRank() + 1);
    _starHighlight->SetParent(_nextRank->GetLastActiveStar());
    _starHighlight->anchoredPosition = {};
    if (const auto robot = Services().robots.GetCurrentRobotContainer())
        _statsHandler->DisplayNextRankStats(*robot, module);
    ShowAbilityOf(module, *_abilitiesContainer, *_ability, true);
    _recipiesHandler->Initialize(payload.module);
    _recipiesHandler->onRankUpAttempted.Add([this] { CloseAsync(); });
    CloseOn(*_closeButton);
}

} // namespace vettle
