#pragma once

#include "SharedCode/Artifacts/ArtifactItem.h"

namespace vettle {

// A small configuration of artifacts:
// - slots `chip` (attack; each robot can wear it) and `pump` (health; needs 2 modules that are at least rare)
// - sets `berserk` (drops three times as often) and `guard`; both slots drop equally often
// - characteristics `attack`, `health`, `dodge`, `accuracy`: 10 at level 0, and 10 more for each level
// - rare artifacts reach level 4 and legendary ones level 9, with at most 2 secondary characteristics up to level 1
// - each level costs 10 spare parts, and each spare part costs half a Vettle; every second level is a milestone
// - an artifact is worth 5 spare parts, and 2 more for each of its levels; a box `small` is worth 15
void AddArtifacts(SharedGameConfig& config);

ArtifactItem MakeArtifact(const SharedGameConfig& config, const ArtifactSlotId& slot = "chip",
                          const ArtifactSetId& set = "berserk", Rarity rarity = Rarity::Rare);

} // namespace vettle
