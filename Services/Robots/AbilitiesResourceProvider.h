#pragma once

#include "Services/Assets/ResourceProvider.h"
#include "Services/StaticData/AbilityData.h"

namespace vettle {

// How abilities and the effects that they leave behind look and sound.
class AbilitiesResourceProvider : public ResourceProvider<> {
public:
    Resource<AbilitySpriteStaticData> abilitySprites{this};

    // Null for what nobody has drawn.
    const AbilityStaticData* GetAbilityStaticData(const AbilityId& id) const { return _abilities.Find(id.AsText()); }
    const SkillEffectStaticData* GetAbilityEffectStaticData(const EffectId& id) const {
        return _effects.Find(id.AsText());
    }

private:
    ResourceTable<AbilityStaticData> _abilities{this};
    ResourceTable<SkillEffectStaticData> _effects{this};
};

} // namespace vettle
