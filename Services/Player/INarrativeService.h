#pragma once

#include "Platform/Engine/Core/Flows.h"
#include "SharedCode/Config/GameEnums.h"
#include "SharedCode/Map/MapData.h"

namespace vettle {

class INarrativeService : public Service {
public:
    virtual ~INarrativeService() = default;

    // So that it is not played.
    virtual void CompleteLevelNarrative(MapSectorType sector, LevelDifficulty difficulty, int levelIndex,
                                        MapDialogueType dialogue) = 0;
};

} // namespace vettle
