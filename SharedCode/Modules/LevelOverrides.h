// Other levels and ranks for modules in previews. The modules themselves do not change.
#pragma once

#include "Platform/Values/OrderedMap.h"
#include "SharedCode/Config/Ids.h"

namespace vettle {

struct ModuleDataOverride {
    int levelOverrideDiff = 0; // added to the level
    int rankOverrideDiff = 0;
};

struct LevelOverrides {
    OrderedMap<ModuleTemplateId, ModuleDataOverride> moduleOverrides;

    ModuleDataOverride GetOverride(const ModuleTemplateId& templateId) const { // zeros if the module has none
        // This is the usual case, and battles call this function often.
        if (moduleOverrides.IsEmpty()) return {};
        const ModuleDataOverride* found = moduleOverrides.Find(templateId);
        return found ? *found : ModuleDataOverride();
    }
};

} // namespace vettle
