#pragma once

#include "SharedCode/Config/GameEnums.h"

namespace vettle {

struct ArtifactItem;
struct CharacteristicsData;

namespace RobotArtifactCharacteristicsUtils {
// The characteristics that these artifacts add to a robot. An artifact is ignored if the robot's modules do not unlock
// its slot.
CharacteristicsData GetTotal(const std::vector<const ArtifactItem*>& artifacts, ElementType robotElement,
                             std::span<const Rarity> modules);
} // namespace RobotArtifactCharacteristicsUtils

} // namespace vettle
