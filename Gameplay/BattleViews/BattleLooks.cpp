#include "Gameplay/BattleViews/BattleLooks.h"

#include "Gameplay/Battles/RobotSkills.h"
#include "Services/Battles/BattleResourceProvider.h"
#include "Services/GameServices.h"
#include "Services/Robots/AbilitiesResourceProvider.h"
#include "Services/Robots/ArtifactsResourceProvider.h"
#include "Services/Sound/AudioService.h"
#include "SharedCode/Abilities/PassiveAbilityConfigs.h"

namespace vettle {

static const BattleResourceProvider* FindBattleResources() {
    return Services().resourceContainer.GetResourceProvider<BattleResourceProvider>();
}

const BattleEffectStaticData& GetBattleEffect() {
    static const BattleEffectStaticData defaultEffect;
    const BattleResourceProvider* const resources = FindBattleResources();
    return resources && resources->battleEffect ? *resources->battleEffect : defaultEffect;
}

const PopUpsStaticData& GetPopUps() {
    static const PopUpsStaticData none;
    const BattleResourceProvider* const resources = FindBattleResources();
    return resources && resources->popUps ? *resources->popUps : none;
}

const SkillEffectStaticData* FindLook(const SkillEffect& effect) {
    const auto* const abilities = Services().resourceContainer.GetResourceProvider<AbilitiesResourceProvider>();
    return abilities ? abilities->GetAbilityEffectStaticData(effect.config->effectId) : nullptr;
}

const PassiveAbilityStaticData* FindLook(const PassiveAbilityConfig& ability) {
    const auto* const artifacts = Services().resourceContainer.GetResourceProvider<ArtifactsResourceProvider>();
    return artifacts ? artifacts->GetPassiveAbility(ability.staticDataAddressableKey) : nullptr;
}

void PlaySoundIfSet(const AudioContainer& sound) {
    if (!sound.name.IsEmpty()) Services().audio.PlaySound(sound);
}

} // namespace vettle
