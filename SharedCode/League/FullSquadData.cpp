#include "SharedCode/League/FullSquadData.h"

#include "Platform/Records/Record.h"
#include "SharedCode/Artifacts/ArtifactConfigs.h"
#include "SharedCode/Artifacts/ArtifactItem.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Modules/ModuleConfigs.h"
#include "SharedCode/Modules/ModuleSaveData.h"
#include "SharedCode/Robots/RobotSaveData.h"

namespace vettle {

ModuleSaveData PlayerFullSquadModuleData::CreateModuleSaveData(const SharedGameConfig& config) const {
    return {.level = level, .rank = rank, .sharedData = config.modulesConfig.Find(templateId)};
}

Owned<ArtifactItem> PlayerFullSquadArtifactData::TryCreateArtifactItem(const SharedGameConfig& config) const {
    ArtifactItem item{.slotConfig = config.artifactSlotsConfig.Find(slotId),
                      .setConfig = config.artifactSetsConfig.Find(setId),
                      .rarityConfig = config.artifactRaritiesConfig.Find(rarity),
                      .element = element,
                      .level = level};
    if (!item.slotConfig || !item.setConfig || !item.rarityConfig) return {};
    for (const Owned<PlayerFullSquadArtifactSecondaryCharacteristicData>& secondary : secondaryCharacteristics) {
        const auto* characteristic = config.artifactCharacteristicsConfig.Find(secondary->characteristicId);
        if (!characteristic) return {};
        item.secondaryCharacteristicsList.Add(ArtifactSecondaryCharacteristic{characteristic, secondary->level});
    }
    return item;
}

void PlayerFullSquadRobotData::AddArtifactItemsTo(List<Owned<ArtifactItem>>& items,
                                                  const SharedGameConfig& config) const {
    for (const Owned<PlayerFullSquadArtifactData>& artifact : artifacts)
        if (auto item = artifact->TryCreateArtifactItem(config)) items.Add(std::move(item));
}

Owned<RobotSaveData> PlayerFullSquadRobotData::CreateRobotSaveData(Text robotId, const SharedGameConfig& config) const {
    if (!skeletonModule || !config.modulesConfig.ContainsKey(skeletonModule->templateId)) return {};
    RobotSaveData robot(std::move(robotId), skeletonModule->templateId);
    robot.name = name;
    robot.level = skeletonModule->level;
    for (const Owned<PlayerFullSquadModuleData>& module : modules)
        if (const ModuleSharedData* row = config.modulesConfig.Find(module->templateId)) robot.AttachModule(*row);
    List<Owned<ArtifactItem>> items;
    AddArtifactItemsTo(items, config);
    for (Owned<ArtifactItem>& item : items) {
        const ArtifactSlotType slot = item->SlotType();
        robot.SetEquippedArtifact(slot, std::move(item));
    }
    return robot;
}

void PlayerFullSquadModuleData::Describe(Record<PlayerFullSquadModuleData>& record) {
    record.Member(1, "TemplateId", &PlayerFullSquadModuleData::templateId);
    record.Member(2, "Level", &PlayerFullSquadModuleData::level);
    record.Member(3, "Rank", &PlayerFullSquadModuleData::rank);
}

void PlayerFullSquadArtifactSecondaryCharacteristicData::Describe(
    Record<PlayerFullSquadArtifactSecondaryCharacteristicData>& record) {
    record.Member(1, "CharacteristicId", &PlayerFullSquadArtifactSecondaryCharacteristicData::characteristicId);
    record.Member(2, "Level", &PlayerFullSquadArtifactSecondaryCharacteristicData::level);
}

void PlayerFullSquadArtifactData::Describe(Record<PlayerFullSquadArtifactData>& record) {
    record.Member(1, "SetId", &PlayerFullSquadArtifactData::setId);
    record.Member(2, "SlotId", &PlayerFullSquadArtifactData::slotId);
    record.Member(3, "Rarity", &PlayerFullSquadArtifactData::rarity);
    record.Member(4, "Element", &PlayerFullSquadArtifactData::element);
    record.Member(5, "Level", &PlayerFullSquadArtifactData::level);
    record.Member(6, "SecondaryCharacteristics", &PlayerFullSquadArtifactData::secondaryCharacteristics);
}

void PlayerFullSquadRobotData::Describe(Record<PlayerFullSquadRobotData>& record) {
    record.Member(1, "SkeletonModule", &PlayerFullSquadRobotData::skeletonModule);
    record.Member(2, "Modules", &PlayerFullSquadRobotData::modules);
    record.Member(3, "Name", &PlayerFullSquadRobotData::name);
    record.Member(4, "Artifacts", &PlayerFullSquadRobotData::artifacts);
}

void PlayerFullSquadData::Describe(Record<PlayerFullSquadData>& record) {
    record.Member(3, "Robots", &PlayerFullSquadData::robots);
}

} // namespace vettle
