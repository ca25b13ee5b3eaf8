#pragma once

#include "Platform/Engine/Scene/Handle.h"
#include "Services/Player/INarrativeService.h"
#include "Services/Session/ServicesBootstrapper.h"

namespace vettle {

class AudioService;
class BackendClient;
class TimeScaleService;
class UINarrative;

// Shows videos and dialogues over everything else, one at a time. The game is paused during a dialogue.
class NarrativeService : public INarrativeService, public IResourceUser {
public:
    NarrativeService(AudioService& audio, TimeScaleService& timeScale, BackendClient& backend)
        : _audio(audio), _timeScale(timeScale), _backend(backend) {}

    void Abort() override;
    void PlayVideo() override;
    void PlayDialogue(const NarrativeStaticData& dialogue) override;
    Task<> PlayDialogueAsync(NarrativeStaticData dialogue) override;

    Task<> ShowPostBattleDialogueAsync(MapSectorType sector, LevelDifficulty difficulty, int levelIndex,
                                       MapDialogueType dialogue) override;
    bool IsLevelNarrativeCompleted(MapSectorType sector, LevelDifficulty difficulty, int levelIndex,
                                   MapDialogueType dialogue) const override;
    void CompleteLevelNarrative(MapSectorType sector, LevelDifficulty difficulty, int levelIndex,
                                MapDialogueType dialogue) override;

    void Retain(IAssetResourceContainer& resourceContainer) override;
    void Release() override;

private:
    UINarrative& CreateView();
    void OnFinished(NarrativeType type);
    bool IsRecorded(MapSectorType sector, LevelDifficulty difficulty, int levelIndex, MapDialogueType dialogue) const;

    AudioService& _audio;
    TimeScaleService& _timeScale;
    BackendClient& _backend;
    INarrativeResourceProvider* _resources = nullptr; // null unless retained
    Handle<UINarrative> _narrative;
    Subscription _finished;
    std::optional<Completion<>> _dialogueCompletion; // completed when the dialogue ends
};

} // namespace vettle
