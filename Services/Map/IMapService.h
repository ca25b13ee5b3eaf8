#pragma once

#include "Platform/Engine/Core/Flows.h"
#include "SharedCode/Battles/LevelModes.h"
#include "SharedCode/Config/GameEnums.h"
#include "SharedCode/Map/LevelDifficulty.h"

namespace vettle {

class IMapService : public Service {
public:
    virtual ~IMapService() = default;

    virtual LevelModes GetCurrentLevelMode() const = 0; // of the level that is being entered
    virtual MapSectorType GetCurrentMapType() const = 0;
    virtual LevelDifficulty GetCurrentMapDifficulty() const = 0;
    virtual int GetCurrentLevelIndex() const = 0;
    virtual int GetCurrentMapLevelProgress(LevelDifficulty difficulty, int levelIndex) const = 0; // earned stars

    Event<LevelDifficulty> onDifficultyChanged;
};

} // namespace vettle
