#include "Features/Narrative/NarrativeService.h"

#include "Features/Narrative/UINarrative.h"
#include "Platform/Engine/Core/Log.h"
#include "Platform/Engine/Core/Waits.h"
#include "Platform/Values/Format.h"
#include "Services/Scene/TimeScaleService.h"
#include "Services/Session/BackendClient.h"
#include "Services/Sound/AudioService.h"
#include "SharedCode/Config/GameConfig.h"
#include "SharedCode/Map/MapActions.h"
#include "SharedCode/Player/PlayerModel.h"

namespace vettle {

constexpr Duration kDialogueDelay = Seconds(GameConfig::PostBattleDialogueDelay); // in game time

UINarrative& NarrativeService::CreateView() {
    UINarrative& view = UINarrative::Create();
    _narrative = view;
    // Before the dialogue starts, because an empty one ends at once.
    _finished = view.onFinished.Listen<&NarrativeService::OnFinished>(*this);
    return view;
}

void NarrativeService::PlayVideo() {
    _audio.StopAmbience(AudioService::kFade);
    const AssetReference<NarrativeStaticData> video = _resources->LoadVideo();
    CreateView().PlayVideo(video.Asset());
}

void NarrativeService::PlayDialogue(const NarrativeStaticData& dialogue) {
    UINarrative& view = CreateView();
    _timeScale.SetTimeScale(0);
    view.PlayDialogue(dialogue);
}

Task<> NarrativeService::PlayDialogueAsync(NarrativeStaticData dialogue) {
    _dialogueCompletion.emplace();
    const Task<> ended = _dialogueCompletion->Result();
    PlayDialogue(dialogue);
    co_await ended;
}

void NarrativeService::OnFinished(NarrativeType type) {
    _timeScale.SetTimeScale(1);
    _finished = {};
    _audio.ResumeAmbience(AudioService::kFade);
    if (auto completion = std::exchange(_dialogueCompletion, std::nullopt)) completion->Complete();
    onComplete.Raise(type);
}

bool NarrativeService::IsRecorded(MapSectorType sector, LevelDifficulty difficulty, int levelIndex,
                                  MapDialogueType dialogue) const {
    const SectorProgressData* const progress = _backend.Player().Map().GetSectorProgress(sector);
    return progress && progress->IsNarrativeCompleted(difficulty, levelIndex, dialogue);
}

bool NarrativeService::IsLevelNarrativeCompleted(MapSectorType sector, LevelDifficulty difficulty, int levelIndex,
                                                 MapDialogueType dialogue) const {
    return narrativesCompletionOverride.value_or(IsRecorded(sector, difficulty, levelIndex, dialogue));
}

void NarrativeService::CompleteLevelNarrative(MapSectorType sector, LevelDifficulty difficulty, int levelIndex,
                                              MapDialogueType dialogue) {
    if (!IsRecorded(sector, difficulty, levelIndex, dialogue))
        (void)_backend.ExecuteAction(CompleteNarrativeAction(sector, difficulty, levelIndex, dialogue));
}

Task<> NarrativeService::ShowPostBattleDialogueAsync(MapSectorType sector, LevelDifficulty difficulty, int levelIndex,
                                                     MapDialogueType dialogue) {
    if (IsLevelNarrativeCompleted(sector, difficulty, levelIndex, dialogue)) co_return;
    const auto narratives = co_await _resources->LoadMapNarrativeAsync(sector);
    if (!narratives) {
        LogError(
            Format("Could not load post battle dialogue: {0} {1} {2} {3}", sector, difficulty, levelIndex, dialogue));
        co_return;
    }
    const NarrativeStaticData* narrative = narratives->TryGetDialogue(difficulty, dialogue, levelIndex);
    if (!narrative) {
        dialogue = MapDialogueType::PostBattleAny;
        narrative = narratives->TryGetDialogue(difficulty, dialogue, levelIndex);
    }
    if (!narrative) co_return;
    co_await Delay(kDialogueDelay);
    co_await Until([this] { return _backend.ConnectionHealth() != ConnectionHealthType::NotConnected; });
    // Saved first, so that the player never sees the dialogue twice.
    CompleteLevelNarrative(sector, difficulty, levelIndex, dialogue);
    co_await PlayDialogueAsync(*narrative);
    co_await Delay(kDialogueDelay);
}

void NarrativeService::Retain(IAssetResourceContainer& resourceContainer) {
    _resources = resourceContainer.GetResourceProvider<INarrativeResourceProvider>();
}

void NarrativeService::Abort() {
    _finished = {};
    if (_narrative) {
        _narrative->Destroy();
        _timeScale.SetTimeScale(1);
    }
    _dialogueCompletion.reset(); // cancels the callers that await the dialogue
}

void NarrativeService::Release() {
    Abort();
    _resources = nullptr;
}

} // namespace vettle
