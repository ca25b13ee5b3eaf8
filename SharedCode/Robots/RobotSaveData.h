#pragma once

#include "Platform/Records/ConfigRow.h"
#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/List.h"
#include "Platform/Values/Owned.h"
#include "Platform/Values/Text.h"
#include "SharedCode/Config/Ids.h"

namespace vettle {

struct ArtifactItem;
struct ModuleSharedData;

struct RobotSaveData {
    Text id;
    List<Text> modules;
    int level = 0;
    ConfigPtr<ModuleSharedData> skeletonSharedData;
    Text name;
    ModuleTemplateId skeletonModuleId;
    ModuleTemplateId torsoModuleId;
    ModuleTemplateId headModuleId;
    ModuleTemplateId legsModuleId;
    ModuleTemplateId leftHandModuleId;
    ModuleTemplateId rightHandModuleId;
    Owned<ArtifactItem> chipArtifact;
    Owned<ArtifactItem> pumpArtifact;
    Owned<ArtifactItem> plateArtifact;
    Owned<ArtifactItem> batteryArtifact;
    Owned<ArtifactItem> storageArtifact;
    Owned<ArtifactItem> opticArtifact;

    static void Describe(Record<RobotSaveData>& record);
};

} // namespace vettle
