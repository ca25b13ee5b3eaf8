#include "SharedCode/Artifacts/RobotArtifacts.h"

#include "SharedCode/Artifacts/ArtifactConfigs.h"
#include "SharedCode/Artifacts/ArtifactItem.h"
#include "SharedCode/Robots/CharacteristicsData.h"

namespace vettle {

CharacteristicsData RobotArtifactCharacteristicsUtils::GetTotal(const std::vector<const ArtifactItem*>& artifacts,
                                                                ElementType robotElement,
                                                                std::span<const Rarity> modules) {
    CharacteristicsDataFloat total;
    for (const ArtifactItem* artifact : artifacts)
        if (artifact->slotConfig->unlockRequirement->IsMet(modules))
            total += artifact->GetCharacteristics(robotElement);
    return total.ToInt(); // rounded up once, not for each artifact
}

} // namespace vettle
