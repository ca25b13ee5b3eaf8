#pragma once

namespace vettle {

struct ArtifactInventoryChangedMessage {}; // or what a robot wears

struct ArtifactLevelProgressChangedMessage {
    int levelsDelta = 0; // levels that were gained
};

struct SparePartBoxesChangedMessage {};

} // namespace vettle
