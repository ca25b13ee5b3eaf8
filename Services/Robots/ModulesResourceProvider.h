#pragma once

#include "Services/Assets/ResourceProvider.h"
#include "Services/StaticData/ModuleData.h"

namespace vettle {

// The appearance of modules, their types and their ranks.
class ModulesResourceProvider : public ResourceProvider<> {
public:
    Resource<ModuleTypeIconStaticData> moduleTypeIcons{this};
    Resource<RankStaticData> ranks{this};

    // Returns a `SkeletonStaticData` for a skeleton. Null: the module has no static data.
    const ModuleStaticData* GetModuleStaticData(const ModuleTemplateId& templateId) const {
        if (const ModuleStaticData* const module = _modules.Find(templateId.AsText())) return module;
        return GetSkeletonStaticData(templateId);
    }
    const SkeletonStaticData* GetSkeletonStaticData(const ModuleTemplateId& templateId) const {
        return _skeletons.Find(templateId.AsText());
    }

private:
    ResourceTable<ModuleStaticData> _modules{this};
    ResourceTable<SkeletonStaticData> _skeletons{this};
};

} // namespace vettle
