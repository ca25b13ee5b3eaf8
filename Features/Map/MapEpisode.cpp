#include "Features/Map/MapEpisode.h"

#include "Features/Map/SagaLevelInfoPopup.h"
#include "Services/Map/MapService.h"
#include "Services/Player/INarrativeService.h"
#include "Services/Player/ITutorialService.h"
#include "Services/Scene/GameStateMachine.h"
#include "Services/Scene/MobileInput.h"
#include "UI/Controls/PressFeedback.h"
#include "UI/PopUps/PopupService.h"

namespace vettle {

void MapEpisode::Construct(AssetReference<MapSectorNarrativesStaticData> narrative) {
    _narrative = std::move(narrative);
    Listen<&MapEpisode::ApplyDifficulty>(Services().map.onDifficultyChanged);
    ApplyDifficulty(Services().map.GetCurrentMapDifficulty());
    for (int i = 0; i < _levelPoints.Count(); ++i) {
        MapRoad* const road = i > 0 && i <= _roads.Count() ? &_roads[i - 1] : nullptr;
        if (road) road->Connect(_levelPoints[i - 1].LocalPosition(), _levelPoints[i].LocalPosition());
        _levelPoints[i].Initialize(i + 1, road);
        Listen<&MapEpisode::OnPVEPointClick>(_levelPoints[i].onClick);
    }
}

void MapEpisode::ApplyDifficulty(LevelDifficulty difficulty) {
    _dayBackground->SetActive(difficulty == LevelDifficulty::Easy);
    _nightBackground->SetActive(difficulty != LevelDifficulty::Easy);
}

void MapEpisode::OnPVEPointClick(int levelIndex) {
    GivePressFeedback(GameSound::ClickTab);
    OpenSagaLevelInfoPopup(levelIndex);
}

void MapEpisode::OpenSagaLevelInfoPopup(int levelIndex) {
    const Handle<MapEpisode> self(*this);
    Services().popups.EnqueueLast<SagaLevelInfoPopup>({
        .levelIndex = levelIndex,
        .onChallenge =
            [self, levelIndex] {
                if (self) self->PlayDialogueAndLaunchBattle(levelIndex);
            },
        .onGoToLevel =
            [self](int other) {
                if (self) self->OpenSagaLevelInfoPopup(other);
            },
    });
}

Task<> MapEpisode::PlayDialogueAndLaunchBattle(int levelIndex) {
    Services().map.SetCurrentLevelIndex(levelIndex);
    Services().input.UpdateBackButtonState(true);
    co_await TryPlayDialogueAsync(levelIndex);
    if (!Services().tutorial.IsTutorialActive()) Services().input.UpdateBackButtonState(false);
    Services().states.Enter<LoadLevelState>(SceneName::Battle);
}

// Once: it counts as seen before it plays.
Task<> MapEpisode::TryPlayDialogueAsync(int levelIndex) {
    constexpr MapDialogueType kBefore = MapDialogueType::PreBattle;
    const MapSectorType sector = Services().map.GetCurrentMapType();
    const LevelDifficulty difficulty = Services().map.GetCurrentMapDifficulty();
    INarrativeService& narrative = Services().narrative;
    const NarrativeStaticData* const dialogue =
        _narrative ? _narrative->TryGetDialogue(difficulty, kBefore, levelIndex) : nullptr;
    if (!dialogue || narrative.IsLevelNarrativeCompleted(sector, difficulty, levelIndex, kBefore)) co_return;
    narrative.CompleteLevelNarrative(sector, difficulty, levelIndex, kBefore);
    co_await narrative.PlayDialogueAsync(*dialogue);
}

} // namespace vettle
