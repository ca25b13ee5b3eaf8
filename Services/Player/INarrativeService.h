#pragma once

#include "Platform/Engine/Core/Asset.h"
#include "Platform/Engine/Core/Event.h"
#include "Services/Assets/IAssetResourceContainer.h"
#include "Services/StaticData/MapData.h"
#include "SharedCode/Map/LevelDifficulty.h"

namespace vettle {

// Plays the story's video and dialogues on top of the current screen.
class INarrativeService : public Guide {
public:
    virtual ~INarrativeService() = default;

    virtual void Abort() = 0;     // stops the current video or dialogue
    virtual void PlayVideo() = 0; // the intro
    virtual void PlayDialogue(const NarrativeStaticData& dialogue) = 0;
    virtual Task<> PlayDialogueAsync(NarrativeStaticData dialogue) = 0; // completes when the dialogue has ended

    // Each level dialogue is played only once.
    virtual Task<> ShowPostBattleDialogueAsync(MapSectorType sector, LevelDifficulty difficulty, int levelIndex,
                                               MapDialogueType dialogue) = 0;
    virtual bool IsLevelNarrativeCompleted(MapSectorType sector, LevelDifficulty difficulty, int levelIndex,
                                           MapDialogueType dialogue) const = 0;
    // Marks the dialogue as played without playing it.
    virtual void CompleteLevelNarrative(MapSectorType sector, LevelDifficulty difficulty, int levelIndex,
                                        MapDialogueType dialogue) = 0;

    std::optional<bool> narrativesCompletionOverride; // if set, `IsLevelNarrativeCompleted` returns it
    Event<NarrativeType> onComplete;                  // played to the end or skipped
};

// Loads the intro and the dialogues of a map sector.
struct INarrativeResourceProvider : IResourceProvider {
    virtual AssetReference<NarrativeStaticData> LoadVideo() = 0;
    virtual Task<AssetReference<MapSectorNarrativesStaticData>> LoadMapNarrativeAsync(MapSectorType sector,
                                                                                      CancelToken token = {}) = 0;
};

} // namespace vettle
