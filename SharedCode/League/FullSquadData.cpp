#include "SharedCode/League/FullSquadData.h"

#include "Platform/Records/Record.h"

namespace vettle {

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
