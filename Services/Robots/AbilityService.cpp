#include "Services/Robots/AbilityService.h"

#include "Services/Robots/AbilitiesResourceProvider.h"
#include "Services/Robots/AbilityContainer.h"
#include "Services/Session/BackendClient.h"
#include "SharedCode/Abilities/AbilityConfigs.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Player/PlayerModel.h"

namespace vettle {

void AbilityService::Retain(IAssetResourceContainer& resourceContainer) {
    _resources = resourceContainer.GetResourceProvider<AbilitiesResourceProvider>();
}

std::shared_ptr<AbilityContainer> AbilityService::GetAbilityContainerById(const AbilityId& id, int level) const {
    const AbilityConfig& config = _backend.Player().Config().abilitiesConfig[id];
    return std::make_shared<AbilityContainer>(config, _resources ? _resources->GetAbilityStaticData(id) : nullptr,
                                              level);
}

void AbilityService::UseSkill(const std::shared_ptr<AbilityContainer>& ability) {
    ability->UseSkill();
    onSkillUsed.Raise(ability);
}

} // namespace vettle
