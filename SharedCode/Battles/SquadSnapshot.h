#pragma once

#include "Platform/Records/ConfigRow.h"
#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/Fix64.h"
#include "Platform/Values/List.h"
#include "Platform/Values/Owned.h"
#include "SharedCode/Modules/CharacteristicsData.h"

namespace vettle {

struct ArtifactItem;
struct ModuleSharedData;

struct FullModuleData {
    ConfigPtr<ModuleSharedData> sharedData;
    int level = 0;
    int rank = 0;
    bool isDefault = false;
    CharacteristicsData characteristics;

    static void Describe(Record<FullModuleData>& record);
};

struct FullRobotData {
    Owned<FullModuleData> skeletonModule;
    Owned<FullModuleData> torsoModule;
    Owned<FullModuleData> headModule;
    Owned<FullModuleData> legsModule;
    Owned<FullModuleData> leftHandModule;
    Owned<FullModuleData> rightHandModule;
    Fix64 squadElementBonus;
    CharacteristicsData characteristics;
    CharacteristicsData artifactsCharacteristics;
    List<Owned<ArtifactItem>> artifactsList = Empty;

    static void Describe(Record<FullRobotData>& record);
};

} // namespace vettle
