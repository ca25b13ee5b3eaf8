#pragma once

#include "Platform/Engine/Core/Asset.h"
#include "Platform/Engine/Core/Event.h"
#include "Services/Assets/IAssetResourceContainer.h"
#include "Services/StaticData/MapData.h"
#include "SharedCode/Map/LevelDifficulty.h"

namespace vettle {

class INarrativeService : public Guide {
public:
    virtual ~INarrativeService() = default;

    // Over whatever is on the screen. `onComplete` tells the end, whether it was skipped or not.
    virtual void Abort() = 0;     // whatever is told: its place is left
    virtual void PlayVideo() = 0; // the intro
    virtual void PlayDialogue(const NarrativeStaticData& dialogue) = 0;
    virtual Task<> PlayDialogueAsync(NarrativeStaticData dialogue) = 0; // until it has ended

    // Each is told once.
    virtual Task<> ShowPostBattleDialogueAsync(MapSectorType sector, LevelDifficulty difficulty, int levelIndex,
                                               MapDialogueType dialogue) = 0;
    virtual bool IsLevelNarrativeCompleted(MapSectorType sector, LevelDifficulty difficulty, int levelIndex,
                                           MapDialogueType dialogue) const = 0;
    // So that it is not played.
    virtual void CompleteLevelNarrative(MapSectorType sector, LevelDifficulty difficulty, int levelIndex,
                                        MapDialogueType dialogue) = 0;

    std::optional<bool> narrativesCompletionOverride; // answers all questions after them
    Event<NarrativeType> onComplete;
};

// What is told in a sector.
struct INarrativeResourceProvider : IResourceProvider {
    virtual AssetReference<NarrativeStaticData> LoadVideo() = 0; // the intro
    virtual Task<AssetReference<MapSectorNarrativesStaticData>> LoadMapNarrativeAsync(MapSectorType sector,
                                                                                      CancelToken token = {}) = 0;
};

} // namespace vettle
