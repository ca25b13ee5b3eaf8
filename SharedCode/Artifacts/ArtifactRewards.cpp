#include "SharedCode/Artifacts/ArtifactRewards.h"

#include "Platform/Records/Record.h"

namespace vettle {

void ArtifactSetSelector::Describe(Record<ArtifactSetSelector>&) {}

void ArtifactSlotSelector::Describe(Record<ArtifactSlotSelector>&) {}

void ArtifactBoxReward::Describe(Record<ArtifactBoxReward>& record) {
    record.Code(27);
    record.Member(1, "SetSelector", &ArtifactBoxReward::setSelector);
    record.Member(2, "SlotSelector", &ArtifactBoxReward::slotSelector);
    record.Member(3, "RarityId", &ArtifactBoxReward::rarityId);
    record.Member(4, "Element", &ArtifactBoxReward::element);
    record.Member(5, "Count", &ArtifactBoxReward::count);
}

void ArtifactReward::Describe(Record<ArtifactReward>& record) {
    record.Code(26);
    record.Member(1, "SetId", &ArtifactReward::setId);
    record.Member(2, "SlotId", &ArtifactReward::slotId);
    record.Member(3, "RarityId", &ArtifactReward::rarityId);
    record.Member(4, "Element", &ArtifactReward::element);
    record.Member(5, "Count", &ArtifactReward::count);
}

void RolledArtifactSet::Describe(Record<RolledArtifactSet>& record) { record.Code(1); }

void SpecifiedArtifactSet::Describe(Record<SpecifiedArtifactSet>& record) {
    record.Code(2);
    record.Member(1, "_setId", &SpecifiedArtifactSet::setId);
}

void RolledArtifactSlot::Describe(Record<RolledArtifactSlot>& record) { record.Code(1); }

void SpecifiedArtifactSlot::Describe(Record<SpecifiedArtifactSlot>& record) {
    record.Code(2);
    record.Member(1, "_slotId", &SpecifiedArtifactSlot::slotId);
}

} // namespace vettle
