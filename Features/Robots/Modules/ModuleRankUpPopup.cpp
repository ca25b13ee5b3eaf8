#include "Features/Robots/Modules/ModuleRankUpPopup.h"

#include "Services/Robots/AbilityContainer.h"
#include "Services/Robots/AbilityService.h"
#include "Services/Robots/RobotService.h"
#include "Services/StaticData/AbilityData.h"
#include "Services/StaticData/CommonStaticData.h"
#include "SharedCode/Abilities/AbilityConfigs.h"
#include "SharedCode/Modules/ModuleConfigs.h"
#include "UI/Controls/Translate.h"

namespace vettle {

void RankUpAbility::Show(const ModuleContainer& module, bool showsNextRank) {
    const ConfigRef<AbilityConfig>& config = module.SharedData().initialAbility;
    SetActive(static_cast<bool>(config));
    if (!config) return;
    const auto ability = Services().abilities.GetAbilityContainerById(config->abilityId, module.GetRank());
    _ability->Initialize(ability, showsNextRank);
    _abilityName->text = ability->staticData ? Translate(ability->staticData->nameLocalizationKey) : "";
    const int level = ability->level + 1;
    _abilityLevel->text = showsNextRank ? Translate("common_rank_up_values_upgrade", level, level + 1)
                                        : Translate("common_lvl_value", level);
}

void ShowNameOf(const ModuleContainer& module, Label& name) {
    name.color = StaticData().colors->GetColorForRarity(module.SharedData().rarity).ToColor();
    name.text = GetNameOf(module);
}

void ModuleRankUpPopup::DoInitialize() {
    const ModuleContainer& module = *payload.module;
    _module->UpdateSkins(module);
    ShowNameOf(module, *_moduleName);
    _currentRank->Initialize(module.GetRank());
    _nextRank->Initialize(module.GetRank() + 1);
    _starHighlight->SetParent(_nextRank->GetLastActiveStar());
    _starHighlight->anchoredPosition = {};
    if (const auto robot = Services().robots.GetCurrentRobotContainer())
        _statsHandler->DisplayNextRankStats(*robot, module);
    _abilitiesContainer->Show(module, true);
    _recipiesHandler->Initialize(payload.module);
    _recipiesHandler->onRankUpAttempted.Add([this](bool hasSucceeded) {
        if (hasSucceeded) LeaveFrameForNextPopup("RankUpPanelsLeave");
        CloseAsync();
    });
    CloseOn(*_closeButton);
}

} // namespace vettle
