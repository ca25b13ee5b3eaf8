// Modules as if they had another level or rank, for previews: the modules themselves stay as they are.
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

    ModuleDataOverride GetOverride(const ModuleTemplateId& templateId) const { // none: both are 0
        if (moduleOverrides.IsEmpty()) return {};                              // nearly always, and fights ask often
        const ModuleDataOverride* found = moduleOverrides.Find(templateId);
        return found ? *found : ModuleDataOverride();
    }
};

} // namespace vettle
