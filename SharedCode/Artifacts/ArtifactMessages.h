#pragma once

namespace vettle {

struct ArtifactInventoryChangedMessage {}; // also sent when a robot's artifacts change

struct ArtifactLevelProgressChangedMessage {
    int levelsDelta = 0; // the number of levels gained
};

struct SparePartBoxesChangedMessage {};

} // namespace vettle
