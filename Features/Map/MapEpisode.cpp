#include "Features/Map/MapEpisode.h"

#include "Features/Map/SagaLevelInfoPopup.h"
#include "Platform/Engine/Scene/Stage.h"
#include "Services/Battles/AutoplayService.h"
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
        _levelPoints[i].Initialize(i + 1, road, _lockedLevel);
        Listen<&MapEpisode::OnPVEPointClick>(_levelPoints[i].onClick);
    }
    PlaceRobot();
}

void MapEpisode::PlaceRobot() {
    const int next = Services().map.GetCurrentMaxUnlockedLevel(); // its index, since levels begin with 1
    const bool isThere = next >= 0 && next < _levelPoints.Count();
    _robot->SetActive(isThere);
    if (!isThere) return;
    const PVELevelPoint& level = _levelPoints[next];
    const float size = level.scale->x;
    const Vector2 place = level.LocalPosition();
    constexpr float kEnough = 125;         // then he stands as near to his level as he can
    const auto room = [&](Vector2 aside) { // to the nearest level, and to the edges
        const Vector2 own = place + aside * size;
        float nearest = std::min(kEnough, 2 * std::min(900 - std::abs(own.x), 300 + own.y));
        for (const PVELevelPoint* other : _levelPoints)
            if (other != &level) nearest = std::min(nearest, (own - Vector2(other->LocalPosition())).Length());
        return nearest;
    };
    const std::array asides{Vector2{172, 40},   Vector2{-172, 40},   Vector2{186, 0},  Vector2{-186, 0},
                            Vector2{160, -110}, Vector2{-160, -110}, Vector2{300, 20}, Vector2{-300, 20}};
    _robot->SetLocalPosition(place + *std::ranges::max_element(asides, {}, room) * size);
    _robot->scale = Vector3(size, size, 1);
}

void MapEpisode::ApplyDifficulty(LevelDifficulty difficulty) {
    const bool isDay = difficulty == LevelDifficulty::Easy;
    _dayBackground->SetActive(isDay);
    _nightBackground->SetActive(!isDay);
    const Look& look = Stage::Current().look;
    for (MapRoad* road : _roads)
        road->SetGround(isDay ? _roadBed : look.GetColor("roadBedNight"),
                        isDay ? _roadAhead : look.GetColor("roadAheadNight"));
    PlaceRobot();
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
    const auto backKey = Services().input.BlockBackKey();
    co_await TryPlayDialogueAsync(levelIndex);
    Services().states.Enter<LoadLevelState>(SceneName::Battle);
}

// Once: it counts as seen before it plays.
Task<> MapEpisode::TryPlayDialogueAsync(int levelIndex) {
    GameServices& services = Services();
    const AutoplayService autoplay(services.tutorial, services.narrative, services.map, services.backend);
    if (autoplay.IsAutoplayTutorialConditionMet(services.map.GetCurrentLevelMode()))
        co_return; // that lesson comes first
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
