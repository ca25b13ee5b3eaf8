#include "SharedCode/Artifacts/ArtifactItem.h"

#include "Platform/Records/Record.h"
#include "SharedCode/Artifacts/ArtifactConfigs.h"

namespace vettle {

void ArtifactSecondaryCharacteristic::Describe(Record<ArtifactSecondaryCharacteristic>& record) {
    record.Member(1, "Characteristic", &ArtifactSecondaryCharacteristic::characteristic);
    record.Member(2, "Level", &ArtifactSecondaryCharacteristic::level);
}

void ArtifactItem::Describe(Record<ArtifactItem>& record) {
    record.Member(1, "SlotConfig", &ArtifactItem::slotConfig);
    record.Member(2, "SetConfig", &ArtifactItem::setConfig);
    record.Member(3, "RarityConfig", &ArtifactItem::rarityConfig);
    record.Member(4, "Element", &ArtifactItem::element);
    record.Member(5, "Level", &ArtifactItem::level);
    record.Member(6, "SecondaryCharacteristicsList", &ArtifactItem::secondaryCharacteristicsList);
    record.Member(7, "UpgradeProgress", &ArtifactItem::upgradeProgress);
}

} // namespace vettle
