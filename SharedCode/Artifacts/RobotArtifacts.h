#pragma once

#include "SharedCode/Config/GameEnums.h"

namespace vettle {

struct ArtifactItem;
struct CharacteristicsData;

namespace RobotArtifactCharacteristicsUtils {
// What these artifacts add to a robot. One whose slot the robot's modules don't unlock adds nothing.
CharacteristicsData GetTotal(const std::vector<const ArtifactItem*>& artifacts, ElementType robotElement,
                             std::span<const Rarity> modules);
} // namespace RobotArtifactCharacteristicsUtils

} // namespace vettle
