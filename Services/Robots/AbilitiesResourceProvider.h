#pragma once

#include "Services/Assets/ResourceProvider.h"
#include "Services/StaticData/AbilityData.h"

namespace vettle {

// The icons, animations and sounds of abilities and their effects.
class AbilitiesResourceProvider : public ResourceProvider<> {
public:
    Resource<AbilitySpriteStaticData> abilitySprites{this};

    // Null: the ability or effect has no static data.
    const AbilityStaticData* GetAbilityStaticData(const AbilityId& id) const { return _abilities.Find(id.AsText()); }
    const SkillEffectStaticData* GetAbilityEffectStaticData(const EffectId& id) const {
        return _effects.Find(id.AsText());
    }

private:
    ResourceTable<AbilityStaticData> _abilities{this};
    ResourceTable<SkillEffectStaticData> _effects{this};
};

} // namespace vettle
