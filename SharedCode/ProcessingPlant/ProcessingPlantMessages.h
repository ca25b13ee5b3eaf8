#pragma once

#include "Platform/Values/List.h"
#include "SharedCode/Config/Ids.h"

namespace vettle {

struct ModuleLevelResetMessage {
    List<ModuleTemplateId> moduleIds;
};

} // namespace vettle
